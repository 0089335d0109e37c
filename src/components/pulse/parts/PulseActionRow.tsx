/*
 * Renders the actions under an event: a row of social buttons, then a share button and a view
 * button. It keeps no state; callers pass the handlers, and the social row decides which of its
 * buttons appear.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type PulseSocialActions, PulseSocialRow } from './PulseSocialRow';

interface PulseActionRowProps extends PulseSocialActions {
  onShare: () => void;
  onViewEvent: () => void;
}

/**
 * Everything except the two call handlers goes on to PulseSocialRow. If none of its handlers is
 * set, that row renders nothing and only the two buttons remain.
 */
export function PulseActionRow({ onShare, onViewEvent, ...social }: PulseActionRowProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);

  return (
    <View style={styles.rows} testID="pulse-action-row">
      <PulseSocialRow {...social} subject="event" />
      <View style={styles.calls}>
        <Touchable onPress={onShare} style={[styles.button, styles.share]} testID="pulse-share-button">
          <Text variant="button" numberOfLines={1}>
            {t('common.share')}
          </Text>
        </Touchable>
        <Touchable
          onPress={onViewEvent}
          style={[styles.button, styles.view]}
          testID="pulse-view-event-button"
        >
          <Text variant="button" color="v3OnAccent" numberOfLines={1}>
            {t('common.viewEvent')}
          </Text>
        </Touchable>
      </View>
    </View>
  );
}

/**
 * Spare width is shared in the ratio 1 to 1.15: of 43 spare points, share gets 20 and view gets
 * 23. If both don't fit, they wrap onto two lines.
 */
const sheet = StyleSheet.create({
  rows: { gap: 4 },
  calls: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 12,
  },
  share: {
    flexGrow: 1,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Control,
  },
  view: { flexGrow: 1.15, flexShrink: 1, backgroundColor: Colors.v3Accent },
});
