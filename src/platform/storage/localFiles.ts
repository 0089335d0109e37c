import { File } from 'expo-file-system';

/** Null if the device can't tell the size without reading the file. */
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
