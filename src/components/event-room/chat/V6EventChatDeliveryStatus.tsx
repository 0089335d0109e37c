import { StyleSheet } from 'react-native';

import { LiveRegion } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

const MESSAGE_KEYS = {
  sending: 'events.v6Chat.deliverySending',
  failed: 'events.v6Chat.deliveryFailed',
  accepted: 'events.v6Chat.deliveryAccepted',
} as const;

type V6EventChatDeliveryStatusProps = {
  state: keyof typeof MESSAGE_KEYS | null;
  /** Whether the failed message may have reached the room. */
  isUnanswered?: boolean;
};

export function V6EventChatDeliveryStatus({ state, isUnanswered }: V6EventChatDeliveryStatusProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  if (!state) return null;
  const message = t(isUnanswered ? 'errors.unansweredTitle' : MESSAGE_KEYS[state]);
  const status = `${t('events.v6Chat.deliveryHeading')} · ${message}`;
  const help = state === 'failed' && t(isUnanswered ? 'errors.unanswered' : 'events.v6Chat.retryHelper');

  return (
    <LiveRegion
      says={[status, help]}
      style={[styles.card, state === 'failed' && styles.failed]}
      testID={`event-room-v6-delivery-${state}`}
    >
      <Text variant="metadata" color={state === 'failed' ? 'v3Text' : 'v3TextMuted'}>
        {status}
      </Text>
      {help && (
        <Text variant="metadata" color="v3TextSecondary">
          {help}
        </Text>
      )}
    </LiveRegion>
  );
}

const sheet = StyleSheet.create({
  card: { gap: 2 },
  failed: { padding: 10, borderRadius: 12, borderWidth: 1, borderColor: Colors.v3Accent },
});
