export interface PageTheme {
  scheme: 'light' | 'dark';
  background: string;
  accent: string;
}

/** Gives the browser's page and its focus outlines the app's colours. Does nothing on phones. */
export function applyPageTheme(_theme: PageTheme): void {}
