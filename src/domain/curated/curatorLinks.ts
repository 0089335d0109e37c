import { parseUrl } from '@/core/text/url';
import { isUuid } from '@/core/text/uuid';
import { unique } from '@/core/values/lists';

const MAX_LENGTH = 2048;
const MAX_LINKS = 10;
const TRACKING_NAMES = /^(?:utm_.*|fbclid|gclid|mc_cid|mc_eid|ref)$/i;
const LOCAL_HOST = /^(?:localhost|127\.|10\.|192\.168\.|169\.254\.|0\.|\[?::1)|\.local$/i;

function parseLink(text: string, protocols: readonly string[]): URL | null {
  const trimmed = text.trim();
  const url = trimmed.length <= MAX_LENGTH ? parseUrl(trimmed) : null;
  return url && protocols.includes(url.protocol) && !url.username && !url.password ? url : null;
}

function withoutTracking(url: URL): URL {
  const plain = new URL(url);
  plain.hash = '';
  for (const name of Array.from(url.searchParams.keys()))
    if (TRACKING_NAMES.test(name)) plain.searchParams.delete(name);
  return plain;
}

function withoutFinalSlash(url: URL): URL {
  const short = new URL(url);
  if (short.pathname.length > 1) short.pathname = short.pathname.replace(/\/$/, '');
  return short;
}

const splitPasted = (text: string) => text.split(/[\s,]+/).filter(Boolean);

export function parseCuratorLinks(text: string): string[] {
  return unique(splitPasted(text)).slice(0, MAX_LINKS);
}

/** Whether some of the pasted links are left out, because there are too many or they repeat. */
export function exceedsCuratorLinks(text: string): boolean {
  return splitPasted(text).length > parseCuratorLinks(text).length;
}

/** The forms in which the catalogue may have stored a link. */
export function listLinkVariants(link: string): string[] {
  const url = parseLink(link, ['http:', 'https:']);
  if (!url) return [];
  const plain = withoutTracking(url);
  return unique([link.trim(), url.href, plain.href, withoutFinalSlash(plain).href]);
}

export function readSharedEventId(link: string, shareBases: readonly string[]): string | null {
  const url = parseLink(link, ['http:', 'https:']);
  const hosts = shareBases.flatMap((base) => {
    const host = parseLink(base, ['http:', 'https:'])?.hostname;
    return host ? [host, `www.${host}`] : [];
  });
  const [kind, id, ...rest] = url?.pathname.split('/').filter(Boolean) ?? [];
  return url && hosts.includes(url.hostname) && kind === 'event' && isUuid(id) && rest.length === 0
    ? id
    : null;
}

/** Removes tracking parameters, so that copies of the same link become equal. Null if staff couldn't use the link. */
export function normalizeCuratorSubmissionUrl(link: string): string | null {
  const url = parseLink(link, ['https:']);
  if (!url || url.hostname.length < 4 || !url.hostname.includes('.') || LOCAL_HOST.test(url.hostname))
    return null;
  const { href } = withoutFinalSlash(withoutTracking(url));
  return href.length <= MAX_LENGTH ? href : null;
}
