const KIND_PREFIXES = {
  nationalTeam: '5ca70001',
  match: '5ca70002',
  proTeam: '5ca70003',
  game: '5ca70004',
} as const;

const MAX_KEY_LENGTH = 8;

/**
 * The fixed UUID of a catalog entry, which its backend row also has. The id contains the key, at most eight ASCII
 * characters, so two entries can't collide.
 */
export function catalogId(kind: keyof typeof KIND_PREFIXES, key: string): string {
  if (key.length > MAX_KEY_LENGTH) throw new Error(`The catalog key "${key}" is too long for an id.`);
  const digits = Array.from(key, (character) => character.charCodeAt(0).toString(16))
    .join('')
    .padStart(2 * MAX_KEY_LENGTH, '0');
  return `${KIND_PREFIXES[kind]}-${digits.slice(0, 4)}-4000-8000-${digits.slice(4)}`;
}
