export interface PageTheme {
  scheme: 'light' | 'dark';
  background: string;
  accent: string;
}

/** Phones have no page around the app, and draw their own focus. */
export function applyPageTheme(_theme: PageTheme): void {}
