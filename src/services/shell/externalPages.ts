import { captureError } from '@/core/telemetry/captureError';
import { buildLegalUrl } from '@/domain/share/legalUrls';
import { openInAppBrowser } from '@/platform/links/links';

export function openExternalUrl(url: string): Promise<void> {
  return openInAppBrowser(url).catch(
    (error) => void captureError(error, { feature: 'shell', action: 'open_page' }),
  );
}

export function openLegalUrl(page: Parameters<typeof buildLegalUrl>[0]): Promise<void> {
  return openExternalUrl(buildLegalUrl(page));
}
