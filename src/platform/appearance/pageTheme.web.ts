import type { PageTheme } from './pageTheme';

let sheet: HTMLStyleElement | undefined;

export function applyPageTheme({ scheme, background, accent }: PageTheme): void {
  // The browser gives its own bars this colour.
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', background);
  sheet ??= document.head.appendChild(document.createElement('style'));
  sheet.textContent = `
    :root { color-scheme: ${scheme}; accent-color: ${accent}; -webkit-font-smoothing: antialiased; text-wrap: pretty; }
    html, body { background: ${background}; }
    * { scrollbar-width: thin; }
    input, textarea { caret-color: ${accent}; }
    :where(:focus-visible) { outline: 2px solid ${accent}; outline-offset: 2px; }
  `;
}
