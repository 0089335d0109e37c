/** Always null, because the size of the file behind a URL is known only after loading the file. */
export function getLocalFileSize(_uri: string): number | null {
  return null;
}

export async function readLocalFile(uri: string): Promise<ArrayBuffer> {
  return (await fetch(uri)).arrayBuffer();
}

/** Returns the text unchanged, because only an iPhone moves the app's files. */
export const updateFilePaths = (storedText: string): string => storedText;
