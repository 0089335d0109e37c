/*
 * Shows how a member's fan score is made up: a chart, the level with its progress, the points by
 * part, and the history of changes. The profile is loaded again on focus, and the score is read
 * through `useFanPulse`. The history is a separate read that starts once the breakdown is there,
 * because `History` is mounted in that branch. It can load or fail without affecting the rest.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useTheme } from '@design/theme/theme';
import { PROFILE_PULSE_BREAKDOWN_COLORS } from '@design/tokens/categoryColors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { OwnProfilePending } from '@/components/profile/OwnProfilePending';
import { formatShortDateTime } from '@/core/format/dateText';
import { fanScoreHistoryLabelKey } from '@/domain/profile/fanScoreHistory';
import type { FanPulseBreakdown } from '@/domain/profile/profile';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useFanPulse } from '@/hooks/profile/useFanPulse';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchOwnFanScoreHistory } from '@/services/profile/fanScoreReads';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { DonutChart } from './DonutChart';
import { XPProgressBar } from './XPProgressBar';

/**
 * Sets the order in both the chart and the list. The `satisfies` check rejects a name that is not
 * a field of the breakdown, yet keeps the literal names for the translation keys. A new part also
 * needs a colour and a text.
 */
const PARTS = [
  'eventsJoined',
  'eventsCreated',
  'checkIns',
  'shares',
  'communityHelp',
] as const satisfies (keyof FanPulseBreakdown)[];

/**
 * Defined outside the component so that its identity is stable: `useFocusEffect` runs its callback
 * again when that changes, and an inline function would load the profile after every render. The
 * body returns nothing, because the hook takes a return value as a cleanup function and a promise
 * is not one.
 */
function loadProfile() {
  void useProfileStore.getState().loadProfile();
}

export function FanPulseBreakdownScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { recolor } = useTheme();
  const pulse = useFanPulse();
  useFocusEffect(loadProfile);

  // One array feeds both the chart and the list, so their colours and numbers agree. A part that
  // is missing counts as 0, and so does a breakdown that has not arrived, though then the array is
  // not shown.
  const parts = PARTS.map((part) => ({
    label: t(`profile.fanPulseBreakdown.parts.${part}`),
    value: pulse.breakdown?.[part] ?? 0,
    color: PROFILE_PULSE_BREAKDOWN_COLORS[part],
  }));

  // Without a breakdown, the pending view takes the place of everything below the subtitle, so
  // zeros are not mistaken for a real score.
  return (
    <Screen
      title={t('profile.fanPulseBreakdown.title')}
      onBack={() => goBackOrHome(router)}
      readOnly
      testID="fan-pulse-screen"
    >
      <Text variant="body" color="v3TextSecondary">
        {t('profile.fanPulseBreakdown.subtitle')}
      </Text>
      {pulse.breakdown ? (
        <>
          <DonutChart
            total={pulse.total}
            segments={parts}
            centerLabel={t('profile.fanPulseBreakdown.centerLabel')}
          />
          <Card>
            <Badge icon="shield-checkmark" label={t(`profile.fanPulseBreakdown.levels.${pulse.tier}`)} />
            <XPProgressBar currentXP={pulse.currentXP} requiredXP={pulse.requiredXP} />
          </Card>
          <Card>
            {parts.map(({ label, value, color }) => (
              <View key={label} style={styles.part}>
                <View style={[styles.dot, { backgroundColor: recolor(color) }]} />
                <Text variant="body" style={styles.label}>
                  {label}
                </Text>
                <Text variant="action">{value}</Text>
              </View>
            ))}
          </Card>
          <History />
        </>
      ) : (
        <OwnProfilePending />
      )}
    </Screen>
  );
}

/**
 * Has its own loading, failed, empty and filled states, so a failed history can be retried here
 * while the chart above stays in place.
 */
function History() {
  const { t, language } = useAppTranslation();
  const userId = useSessionOwnerId();
  // The owner's id is part of the key, so two members never share one: 'u1' gives 'fan-score:u1'.
  // Without an owner there is no such key.
  const { data, status, reload } = useScopedRead(userId && `fan-score:${userId}`, () =>
    fetchOwnFanScoreHistory(userId ?? ''),
  );

  if (status === 'loading') return <LoadingState variant="spinner" />;
  if (status === 'failed') {
    return (
      <InlineError message={t('profile.fanPulseBreakdown.history.failed')} onRetry={() => void reload()} />
    );
  }
  // Comes after the loading and failed checks, since missing data and an empty list both land
  // here. Placed earlier, it could tell a member that they have no history while it is still being
  // read.
  if (!data?.length) {
    return (
      <EmptyState
        variant="card"
        icon="pulse-outline"
        title={t('profile.fanPulseBreakdown.history.emptyTitle')}
        body={t('profile.fanPulseBreakdown.history.emptyBody')}
      />
    );
  }
  // A gain gets an explicit plus sign, while a loss already carries its minus: 5 shows as '+5', 0
  // as '0' and -3 as '-3'.
  return (
    <ListGroup title={t('profile.fanPulseBreakdown.history.title')}>
      {data.map((entry) => (
        <ListRow
          key={entry.id}
          title={t(fanScoreHistoryLabelKey(entry))}
          testID="fan-pulse-entry"
          subtitle={formatShortDateTime(entry.createdAt, language)}
          value={`${entry.points > 0 ? '+' : ''}${entry.points}`}
        />
      ))}
    </ListGroup>
  );
}

const styles = StyleSheet.create({
  part: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  label: { flex: 1 },
});
