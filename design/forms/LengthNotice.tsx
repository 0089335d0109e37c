import { useAppTranslation } from '@i18n/useAppTranslation';

import { Notice, type NoticeProps } from '../states/Notice';

interface LengthNoticeProps extends Pick<NoticeProps, 'style'> {
  text: string;
  maxLength: number;
}

/** Tells members that a text has reached its maximum length. The field cuts off any text beyond that. */
export function LengthNotice({ text, maxLength, style }: LengthNoticeProps) {
  const { t } = useAppTranslation();
  return text.length < maxLength ? null : (
    <Notice tone="warning" message={t('common.textIsFull')} style={style} />
  );
}
