/*
 * Draws one pressable tile with an icon, a label and a caption, for use in a wrapping row. The
 * visible texts are cut after two lines, but the label and caption are also passed on whole as
 * accessibility label and hint.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon, type IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useHasLargeText } from '@design/text/useFontScale';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

interface ShareActionProps {
  label: string;
  caption: string;
  icon: IconName;
  onPress: () => void;
  testID?: string;
}

export function ShareAction({ label, caption, icon, onPress, testID }: ShareActionProps) {
  const styles = useEditionStyles(sheet);
  // With large text, `wide` overrides the tile's basis, so each tile takes a full row.
  const hasLargeText = useHasLargeText();

  return (
    <Touchable
      accessibilityLabel={label}
      accessibilityHint={caption}
      onPress={onPress}
      style={[styles.tile, hasLargeText && styles.wide]}
      testID={testID}
    >
      <View style={styles.icon}>
        <Icon name={icon} size={22} color="v3Accent" />
      </View>
      <Text variant="cardTitle" numberOfLines={2}>
        {label}
      </Text>
      <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
        {caption}
      </Text>
    </Touchable>
  );
}

/**
 * A 45% basis puts two tiles in a row. In a row 360 wide with a gap of 12, two need 162 + 12 + 162
 * = 336 and grow to 174 each; a third doesn't fit.
 */
const sheet = StyleSheet.create({
  tile: {
    flexGrow: 1,
    flexBasis: '45%',
    gap: 4,
    minHeight: 132,
    padding: 14,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  wide: { flexBasis: '100%' },
  icon: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    marginBottom: 6,
    borderRadius: 20,
    backgroundColor: Colors.primaryAccentTint08,
  },
});
