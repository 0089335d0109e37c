import { captureError } from '@/core/telemetry/captureError';
import { buildLegalUrl } from '@/domain/share/legalUrls';
import { openBrowserPage } from '@/platform/identity/browserSession';

export function openExternalUrl(url: string): Promise<void> {
  return openBrowserPage(url).catch(
    (error) => void captureError(error, { feature: 'shell', action: 'open_page' }),
  );
}

export function openLegalUrl(page: Parameters<typeof buildLegalUrl>[0]): Promise<void> {
  return openExternalUrl(buildLegalUrl(page));
}
