export interface PageTheme {
  scheme: 'light' | 'dark';
  background: string;
  accent: string;
}

/** Does nothing on phones, which have no page around the app and draw the focus themselves. */
export function applyPageTheme(_theme: PageTheme): void {}
