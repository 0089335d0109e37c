/** This doesn't check whether the URL is safe to open. */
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

/**
 * The backend's rule for the links of a new professional profile (`check_profile_address`). A member's own website may
 * also use http.
 */
export function isSecureAddress(text: string): boolean {
  return /^https:\/\/[^\s/]+\.\S+$/i.test(text.trim());
}
