/*
 * Draws a pill-shaped button that acts as one radio choice. It does not know the other choices, so
 * the parent must make sure that only one of them is selected.
 */
import { StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { AuthOnboardingColors, AuthOnboardingLayout } from '@design/tokens/authOnboarding';

interface SelectionButtonProps {
  label: string;
  selected?: boolean;
  onPress: () => void;
  testID?: string;
}

/**
 * Only onPress and testID are left in the rest props. They are spread before the fixed ones, so
 * the role, the selected state and the accessibility label are set here.
 */
export function SelectionButton({ label, selected = false, ...props }: SelectionButtonProps) {
  return (
    <Touchable
      {...props}
      role="radio"
      selected={selected}
      accessibilityLabel={label}
      style={[styles.pill, selected && styles.selected]}
    >
      <Text
        variant="action"
        color={selected ? 'v3OnAccent' : 'v3Text'}
        maxFontSizeMultiplier={2}
        style={styles.label}
      >
        {label}
      </Text>
      {selected && <Icon name="checkmark" color="v3OnAccent" />}
    </Touchable>
  );
}

/**
 * The pill has a minimum height instead of a fixed one, so it can grow when the label is scaled up
 * to twice its size. The label takes the free width, which puts the checkmark at the far end.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: AuthOnboardingLayout.controlMinHeight,
    paddingHorizontal: 20,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: AuthOnboardingColors.panelBorder,
    backgroundColor: AuthOnboardingColors.surfaceControl,
  },
  selected: {
    borderColor: AuthOnboardingColors.brandPrimary,
    backgroundColor: AuthOnboardingColors.brandPrimary,
  },
  label: { flex: 1 },
});
