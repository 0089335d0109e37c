import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { InlineError } from '@design/states/InlineError';
import { TypeScale } from '@design/tokens/typography';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { StartMessageButton } from '@/components/messages/StartMessageButton';
import { FollowButton } from '@/components/social/FollowButton';
import type { PublicUserProfile } from '@/domain/profile/publicProfile';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { type InviteSender, useSendEventInvites } from '@/hooks/event-detail/useSendEventInvites';
import type { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';

import { ProfileLikeButton } from './ProfileLikeButton';

interface PublicProfileActionsProps {
  profile: PublicUserProfile;
  isBlocked: boolean;
  blocks: ReturnType<typeof useBlockedUserIds>;
  /** Set if the viewer came from an event's invitations or from a notification about an event. */
  invite?: InviteSender;
}

interface InviteButtonProps {
  invite: InviteSender;
  userId: string;
  disabled: boolean;
}

function InviteButton({ invite, userId, disabled }: InviteButtonProps) {
  const { t } = useAppTranslation();
  const { outcomes, sendingUserId, onInvite } = useSendEventInvites(invite);
  const outcome = outcomes.get(userId);
  const done = { sent: 'profile.public.invited', already_going: 'profile.public.alreadyGoing' } as const;

  return (
    <>
      <OvActionButton
        tone="secondary"
        icon="ticket-outline"
        label={
          outcome && outcome.kind !== 'failed'
            ? t(done[outcome.kind])
            : t('profile.public.invite', { event: invite.eventTitle })
        }
        busy={sendingUserId !== null}
        disabled={disabled || (outcome !== undefined && outcome.kind !== 'failed')}
        onPress={() => void onInvite(userId)}
        testID="public-profile-invite"
      />
      <InlineError message={outcome?.kind === 'failed' ? outcome.message : undefined} />
    </>
  );
}

export function PublicProfileActions({ profile, isBlocked, blocks, invite }: PublicProfileActionsProps) {
  const isMember = useConfirmedMemberId() !== null;
  const { userId, displayName, avatarUrl, visibility, profileVisibility } = profile;
  return (
    <View style={styles.actions}>
      <View style={styles.row}>
        <FollowButton
          subjectType="user"
          subjectKey={userId}
          displayName={displayName}
          avatarUrl={avatarUrl ?? undefined}
          style={styles.main}
          labelStyle={TypeScale.action}
        />
        {visibility.allowMessages && (
          <StartMessageButton recipientUserId={userId} tone="secondary" serverEligible />
        )}
      </View>
      <ProfileLikeButton
        targetUserId={userId}
        profileVisibility={profileVisibility}
        interactionBlocked={isBlocked}
        blocks={blocks}
      />
      {invite && isMember && !isBlocked && (
        <InviteButton invite={invite} userId={userId} disabled={!blocks.isVerified} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  main: { flexGrow: 1, flexBasis: 120, minHeight: 49, borderRadius: 16 },
});
