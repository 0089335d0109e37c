import { Text, type TextProps } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useRelativeTime } from '@/hooks/shell/useRelativeTime';

export function RelativeTime({ since, ...props }: TextProps & { since: string }) {
  useAppTranslation();
  return (
    <Text variant="metadata" color="v3TextMuted" {...props}>
      {useRelativeTime(since)}
    </Text>
  );
}
