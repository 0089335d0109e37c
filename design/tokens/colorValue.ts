// Style sheets contain plain colour strings. A token must follow the theme. A literal with the same colour, such as the
// black of a shadow, must not. To tell them apart, tokens use a spelling that nobody writes by hand:
// "rgba(r,g,b,a.aaa)". This is still a valid colour, and shows the dark brand look until it is resolved.

const TOKEN_SPELLING = /^rgba\(\d+,\d+,\d+,[01]\.\d{3}\)$/;
const HEX = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})([\da-f]{2})?$/i;
const FUNCTIONAL = /^rgba?\((\d+),\s*(\d+),\s*(\d+)(?:,\s*([\d.]+))?\)$/;

export interface ColorValue {
  /** "r,g,b" */
  rgb: string;
  alpha: number;
  isToken: boolean;
}

export function parseColor(text: string): ColorValue | null {
  const hex = HEX.exec(text);
  if (hex) {
    const rgb = hex.slice(1, 4).map((pair) => parseInt(pair, 16));
    return { rgb: rgb.join(), alpha: parseInt(hex[4] ?? 'ff', 16) / 255, isToken: false };
  }
  const parts = FUNCTIONAL.exec(text);
  return (
    parts && {
      rgb: parts.slice(1, 4).join(),
      alpha: Number(parts[4] ?? 1),
      isToken: TOKEN_SPELLING.test(text),
    }
  );
}

function spell({ rgb, alpha, isToken }: ColorValue): string {
  return isToken ? `rgba(${rgb},${alpha.toFixed(3)})` : `rgba(${rgb.replaceAll(',', ', ')}, ${alpha})`;
}

export function toToken(color: string): string {
  const value = parseColor(color);
  return value ? spell({ ...value, isToken: true }) : color;
}

/** A tint of a token follows the theme, as the token does. */
export function withAlpha(color: string, alpha: number): string {
  const value = parseColor(color);
  return value ? spell({ ...value, alpha }) : color;
}
