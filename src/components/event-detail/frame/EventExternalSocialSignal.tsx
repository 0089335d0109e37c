import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatEventSocialSignalReason } from '@/domain/event-detail/socialSignalReason';
import { useEventSocialSignal } from '@/hooks/event-detail/eventFacts';

export function EventExternalSocialSignal({ eventId }: { eventId: string }) {
  const { t, language } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { signal, isVisible } = useEventSocialSignal(eventId);
  const reason = signal && isVisible && formatEventSocialSignalReason(signal);
  if (!reason) return null;

  return (
    <View accessible style={styles.row} testID="event-social-signal">
      <Badge
        tone="solid"
        icon="trending-up"
        label={t('events.externalSignal.trending').toLocaleUpperCase(language)}
      />
      <Text variant="supporting" color="v3PhotoText" numberOfLines={1} style={styles.reason}>
        {reason}
      </Text>
    </View>
  );
}

const sheet = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 8,
    maxWidth: '100%',
    paddingRight: 10,
    borderRadius: Spacing.pillRadius,
    backgroundColor: Colors.overlayStrong,
  },
  reason: { flexShrink: 1 },
});
