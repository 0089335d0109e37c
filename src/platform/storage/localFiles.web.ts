/** A browser knows a picked file's size only once it has loaded it. */
export function getLocalFileSize(_uri: string): number | null {
  return null;
}

export async function readLocalFile(uri: string): Promise<ArrayBuffer> {
  return (await fetch(uri)).arrayBuffer();
}
