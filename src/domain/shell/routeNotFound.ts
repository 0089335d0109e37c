import { isOneOf, readStringList, type UnknownRecord } from '@/core/values/read';

import { PROFILE_ROUTES } from './profileRoutes';
import type { PlainHref } from './routeHref';

const NAVIGATION_PARAMS = ['initial', 'path', 'pop', 'not-found'];
const MAX_SUMMARY_LENGTH = 180;

/** While the app starts, the router may briefly not find "/". */
export function isTransientRootNotFound(path: string): boolean {
  return path === '/';
}

export function resolveRouteNotFoundRecovery(
  path: string,
  { authenticated }: { authenticated?: boolean } = {},
): PlainHref | null {
  const address = path.replace(/\/+$/, '');
  if (address === '/settings') return PROFILE_ROUTES.settings;
  if (isOneOf(address, ['/sports-matchday', '/profile/settings/sports-matchday'])) {
    return PROFILE_ROUTES.sportsMatchday;
  }
  if (isOneOf(address, ['/privacy', '/contact-discovery'])) {
    return `/${authenticated ? '(profile)' : '(onboarding)'}${address}`;
  }
  return null;
}

function toText(value: unknown): string | null {
  if (typeof value === 'string') return value;
  const parts = readStringList(value);
  return parts.length > 0 ? parts.join('/') : null;
}

/** Leaves out the query and the fragment, because they may contain credentials. */
function summarizeRouteValue(value: unknown): string {
  const text = toText(value);
  if (text === null) return 'present';
  const summary = text.replace(/[?#].*/s, '').replace(/[\s[\]{}"'\\]/g, '_');
  return summary.slice(0, MAX_SUMMARY_LENGTH) || 'empty';
}

export function formatRouteNotFoundDiagnostics(params: UnknownRecord): string {
  const names = Object.keys(params).sort();
  const parts = NAVIGATION_PARAMS.filter((name) => names.includes(name)).map(
    (name) => `${name}=${summarizeRouteValue(params[name])}`,
  );
  if (names.includes('state')) {
    const state = toText(params.state);
    parts.push(state === null ? 'state=present' : `state=present:${state.length}`);
  }
  return `params=[${names.join(',')}] nav=[${parts.join(' ')}]`;
}
