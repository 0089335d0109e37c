/*
 * Shows a short line saying why an event is trending elsewhere. The signal is looked up by event
 * ID, turned into a reason and then translated. Nothing is drawn unless all of these steps give a
 * result.
 */
import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';
import { formatEventSocialSignalReason } from '@/domain/event-detail/socialSignalReason';
import { useEventSocialSignal } from '@/hooks/event-detail/eventFacts';

export function EventExternalSocialSignal({ eventId }: { eventId: string }) {
  const { t, language } = useAppTranslation();
  const { signal, isVisible } = useEventSocialSignal(eventId);
  // Stops at the first thing missing: no signal, a signal that isn't visible, or one without a
  // reason.
  const reason = signal && isVisible && formatEventSocialSignalReason(signal);
  if (!reason) return null;

  // `accessible` makes the badge and the reason one element for screen readers. The language is
  // passed for upper case because the rules differ: in Turkish, 'i' becomes 'İ' and not 'I'.
  return (
    <View accessible style={styles.row} testID="event-social-signal">
      <Badge icon="trending-up" label={t('events.externalSignal.trending').toLocaleUpperCase(language)} />
      <Text variant="supporting" color="v3TextSecondary" style={styles.reason}>
        {translateKnownCopy(reason, t)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  reason: { flex: 1 },
});
