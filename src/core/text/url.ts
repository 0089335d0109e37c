/** The address, or null when the text is not an absolute one. Says nothing of whether it is safe to open. */
export function parseUrl(text: string): URL | null {
  try {
    return new URL(text);
  } catch {
    return null;
  }
}

export function hasWebScheme(text: string): boolean {
  return /^https?:\/\//i.test(text);
}

/** What the backend takes as the address of a profile, which strangers will open. */
export function isSecureAddress(text: string): boolean {
  return /^https:\/\/[^\s/]+\.\S+$/i.test(text.trim());
}
