import { useAppTranslation } from '@i18n/useAppTranslation';

import { Notice } from '../states/Notice';

/** Tells members that a text has reached its maximum length. The field cuts off any text beyond that. */
export function LengthNotice({ text, maxLength }: { text: string; maxLength: number }) {
  const { t } = useAppTranslation();
  return text.length < maxLength ? null : <Notice tone="warning" message={t('common.textIsFull')} />;
}
