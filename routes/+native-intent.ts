import { isAuthDeepLinkUrl } from '@/domain/auth/authLinks';

/**
 * `useIncomingLinks` opens the links of the app's e-mails. Without this, the router would open a second screen for a link
 * that arrives while the app runs.
 */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string | null {
  return !initial && isAuthDeepLinkUrl(path) ? null : path;
}
