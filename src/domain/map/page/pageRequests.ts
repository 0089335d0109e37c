import { imageSettings } from '@config/images';
import { mapSettings } from '@config/map';

import { parseExternalHttpUrl } from '@/domain/events/tickets/externalUrl';

const INLINE_SCHEME = /^(about|blob|data):/i;

function isUnder(url: URL, base: string): boolean {
  return `${url.origin}${url.pathname}/`.startsWith(`${base}/`);
}

export function isAllowedMapboxWebViewRequest(address: string | null | undefined): boolean {
  if (!address || INLINE_SCHEME.test(address)) return true;

  const url = parseExternalHttpUrl(address);
  if (!url) return false;
  if (isUnder(url, mapSettings.pageBaseUrl)) return true;
  if (address.includes('/auth')) return false;
  if (isUnder(url, mapSettings.mapboxApiUrl) || isUnder(url, mapSettings.mapboxLibraryUrl)) return true;

  const domain = imageSettings.mapboxDomain;
  return (
    url.hostname.endsWith(`.${domain}`) && ![`account.${domain}`, `www.${domain}`].includes(url.hostname)
  );
}
