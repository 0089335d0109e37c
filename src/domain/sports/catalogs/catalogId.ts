const KIND_PREFIXES = {
  nationalTeam: '5ca70001',
  match: '5ca70002',
  proTeam: '5ca70003',
  game: '5ca70004',
} as const;

const MAX_KEY_LENGTH = 8;

/**
 * The fixed UUID of a catalog entry, which its backend row shares. The key, at most eight ASCII characters,
 * is spelled out in the id's free digits, so two entries cannot collide.
 */
export function catalogId(kind: keyof typeof KIND_PREFIXES, key: string): string {
  if (key.length > MAX_KEY_LENGTH) throw new Error(`The catalog key "${key}" is too long for an id.`);
  const digits = Array.from(key, (character) => character.charCodeAt(0).toString(16))
    .join('')
    .padStart(2 * MAX_KEY_LENGTH, '0');
  return `${KIND_PREFIXES[kind]}-${digits.slice(0, 4)}-4000-8000-${digits.slice(4)}`;
}
