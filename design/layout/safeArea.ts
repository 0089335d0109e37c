const FALLBACK_TOP_INSET = 24;

export function resolveInsetTop(topInset: number): number {
  return topInset > 0 ? topInset : FALLBACK_TOP_INSET;
}

export function resolveTopSafePadding(topInset: number, extra = 0, minimum = 0): number {
  const padding = resolveInsetTop(topInset) + extra;
  return minimum > 0 ? Math.max(padding, minimum) : padding;
}

/** The keyboard covers the home indicator, so a composer above the keyboard needs no inset. */
export function resolveComposerBottomInset(bottomInset: number, keyboardVisible: boolean): number {
  return keyboardVisible ? 0 : Math.max(bottomInset, 0);
}
