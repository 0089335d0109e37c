import type { AuthContext } from './authContext';

const APP_SCHEME = 'oravine:';

export function allowedRedirect({ settings, url }: AuthContext, requested: string | undefined): URL {
  const target = requested && URL.canParse(requested) ? new URL(requested) : undefined;
  const isAllowed = target && (target.protocol === APP_SCHEME || settings.appOrigins.includes(target.origin));
  return isAllowed ? target : new URL(settings.appOrigins[0] ?? `${url}/dev/inbox`);
}

export function withQuery(target: URL, values: Record<string, string>): URL {
  const result = new URL(target);
  for (const [name, value] of Object.entries(values)) result.searchParams.set(name, value);
  return result;
}

export function withFragment(target: URL, values: Record<string, string>): URL {
  const result = new URL(target);
  result.hash = new URLSearchParams(values).toString();
  return result;
}

export function withError(target: URL, code: string, description: string): URL {
  const values = { error: 'access_denied', error_code: code, error_description: description };
  return withFragment(withQuery(target, values), values);
}
