import { useIsFocused } from 'expo-router';

import { featureFlags } from '@config/featureFlags';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trackProfileLike } from '@/core/analytics/events';
import { alertFailure } from '@/core/backend/alertFailure';
import { captureAccount } from '@/core/session/account';
import {
  type ProfileLikeMode,
  type ProfileLikeRequest,
  resolveProfileLikeRefusal,
} from '@/domain/profile/public/profileLikes';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import type { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchProfileLikeMode, sendProfileLike } from '@/services/profile/profileLikes';

const LABELS = {
  like: 'profile.like.action',
  like_back: 'profile.like.likeBack',
  liked: 'profile.like.liked',
} as const satisfies Record<ProfileLikeMode, string>;

interface ProfileLikeButtonProps extends ProfileLikeRequest {
  blocks: Pick<ReturnType<typeof useBlockedUserIds>, 'isVerified' | 'isLoading' | 'refresh'>;
}

/** A like can't be undone. */
export function ProfileLikeButton({ blocks, ...request }: ProfileLikeButtonProps) {
  const { t } = useAppTranslation();
  const { targetUserId } = request;
  const viewerId = useConfirmedMemberId();
  const isOffered = featureFlags.enableProfileLikes && resolveProfileLikeRefusal(viewerId, request) === null;
  const {
    data: mode,
    error,
    isLoading,
    reload,
    change,
  } = useScopedRead(
    isOffered ? `profile-like:${targetUserId}` : null,
    () => fetchProfileLikeMode(targetUserId),
    { isInView: useIsFocused() },
  );
  const { running, attempt } = useSingleAttempt<'like'>();
  if (!isOffered) return null;

  const readAgain = () => Promise.all([error && reload(), blocks.isVerified || blocks.refresh()]);

  const send = () =>
    attempt('like', async () => {
      const account = captureAccount();
      const result = await sendProfileLike(request);
      if (!account.isCurrent()) return;
      if (result.ok) {
        trackProfileLike(targetUserId, mode === 'like_back');
        change(() => 'liked');
      } else {
        alertFailure(t('profile.like.errorTitle'), result.error);
        void reload();
      }
    });

  const isKnown = blocks.isVerified && mode !== undefined && !error;
  const isAwaited = isLoading || blocks.isLoading;
  const waitingLabel = t(isAwaited ? 'common.loading' : 'common.retry');
  return (
    <OvActionButton
      tone="secondary"
      icon={mode === 'liked' ? 'heart' : 'heart-outline'}
      label={isKnown ? t(LABELS[mode]) : waitingLabel}
      busy={running !== null}
      disabled={mode === 'liked' || isAwaited}
      onPress={() => void (isKnown ? send() : readAgain())}
      testID="profile-like-button"
    />
  );
}
