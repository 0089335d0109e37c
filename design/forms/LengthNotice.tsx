import { useAppTranslation } from '@i18n/useAppTranslation';

import { Notice, type NoticeProps } from '../states/Notice';

interface LengthNoticeProps extends Pick<NoticeProps, 'style'> {
  text: string;
  maxLength: number;
}

/** Warns the member once `text` has reached `maxLength`, because its input cuts off anything longer. */
export function LengthNotice({ text, maxLength, style }: LengthNoticeProps) {
  const { t } = useAppTranslation();
  return text.length < maxLength ? null : (
    <Notice tone="warning" message={t('common.textIsFull')} style={style} />
  );
}
