import { useEditionColors } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EngagementButton, type EngagementButtonOptions } from './EngagementButton';

interface RepostButtonProps extends EngagementButtonOptions {
  isReposted: boolean;
  repostCount?: number;
}

export function RepostButton({ isReposted, repostCount, ...props }: RepostButtonProps) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  return (
    <EngagementButton
      {...props}
      symbol="arrow.2.squarepath"
      color={isReposted ? colors.v3Accent : colors.v3TextSecondary}
      accessibilityLabel={t(isReposted ? 'social.removeRepostA11y' : 'social.repostA11y')}
      count={repostCount}
      selected={isReposted}
    />
  );
}
