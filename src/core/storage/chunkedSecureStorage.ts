import { secureStorage } from '@/platform/storage/secureStorage';

import { clipText } from '../text/trim';

/**
 * Stores a long value in chunks, because secure storage accepts only short values. Each write creates a new generation.
 * It becomes current only when the pointer changes, so an interrupted write loses nothing.
 *
 *   K__g            the current generation, N
 *   K__gN           its value if it is short, or
 *   K__gN__n        the number of its chunks, K__gN__0, K__gN__1…
 *
 * Earlier versions of the app stored the value or its chunks directly under K.
 */
export const SUPABASE_SECURE_STORE_CHUNK_SIZE = 1800;

export class DamagedSecureItemError extends Error {}

const pointerKey = (key: string) => `${key}__g`;
const generationKey = (key: string, generation: number) => `${key}__g${generation}`;
const countKey = (slot: string) => `${slot}__n`;
const chunkKey = (slot: string, index: number) => `${slot}__${index}`;

async function readCounter(key: string): Promise<number | null> {
  const text = await secureStorage.getItem(key);
  if (text === null) return null;
  const counter = Number(text);
  if (!Number.isSafeInteger(counter) || counter <= 0)
    throw new DamagedSecureItemError('secure_store_invalid_metadata');
  return counter;
}

/** Ignores a damaged counter, so that deleting always works. */
async function readCounterLeniently(key: string): Promise<number> {
  const counter = Number(await secureStorage.getItem(key));
  return Number.isFinite(counter) && counter > 0 ? counter : 0;
}

/**
 * Waits for all chunks, even after a failure, so that nothing is still being written when the next operation starts.
 */
async function forEachChunk(count: number, operation: (index: number) => Promise<void>): Promise<void> {
  const outcomes = await Promise.allSettled(Array.from({ length: count }, (_, index) => operation(index)));
  const failure = outcomes.find((outcome) => outcome.status === 'rejected');
  if (failure) throw failure.reason;
}

async function readSlot(slot: string): Promise<string | null> {
  const count = await readCounter(countKey(slot));
  if (count === null) return secureStorage.getItem(slot);

  let value = '';
  for (let index = 0; index < count; index += 1) {
    const chunk = await secureStorage.getItem(chunkKey(slot, index));
    if (!chunk) throw new DamagedSecureItemError('secure_store_incomplete_value');
    value += chunk;
  }
  return value;
}

/** Never cuts inside an emoji, because the keychain stores UTF-8, which can't contain half an emoji. */
function cutIntoChunks(value: string): string[] {
  const chunks: string[] = [];
  for (let rest = value; rest;) {
    const chunk = clipText(rest, SUPABASE_SECURE_STORE_CHUNK_SIZE);
    chunks.push(chunk);
    rest = rest.slice(chunk.length);
  }
  return chunks;
}

async function writeSlot(slot: string, value: string): Promise<void> {
  if (value.length <= SUPABASE_SECURE_STORE_CHUNK_SIZE) {
    await secureStorage.setItem(slot, value);
    await deleteChunks(slot);
    return;
  }
  const chunks = cutIntoChunks(value);
  await forEachChunk(chunks.length, (index) =>
    secureStorage.setItem(chunkKey(slot, index), chunks[index] ?? ''),
  );
  await secureStorage.setItem(countKey(slot), String(chunks.length));
  await secureStorage.removeItem(slot);
}

async function deleteChunks(slot: string): Promise<void> {
  const count = await readCounterLeniently(countKey(slot));
  await forEachChunk(count, (index) => secureStorage.removeItem(chunkKey(slot, index)));
  await secureStorage.removeItem(countKey(slot));
}

async function deleteSlot(slot: string): Promise<void> {
  await deleteChunks(slot);
  await secureStorage.removeItem(slot);
}

export async function readChunkedSecureItem(key: string): Promise<string | null> {
  const generation = await readCounter(pointerKey(key));
  if (generation === null) return readSlot(key);

  const value = await readSlot(generationKey(key, generation));
  if (!value) throw new DamagedSecureItemError('secure_store_incomplete_generation');
  return value;
}

export async function writeChunkedSecureItem(key: string, value: string): Promise<void> {
  const current = (await readCounter(pointerKey(key))) ?? 0;
  const nextSlot = generationKey(key, current + 1);

  await writeSlot(nextSlot, value);
  if ((await readSlot(nextSlot)) !== value) {
    await deleteSlot(nextSlot);
    throw new Error('secure_store_verify_failed');
  }
  await secureStorage.setItem(pointerKey(key), String(current + 1));

  if (current > 0) await deleteSlot(generationKey(key, current));
  await deleteSlot(key);
}

export async function deleteChunkedSecureItem(key: string): Promise<void> {
  const current = await readCounterLeniently(pointerKey(key));
  // An interrupted write can leave the previous or the next generation behind.
  for (const generation of [current, current + 1, current - 1]) {
    if (generation > 0) await deleteSlot(generationKey(key, generation));
  }
  await secureStorage.removeItem(pointerKey(key));
  await deleteSlot(key);
}
