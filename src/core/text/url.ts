/** The URL, or null if the text isn't an absolute URL. This doesn't check whether the URL is safe to open. */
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

/** Whether the backend accepts this as a profile's address. Strangers will open it, so it must use https. */
export function isSecureAddress(text: string): boolean {
  return /^https:\/\/[^\s/]+\.\S+$/i.test(text.trim());
}
