import { useEditionColors } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EngagementButton, type EngagementButtonOptions } from './EngagementButton';

interface LikeButtonProps extends EngagementButtonOptions {
  isLiked: boolean;
  likeCount?: number;
  inactiveColor?: string;
}

export function LikeButton({ isLiked, likeCount, inactiveColor, ...props }: LikeButtonProps) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  return (
    <EngagementButton
      {...props}
      symbol={isLiked ? 'heart.fill' : 'heart'}
      color={isLiked ? colors.neonRed : (inactiveColor ?? colors.v3TextSecondary)}
      accessibilityLabel={t(isLiked ? 'social.unlikeA11y' : 'social.likeA11y')}
      count={likeCount}
      selected={isLiked}
    />
  );
}
