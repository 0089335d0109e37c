import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Avatar } from '@design/media/Avatar';
import { ListRow } from '@design/surfaces/ListRow';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FollowButton } from '@/components/social/FollowButton';
import { sortByDescending, unique } from '@/core/values/lists';
import { type Guest, guestResponseLabel } from '@/domain/event-room/guestHub';
import { localizeMemberName } from '@/domain/profile/displayNames';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useOpenMember } from '@/hooks/shell/useOpenMember';
import { submitGuestReview } from '@/stores/event-room/guestResponses';

import type { GuestHubSectionProps } from './sectionProps';

const AVATAR_SIZE = 44;

type GuestRowProps = {
  guest: Guest;
  isViewer: boolean;
  disabled: boolean;
  onReview?: (approve: boolean) => void;
};

function GuestRow({ guest, isViewer, disabled, onReview }: GuestRowProps) {
  const { t } = useAppTranslation();
  const openMember = useOpenMember();
  const name = localizeMemberName(guest.name, t);
  const bringing =
    guest.guestNames.length > 0
      ? `\n${t('common.labelled', { label: t('guestHub.bringingNames'), value: guest.guestNames.join(', ') })}`
      : '';

  return (
    <View testID="guest-row">
      <ListRow
        title={guest.plusOnes > 0 ? `${name} +${guest.plusOnes}` : name}
        subtitle={t(guestResponseLabel(guest)) + bringing}
        leading={<Avatar uri={guest.avatarUrl} name={name} size={AVATAR_SIZE} />}
        action={
          !isViewer &&
          guest.isReachable && (
            <FollowButton
              compact
              subjectType="user"
              subjectKey={guest.userId}
              displayName={name}
              avatarUrl={guest.avatarUrl}
            />
          )
        }
        onPress={() => openMember({ ...guest, displayName: guest.name })}
      />
      {onReview && (
        <View style={styles.review}>
          <OvChip
            compact
            icon="checkmark"
            label={t('guestHub.approve')}
            accessibilityLabel={`${t('guestHub.approve')}, ${name}`}
            disabled={disabled}
            onPress={() => onReview(true)}
          />
          <OvChip
            compact
            icon="close"
            label={t('guestHub.deny')}
            accessibilityLabel={`${t('guestHub.deny')}, ${name}`}
            disabled={disabled}
            onPress={() => onReview(false)}
          />
        </View>
      )}
    </View>
  );
}

/**
 * Puts the requests first. A request that was just answered keeps its position, so that a second tap can't hit
 * another request.
 */
function useRequestsFirst(guests: readonly Guest[]): Guest[] {
  const [known, setKnown] = useState<readonly string[]>([]);
  const pending = guests.filter(({ approval }) => approval === 'pending');
  const requests = unique([...known, ...pending.map(({ id }) => id)]);
  if (requests.length > known.length) setKnown(requests);
  const places = new Map(requests.map((id, place) => [id, place]));
  return sortByDescending(guests, ({ id }) => -(places.get(id) ?? requests.length));
}

export function GuestList({
  eventId,
  hub: { guests, canManage, guestListHidden },
  writer,
}: GuestHubSectionProps) {
  const { t } = useAppTranslation();
  const viewerId = useSessionOwnerId();
  const ordered = useRequestsFirst(guests);
  const review = (guest: Guest) => (approve: boolean) =>
    void writer.runWrite(() => submitGuestReview(eventId, guest, approve), {
      isStored: (hub) => hub.guests.every(({ id, approval }) => id !== guest.id || approval !== 'pending'),
    });
  const note = guestListHidden
    ? t('guestHub.listHidden')
    : guests.length === 0
      ? t('guestHub.listEmpty')
      : undefined;

  return (
    <View style={styles.section}>
      <SectionHeader title={t('guestHub.guestList')} subtitle={note} />
      {ordered.map((guest) => (
        <GuestRow
          key={guest.id}
          guest={guest}
          isViewer={guest.userId === viewerId}
          disabled={writer.isSaving}
          onReview={canManage && guest.approval === 'pending' ? review(guest) : undefined}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: 8 },
  review: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingLeft: AVATAR_SIZE + 12, paddingBottom: 8 },
});
