import { useAppTranslation } from '@i18n/useAppTranslation';

import { Notice } from '../states/Notice';

/** Tells members that a composer is full. Its field cuts off what is pasted beyond that. */
export function LengthNotice({ text, maxLength }: { text: string; maxLength: number }) {
  const { t } = useAppTranslation();
  return text.length < maxLength ? null : <Notice tone="warning" message={t('common.textIsFull')} />;
}
