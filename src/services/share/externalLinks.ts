import { t } from '@i18n/i18n';

import { normalizeExternalUrl } from '@/domain/share/shareSafety';
import { showAppAlert } from '@/platform/feedback/alerts';
import { openInAppBrowser, openUrl } from '@/platform/links/links';

const WEB_SCHEMES = ['https:', 'http:'];

export async function openSafeExternalUrl(
  value: string | null | undefined,
  allowedSchemes: readonly string[] = WEB_SCHEMES,
): Promise<boolean> {
  const link = normalizeExternalUrl(value);
  if (!link || !allowedSchemes.includes(link.scheme)) return false;

  try {
    await (WEB_SCHEMES.includes(link.scheme) ? openInAppBrowser : openUrl)(link.url);
    return true;
  } catch {
    return false;
  }
}

export async function openExternalUrlOrAlert(value: string | null | undefined): Promise<void> {
  if (!(await openSafeExternalUrl(value)))
    showAppAlert(t('eventDetail.practical.errorTitle'), t('common.tryAgain'));
}
