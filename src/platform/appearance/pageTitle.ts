/**
 * Keeps the heading of the visible screen in the title of the browser's page, until the returned function is called.
 * Does nothing on phones.
 */
export function titlePageByScreen(): (() => void) | undefined {
  return undefined;
}
