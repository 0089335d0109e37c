import { useState } from 'react';

import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { Avatar } from '@design/media/Avatar';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeMemberName } from '@/domain/profile/displayNames';
import type { useCrew } from '@/hooks/messages/crews/useCrew';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchMutualFollowContacts } from '@/services/messages/mutualFollows';

interface InviteToCrewSheetProps {
  group: ReturnType<typeof useCrew>;
  visible: boolean;
  onClose: () => void;
}

export function InviteToCrewSheet({ group, visible, onClose }: InviteToCrewSheetProps) {
  const { t } = useAppTranslation();
  const { crew, running, invite } = group;
  const contacts = useScopedRead(visible ? 'contacts' : null, fetchMutualFollowContacts);
  const [invited, setInvited] = useState<ReadonlySet<string>>(new Set());
  const isIn = new Set(crew?.members.map(({ userId }) => userId));
  const people = contacts.data?.filter(({ userId }) => !isIn.has(userId));

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={t('crews.details.invite')}
      subtitle={t('crews.details.inviteBody')}
      testID="crew-invite-sheet"
    >
      <InlineError message={contacts.error?.userMessage} onRetry={() => void contacts.reload()} />
      {contacts.status === 'loading' && <LoadingState variant="spinner" />}
      {people?.length === 0 && <EmptyState title={t('crews.details.inviteEmpty')} />}
      {people?.map(({ userId, displayName, username, avatarUrl }) => (
        <ListRow
          key={userId}
          title={localizeMemberName(displayName, t)}
          subtitle={username && `@${username}`}
          numberOfLines={1}
          leading={<Avatar uri={avatarUrl} name={displayName} size={44} />}
          action={
            <SecondaryButton
              label={t(invited.has(userId) ? 'crews.details.invited' : 'crews.details.inviteOne')}
              busy={running === userId}
              disabled={running !== null || invited.has(userId)}
              onPress={() => invite(userId, () => setInvited((earlier) => new Set(earlier).add(userId)))}
            />
          }
        />
      ))}
    </BottomSheet>
  );
}
