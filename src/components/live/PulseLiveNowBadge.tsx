import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PulseLiveSession } from '@/domain/live/liveSession';

function findTarget({ placeId, eventId, matchId, teamId, countryCode }: PulseLiveSession) {
  if (placeId) return 'venue';
  if (eventId) return 'event';
  if (matchId) return 'match';
  return teamId || countryCode ? 'supporters' : 'anywhere';
}

export function describeLiveNow(session: PulseLiveSession, t: Translate): string {
  return t(`pulse.liveBadge.${findTarget(session)}`);
}

export function PulseLiveNowBadge({
  session,
  testID = 'pulse-live-now-badge',
}: {
  session: PulseLiveSession;
  testID?: string;
}) {
  const { t } = useAppTranslation();
  const line = describeLiveNow(session, t);
  return (
    <View accessible accessibilityLabel={line} testID={testID} style={styles.row}>
      <Badge tone="live" label="LIVE" />
      <Text variant="supporting" numberOfLines={2} style={styles.line}>
        {line}
        {session.clipCount > 0 && ` · ${t('pulse.liveBadge.clips', { count: session.clipCount })}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { flex: 1 },
});
