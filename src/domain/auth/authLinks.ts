import { trimToLowerCase } from '@/core/text/trim';

const CALLBACK_PARAM_NAMES = [
  'code',
  'access_token',
  'refresh_token',
  'token_hash',
  'type',
  'error_description',
  'error',
  'error_code',
  'message',
] as const;

export type AuthCallbackParams = Partial<Record<(typeof CALLBACK_PARAM_NAMES)[number], string>>;

/** Returns "callback" for "https://example.com/auth/callback" and for "oravine://callback". */
function readScreenName(url: string): string {
  const path = url.replace(/[?#].*/s, '').replace(/^https?:\/\/[^/]*|^[a-z-]+:/, '');
  return path.split('/').findLast(Boolean) ?? '';
}

export function isAuthDeepLinkUrl(url: string | null | undefined): boolean {
  const link = trimToLowerCase(url);
  const screen = readScreenName(link);
  const { access_token, refresh_token, token_hash, code } = authParamsFromUrl(link);
  // On pages other than the start page, `code` may mean something else.
  const hasCredentials = Boolean(access_token ?? refresh_token ?? token_hash ?? (screen === '' && code));
  return screen === 'callback' || hasCredentials || isPasswordRecoveryDeepLinkUrl(link);
}

/** Whether the link claims to be for recovery. Only exchanging it proves this. */
export function isPasswordRecoveryDeepLinkUrl(url: string | null | undefined): boolean {
  const link = trimToLowerCase(url);
  return readScreenName(link) === 'reset-password' || routeParamsIndicateRecovery(authParamsFromUrl(link));
}

export function routeParamsIndicateRecovery(params: { type?: unknown }): boolean {
  return params.type === 'recovery';
}

function collectParams(read: (name: string) => unknown): AuthCallbackParams {
  const params: AuthCallbackParams = {};
  for (const name of CALLBACK_PARAM_NAMES) {
    const value = read(name);
    if (typeof value === 'string' && value) params[name] = value;
  }
  return params;
}

export function authParamsFromUrl(url: string): AuthCallbackParams {
  const [address = '', fragmentText = ''] = url.split('#');
  const query = new URLSearchParams(/\?(.*)/.exec(address)?.[1] ?? '');
  const fragment = new URLSearchParams(fragmentText);
  return collectParams((name) => (query.getAll(name).length === 1 && query.get(name)) || fragment.get(name));
}

/** The router returns a list for a repeated parameter. */
export function authParamsFromRoute(routeParams: Record<string, unknown>): AuthCallbackParams {
  return collectParams((name) => [routeParams[name]].flat()[0]);
}

/** Two deliveries of the same link get the same key, so that duplicates can be detected. */
export function buildAuthLinkKey(params: AuthCallbackParams): string {
  return CALLBACK_PARAM_NAMES.map((name) => `${name}=${params[name] ?? ''}`).join('&');
}

export function authExchangeKeyFromParams(params: AuthCallbackParams): string | null {
  const name = (['code', 'token_hash', 'access_token'] as const).find((candidate) => params[candidate]);
  return name ? `${name}:${params[name]}` : null;
}

export function hasAuthExchangeParams(params: AuthCallbackParams): boolean {
  return authExchangeKeyFromParams(params) !== null;
}

export function readAuthLinkError(params: AuthCallbackParams): string | undefined {
  return params.error_description ?? params.error ?? params.error_code;
}

/** Two links confirm a new e-mail address. The first one that the person opens returns only a message. */
export function awaitsOtherAddress(params: AuthCallbackParams): boolean {
  return Boolean(params.message) && !hasAuthExchangeParams(params) && !readAuthLinkError(params);
}
