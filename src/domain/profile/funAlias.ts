import { fnv1a } from '@/core/text/hash';

export const LOCAL_PROFILE_ID = 'local-profile';

// prettier-ignore
const FUN_DISPLAY_ALIAS_ADJECTIVES = [
  'Electric', 'Neon', 'Cosmic', 'Lunar', 'Solar', 'Turbo', 'Velvet', 'Mystic',
  'Bright', 'Swift', 'Lucky', 'Wild', 'Epic', 'Jazzy', 'Funky', 'Zesty',
  'Radiant', 'Golden', 'Silver', 'Indigo', 'Violet', 'Azure', 'Coral', 'Ember',
  'Frost', 'Storm', 'Pixel', 'Sonic', 'Nova', 'Orbit', 'Prism', 'Rocket',
];

// prettier-ignore
const FUN_DISPLAY_ALIAS_ANIMALS = [
  'Panda', 'Falcon', 'Otter', 'Tiger', 'Gecko', 'Raven', 'Badger', 'Koala',
  'Lynx', 'Bison', 'Cobra', 'Mantis', 'Toucan', 'Puffin', 'Wombat', 'Yak',
  'Fox', 'Wolf', 'Owl', 'Hawk', 'Koi', 'Newt', 'Moose', 'Sloth',
  'Quokka', 'Lemur', 'Orca', 'Finch', 'Heron', 'Robin', 'Seal', 'Crab',
];

/** The same id always gives the same alias. */
export function generateFunDisplayAlias(id: string | null | undefined): string {
  const text = (id || LOCAL_PROFILE_ID).replaceAll('-', '').trim().toLowerCase();
  const seed = /^[0-9a-f]{32}$/.test(text) ? Number.parseInt(text.slice(0, 8), 16) : fnv1a(text);
  const adjective = FUN_DISPLAY_ALIAS_ADJECTIVES[(seed >>> 24) % 32];
  const animal = FUN_DISPLAY_ALIAS_ANIMALS[(seed >>> 16) % 32];
  return `${adjective} ${animal} ${((seed & 0xffff) % 9000) + 1000}`;
}
