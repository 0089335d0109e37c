import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { trimToEmpty } from '@/core/text/trim';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { PulseRsvpActivityItem } from '@/domain/pulse/activity/activityTypes';
import {
  formatFollowingAggregateActorLabel,
  formatPulseRsvpActivityLine,
} from '@/domain/pulse/selection/socialProof';
import { useOpenMember } from '@/hooks/shell/useOpenMember';

import { PULSE_ROW_PANEL } from '../parts/panelStyle';

interface PulseRsvpActivityCardProps {
  activity: PulseRsvpActivityItem;
  onPress: (activity: PulseRsvpActivityItem) => void;
}

export const PulseRsvpActivityCard = memo(function PulseRsvpActivityCard({
  activity,
  onPress,
}: PulseRsvpActivityCardProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const openMember = useOpenMember();
  const actorLabel = formatFollowingAggregateActorLabel(activity);
  const line = formatPulseRsvpActivityLine(activity, t);

  const city = localizeStoredCityName(activity.city.trim(), null, t);
  const { hereNowCount: count = 0 } = activity;
  const meta = joinLine(
    city.toLowerCase() === 'nearby' ? null : city,
    trimToEmpty(activity.neighborhood),
    count > 0 ? t('pulse.activity.hereNow', { count }) : null,
  );

  const { actorUserId } = activity;
  const actorName = (
    <Text variant="label" color="v3Accent" numberOfLines={1} testID="pulse-rsvp-aggregate-actors">
      {actorLabel}
    </Text>
  );
  const actor =
    actorUserId && !activity.otherActorCount ? (
      <Touchable
        accessibilityLabel={t('a11y.viewProfileNamed', { name: activity.creatorName ?? '' })}
        hitSlop={6}
        onPress={() => openMember({ userId: actorUserId, displayName: activity.creatorName })}
        testID={`pulse-rsvp-actor-${actorUserId}`}
      >
        {actorName}
      </Touchable>
    ) : (
      actorName
    );

  return (
    <View style={styles.card}>
      <View style={styles.dot} />
      <View style={styles.texts}>
        {trimToEmpty(activity.creatorName) ? actor : null}
        <Touchable
          accessibilityLabel={`${actorLabel} ${line}`}
          onPress={() => onPress(activity)}
          style={styles.deed}
        >
          <View style={styles.texts}>
            <Text variant="body" numberOfLines={2}>
              {line}
            </Text>
            {meta ? (
              <Text variant="metadata" color="v3TextMuted" numberOfLines={1}>
                {meta}
              </Text>
            ) : null}
          </View>
          <Icon name="chevron-forward" size={16} color="v3TextMuted" />
        </Touchable>
      </View>
    </View>
  );
});

const sheet = StyleSheet.create({
  card: PULSE_ROW_PANEL,
  dot: {
    alignSelf: 'flex-start',
    width: 8,
    height: 8,
    marginTop: 6,
    borderRadius: 4,
    backgroundColor: Colors.v3Accent,
  },
  texts: { flex: 1, gap: 2 },
  deed: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
