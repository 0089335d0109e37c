import { t } from '@i18n/i18n';

import type { AlertButton } from '@/platform/feedback/alertQueue';
import { showAppAlert } from '@/platform/feedback/alerts';

import type { BackendError } from './result';

/** If the change may have succeeded, a neutral title replaces the given one. */
export function alertFailure(
  title: string,
  { isUnanswered, userMessage }: BackendError,
  ...buttons: [buttons?: readonly AlertButton[]]
): void {
  showAppAlert(isUnanswered ? t('errors.unansweredTitle') : title, userMessage, ...buttons);
}
