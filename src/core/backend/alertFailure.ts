import { t } from '@i18n/i18n';

import type { AlertButton } from '@/platform/feedback/alertQueue';
import { showAppAlert } from '@/platform/feedback/alerts';

import type { BackendError } from './result';

/** Says why a change failed. The title claims nothing of one that may have gone through. */
export function alertFailure(
  title: string,
  { isUnanswered, userMessage }: BackendError,
  ...buttons: [buttons?: readonly AlertButton[]]
): void {
  showAppAlert(isUnanswered ? t('errors.unansweredTitle') : title, userMessage, ...buttons);
}
