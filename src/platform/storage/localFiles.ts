import { File } from 'expo-file-system';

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
