/*
 * Renders a button with a location icon, a one-line label and a chevron, which calls the handler
 * it is given.
 */
import { StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

/**
 * The spoken label wraps the visible one in a translated sentence, so that the action is clear
 * without the icons.
 */
export function PulsePostContextRow({ label, onPress }: { label: string; onPress: () => void }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  return (
    <Touchable
      accessibilityLabel={t('pulse.post.openContextA11y', { label })}
      onPress={onPress}
      style={styles.context}
    >
      <Icon name="location-outline" size={16} color="v3Accent" />
      <Text variant="label" numberOfLines={1} style={styles.fill}>
        {label}
      </Text>
      <Icon name="chevron-forward" size={16} color="v3TextMuted" />
    </Touchable>
  );
}

/**
 * The label takes the free width, so the chevron stays at the end and a long label is cut off.
 */
const sheet = StyleSheet.create({
  fill: { flex: 1 },
  context: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: Colors.v3Control,
  },
});
