import { File, Paths } from 'expo-file-system';

/** Null if the file doesn't exist, or if its size is unknown. */
export function getLocalFileSize(uri: string): number | null {
  try {
    const { size } = new File(uri);
    return Number.isFinite(size) ? size : null;
  } catch {
    return null;
  }
}

export async function readLocalFile(uri: string): Promise<ArrayBuffer> {
  return new File(uri).arrayBuffer();
}

const IPHONE_CACHE = /file:[^"]*?\/Containers\/Data\/Application\/[^/"]+\/Library\/Caches(?=\/)/g;

/**
 * Each update of an iPhone's app moves its files to a folder with a new name. So this replaces the old folder in the
 * stored paths of picked and recorded files. Otherwise, an unsent photo or video would seem to be deleted.
 */
export function updateFilePaths(storedText: string): string {
  if (!storedText.includes('/Containers/Data/Application/')) return storedText;
  return storedText.replace(IPHONE_CACHE, () => Paths.cache.uri.replace(/\/$/, ''));
}
