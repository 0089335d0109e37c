/** The unsigned 32-bit "times 31" hash. For stable choices and short keys, never for secrets. */
export function stableHash(text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index += 1) {
    hash = (Math.imul(hash, 31) + text.charCodeAt(index)) >>> 0;
  }
  return hash;
}

export function pickBySeed<T>(items: readonly T[], seed: string): T | undefined {
  return items[stableHash(seed) % items.length];
}

/**
 * The `stableHash` as a signed integer. Default pictures are chosen by it, so a change would give events and cities
 * other pictures.
 */
export function stringHash31(text: string): number {
  return stableHash(text) | 0;
}

export function pickByStringHash<T>(pool: readonly T[], seed: string): T | undefined {
  return pool[Math.abs(stringHash31(seed)) % pool.length];
}

const FNV_OFFSET_BASIS = 2166136261;
const FNV_PRIME = 16777619;

/** To hash a text in two parts, pass the hash of the first part as `start` for the second part. */
export function fnv1a(text: string, start = FNV_OFFSET_BASIS): number {
  let hash = start;
  for (let index = 0; index < text.length; index += 1) {
    hash = Math.imul(hash ^ text.charCodeAt(index), FNV_PRIME);
  }
  return hash >>> 0;
}
