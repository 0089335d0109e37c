/*
 * Draws one category as a pressable card that acts as a radio button. It holds no state: the
 * parent says whether it is selected, reacts to the press and has to supply the surrounding radio
 * group.
 */
import { StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon, type IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useHasLargeText } from '@design/text/useFontScale';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

interface CategoryCardProps {
  icon: IconName;
  label: string;
  selected: boolean;
  onPress: () => void;
  testID: string;
}

export function CategoryCard({ icon, label, selected, onPress, testID }: CategoryCardProps) {
  const styles = useEditionStyles(sheet);
  const hasLargeText = useHasLargeText();
  // The order of the styles matters: `selected` comes last so that its border and background
  // replace those of `card`, while `wide` changes only the basis.
  return (
    <Touchable
      role="radio"
      selected={selected}
      accessibilityLabel={label}
      onPress={onPress}
      style={[styles.card, hasLargeText && styles.wide, selected && styles.selected]}
      testID={testID}
    >
      <Icon name={icon} size={28} color="v3Accent" />
      <Text variant="cardTitle">{label}</Text>
    </Touchable>
  );
}

/**
 * Two cards of 46% leave 8% for the parent's gap. Large text switches to 100%, one card per row.
 */
const sheet = StyleSheet.create({
  card: {
    flexBasis: '46%',
    flexGrow: 1,
    minHeight: 110,
    justifyContent: 'space-between',
    padding: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  wide: { flexBasis: '100%' },
  selected: { borderColor: Colors.v3Accent, backgroundColor: Colors.brandMintTint12 },
});
