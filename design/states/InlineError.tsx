import { useAppTranslation } from '@i18n/useAppTranslation';

import { Notice, type NoticeProps } from './Notice';

interface InlineErrorProps extends Pick<NoticeProps, 'title' | 'style' | 'testID'> {
  message: string | null | undefined;
  onRetry?: () => void;
}

export function InlineError({ message, onRetry, ...props }: InlineErrorProps) {
  const { t } = useAppTranslation();
  if (!message) return null;

  return (
    <Notice {...props} tone="error" message={message} actionLabel={t('common.tryAgain')} onAction={onRetry} />
  );
}
