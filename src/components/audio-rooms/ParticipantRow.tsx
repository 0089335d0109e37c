import { memo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { Avatar } from '@design/media/Avatar';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { AudioRoomParticipant } from '@/domain/audio-rooms/audioRoom';
import type { Moderation } from '@/hooks/audio-rooms/useAudioRoomModeration';
import { useOpenMember } from '@/hooks/shell/useOpenMember';

interface ParticipantRowProps {
  participant: AudioRoomParticipant;
  isMe: boolean;
  moderate?: (participant: AudioRoomParticipant, action: Moderation) => void;
  isBusy: boolean;
}

export const ParticipantRow = memo(function ParticipantRow({
  participant,
  isMe,
  moderate,
  isBusy,
}: ParticipantRowProps) {
  const { t } = useAppTranslation();
  const { v3Accent } = useEditionColors();
  const openMember = useOpenMember();
  const { userId, role, displayName, avatarUrl, handRaisedAt, muted } = participant;
  const name = displayName ?? t('known.oravineMember');
  const marks = `${handRaisedAt ? ' ✋' : ''}${muted ? ' 🔇' : ''}`;

  const person = (
    <>
      <Avatar uri={avatarUrl} name={name} size={44} />
      <View style={styles.texts}>
        <Text variant="cardTitle">{(isMe ? t('common.you') : name) + marks}</Text>
        <Text variant="supporting" color="v3TextSecondary">
          {t(`audioRoom.roles.${role}`)}
        </Text>
      </View>
    </>
  );

  return (
    <View style={styles.row} testID={`audio-room-participant-${userId}`}>
      {/* The member's own profile is a tab, so opening it would leave the room. */}
      {isMe ? (
        <View style={styles.person}>{person}</View>
      ) : (
        <Touchable onPress={() => openMember(participant)} style={styles.person}>
          {person}
        </Touchable>
      )}
      {moderate && isBusy ? <ActivityIndicator color={v3Accent} /> : null}
      {moderate && !isBusy ? (
        <View style={styles.actions}>
          {role !== 'host' && (
            <OvActionButton
              tone="secondary"
              label={t(role === 'listener' ? 'events.audioRoomPromote' : 'events.audioRoomDemote')}
              onPress={() => moderate(participant, role === 'listener' ? 'promote' : 'demote')}
              style={styles.action}
            />
          )}
          <OvActionButton
            tone="danger"
            label={t('events.audioRoomRemove')}
            onPress={() => moderate(participant, 'kick')}
            style={styles.action}
          />
        </View>
      ) : null}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 10,
    paddingHorizontal: Spacing.screenPadding,
  },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12, flexGrow: 1, flexShrink: 1, flexBasis: 176 },
  texts: { flex: 1 },
  actions: { flexDirection: 'row', gap: 8 },
  action: { minHeight: 44, paddingHorizontal: 14, borderRadius: 22 },
});
