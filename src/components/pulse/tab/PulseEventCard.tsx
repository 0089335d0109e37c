import { useRouter } from 'expo-router';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { eventChatHref } from '@/domain/event-room/chatHref';
import { type PulseCard, resolvePulseEventBackendId } from '@/domain/pulse/cards/pulseCard';
import { shouldFeaturePulseEnergy } from '@/domain/pulse/pulseScore';
import { describePulseCard, NOW_KIND_LABELS } from '@/domain/pulse/screen/cardText';
import { summarizeLiveAroundActivity } from '@/domain/pulse/selection/liveAround';
import { type HeatingProofs, resolvePulseNowKind } from '@/domain/pulse/selection/risingEvidence';
import { useEventSave } from '@/hooks/events/useEventSave';
import { useEventCardLook } from '@/hooks/settings/useEventCardLook';
import { useCardEngagement } from '@/hooks/social/useCardEngagement';
import { openEventShareSheet } from '@/stores/share/eventShareActions';
import { showToast } from '@/stores/shell/useAppToastStore';

import { PULSE_PANEL } from '../parts/panelStyle';
import { PulseActionRow } from '../parts/PulseActionRow';
import { PulseCardHeading } from '../parts/PulseCardHeading';
import { PulseCardPicture } from '../parts/PulseCardPicture';
import { PulseMetricRow } from '../parts/PulseMetricRow';
import { PulseScoreRing } from '../parts/PulseScoreRing';

interface PulseEventCardProps {
  card: PulseCard;
  nowMs: number;
  heatingProofByEventId: HeatingProofs;
  onViewEvent: (eventId: string) => void;
}

export const PulseEventCard = memo(function PulseEventCard({
  card,
  nowMs,
  heatingProofByEventId,
  onViewEvent,
}: PulseEventCardProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const {
    frame,
    isRow,
    picture,
    aspectRatio,
    title: titleProps,
    showSaveAction,
  } = useEventCardLook('pulse', card.displayCategory ?? card.category);
  const { borderColor, borderRadius } = frame;
  const { title, locationLine, scheduledLine } = describePulseCard(card, nowMs, t);
  const nowKind = resolvePulseNowKind(card, { nowMs, heatingProofByEventId });
  const nowBadge = nowKind && (
    <Badge tone={nowKind === 'live' ? 'live' : 'photo'} label={t(NOW_KIND_LABELS[nowKind])} />
  );
  const view = () => onViewEvent(card.eventId);

  return (
    <View
      role="article"
      style={[styles.card, { borderColor, borderRadius }]}
      testID={`pulse-event-${card.eventId}`}
    >
      <Touchable
        accessibilityLabel={[title, scheduledLine, summarizeLiveAroundActivity(card, nowMs)]
          .filter(Boolean)
          .join('. ')}
        onPress={view}
        style={isRow && styles.row}
      >
        {picture && (
          <PulseCardPicture
            card={card}
            displaySize={isRow ? 'thumb' : 'card'}
            style={isRow ? [picture, styles.thumbnail] : { aspectRatio }}
          >
            {!isRow && nowBadge}
          </PulseCardPicture>
        )}
        <View style={[styles.summary, isRow && styles.besidePicture]}>
          <View style={styles.texts}>
            {(isRow || !picture) && nowBadge}
            {scheduledLine ? (
              <Text variant="label" color="v3Accent">
                {scheduledLine}
              </Text>
            ) : null}
            <PulseCardHeading title={title} titleProps={titleProps} locationLine={locationLine} />
            <PulseMetricRow
              hereNowCount={card.hereNowCount}
              goingCount={card.goingCount}
              viewCount={card.viewCount}
            />
          </View>
          {!isRow && shouldFeaturePulseEnergy(card.pulseScore) && (
            <PulseScoreRing score={card.pulseScore.value} />
          )}
        </View>
      </Touchable>
      <View style={styles.actions}>
        <EventActions card={card} canSave={showSaveAction} onViewEvent={view} />
      </View>
    </View>
  );
});

function EventActions({
  card,
  canSave,
  onViewEvent,
}: {
  card: PulseCard;
  canSave: boolean;
  onViewEvent: () => void;
}) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const eventId = resolvePulseEventBackendId(card) ?? card.eventId;
  const engagement = useCardEngagement('event', eventId, card);
  const { isSaved, toggleSave } = useEventSave(eventId);

  async function save() {
    if (!(await toggleSave()).ok) showToast(t('pulse.actionFailed'));
  }

  return (
    <PulseActionRow
      {...engagement}
      isSaved={isSaved}
      onSavePress={canSave ? () => void save() : undefined}
      onCommentPress={() => router.push(eventChatHref(eventId, card.title))}
      onShare={() => openEventShareSheet({ ...card, eventId, startTime: card.startsAt }, 'pulse')}
      onViewEvent={onViewEvent}
    />
  );
}

const sheet = StyleSheet.create({
  card: PULSE_PANEL,
  row: { flexDirection: 'row' },
  thumbnail: { marginTop: 14, marginLeft: 14, borderRadius: 10, overflow: 'hidden' },
  besidePicture: { flex: 1 },
  summary: { flexDirection: 'row', alignItems: 'flex-start', gap: 12, paddingHorizontal: 14, paddingTop: 14 },
  texts: { flex: 1, gap: 4 },
  actions: { paddingHorizontal: 14, paddingTop: 2, paddingBottom: 14 },
});
