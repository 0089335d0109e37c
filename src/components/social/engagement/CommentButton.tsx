import { useEditionColors } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EngagementButton, type EngagementButtonOptions } from './EngagementButton';

interface CommentButtonProps extends EngagementButtonOptions {
  commentCount?: number;
  foregroundColor?: string;
}

export function CommentButton({ commentCount: count = 0, foregroundColor, ...props }: CommentButtonProps) {
  const { t } = useAppTranslation();
  const colors = useEditionColors();
  const showsCount = props.showCount !== false && count > 0;
  return (
    <EngagementButton
      {...props}
      symbol="bubble.left"
      color={foregroundColor ?? colors.v3TextSecondary}
      accessibilityLabel={showsCount ? t('social.commentsA11y', { count }) : t('social.commentA11y')}
      count={count}
    />
  );
}
