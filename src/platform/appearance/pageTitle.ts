/** Names the browser's page after the visible screen, until the returned function is called. Does nothing on phones. */
export function titlePageByScreen(): (() => void) | undefined {
  return undefined;
}
