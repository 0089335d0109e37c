/** Always null, because a browser knows a picked file's size only after loading the file. */
export function getLocalFileSize(_uri: string): number | null {
  return null;
}

export async function readLocalFile(uri: string): Promise<ArrayBuffer> {
  return (await fetch(uri)).arrayBuffer();
}
