import { useRouter } from 'expo-router';

import { IconButton } from '@design/buttons/IconButton';
import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FollowButton } from '@/components/social/FollowButton';
import { alertFailure } from '@/core/backend/alertFailure';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useProfileMenu } from '@/hooks/profile/useProfileMenu';
import type { ProfileUnavailableReason } from '@/hooks/profile/usePublicProfile';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { requireProfileAvatarSummaries } from '@/services/profile/avatarSummaries';
import { checkIsBlocked } from '@/services/profile/blockedUsers';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { unblockMember } from '@/stores/messages/blockMember';
import { showToast } from '@/stores/shell/useAppToastStore';

import { PublicProfileRestrictedShell } from './PublicProfileRestrictedShell';

const VARIANTS = { private: 'private', event_only: 'limited', not_visible: 'notVisible' } as const;

interface UnavailableProfileProps {
  userId: string;
  reason: Exclude<ProfileUnavailableReason, 'not_found' | 'error'>;
  known: { displayName?: string; username?: string; avatarUrl?: string };
}

/** A block is mentioned only to the viewer who made it. */
export function UnavailableProfile({ userId, reason, known }: UnavailableProfileProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isMember = useConfirmedMemberId() !== null;
  const { attempt } = useSingleAttempt();
  const block = useScopedRead(isMember ? `own-block:${userId}` : null, () => checkIsBlocked(userId));
  const card = useScopedValue(`public-card:${userId}`, () =>
    requireProfileAvatarSummaries([userId]).then((cards) => cards.get(userId) ?? null),
  );
  const member = { ...known, ...card.value };
  const name = member.displayName ?? t('profile.public.blockedNameFallback');
  const menu = useProfileMenu({ userId, name });

  if (block.status === 'loading' || card.status === 'loading') {
    return (
      <Screen
        title={known.displayName ?? t('tabs.profile')}
        scroll={false}
        onBack={() => goBackOrHome(router)}
      >
        <LoadingState variant="skeleton-profile" />
      </Screen>
    );
  }

  async function unblock() {
    const result = await unblockMember(userId);
    if (result.ok) showToast(t('profile.menu.unblocked', { name }));
    else alertFailure(t('profile.menu.unblockFailed'), result.error);
  }

  if (block.data) {
    return (
      <PublicProfileRestrictedShell
        variant="blocked"
        {...member}
        actionLabel={t('profile.menu.unblock')}
        onAction={() => void attempt('unblock', unblock)}
      />
    );
  }
  const variant = VARIANTS[reason];
  return (
    <PublicProfileRestrictedShell
      variant={variant}
      {...member}
      // Members with a private profile can still broadcast or comment, so others must be able to report or block them.
      headerActions={
        isMember && (
          <IconButton
            icon="ellipsis-horizontal"
            accessibilityLabel={t('profile.menu.title', { name })}
            onPress={() => void menu.openMenu()}
            busy={menu.isOpening}
            testID="public-profile-menu"
          />
        )
      }
      primaryAction={
        variant !== 'notVisible' &&
        member.displayName && (
          <FollowButton
            subjectType="user"
            subjectKey={userId}
            displayName={member.displayName}
            avatarUrl={member.avatarUrl}
          />
        )
      }
    />
  );
}
