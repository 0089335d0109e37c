/** Keeps the browser's page named after the screen on show, until the function that it returns is called. A phone has no page. */
export function titlePageByScreen(): (() => void) | undefined {
  return undefined;
}
