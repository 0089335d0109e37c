import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

const MESSAGE_KEYS = {
  sending: 'events.v6Chat.deliverySending',
  failed: 'events.v6Chat.deliveryFailed',
  accepted: 'events.v6Chat.deliveryAccepted',
} as const;

export function V6EventChatDeliveryStatus({ state }: { state: keyof typeof MESSAGE_KEYS | null }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  if (!state) return null;

  return (
    <View
      aria-live="polite"
      style={[styles.card, state === 'failed' && styles.failed]}
      testID={`event-room-v6-delivery-${state}`}
    >
      <Text variant="metadata" color={state === 'failed' ? 'v3Text' : 'v3TextMuted'}>
        {`${t('events.v6Chat.deliveryHeading')} · ${t(MESSAGE_KEYS[state])}`}
      </Text>
      {state === 'failed' && (
        <Text variant="metadata" color="v3TextSecondary">
          {t('events.v6Chat.retryHelper')}
        </Text>
      )}
    </View>
  );
}

const sheet = StyleSheet.create({
  card: { gap: 2 },
  failed: { padding: 10, borderRadius: 12, borderWidth: 1, borderColor: Colors.v3Accent },
});
