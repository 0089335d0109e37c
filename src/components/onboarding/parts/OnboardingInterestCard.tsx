/*
 * Draws one interest as a card that works as a checkbox, with an emoji, a label and a checkmark
 * when selected. The card holds no selection of its own: the parent passes selected in and changes
 * it in answer to onPress. Selection shows in the border, the background, the label colour and the
 * checkmark, so it does not rest on colour alone.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';
import { withAlpha } from '@design/tokens/colorValue';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeInterestLabel, ONBOARDING_INTEREST_ICONS } from '@/domain/onboarding/interestCatalog';
import type { OnboardingInterest } from '@/domain/onboarding/onboardingState';
import { DEFAULT_CATALOG_ICON } from '@/domain/onboarding/otherEntry';

interface OnboardingInterestCardProps {
  interest: OnboardingInterest;
  selected: boolean;
  onPress: () => void;
}

export function OnboardingInterestCard({ interest, selected, onPress }: OnboardingInterestCardProps) {
  const { t } = useAppTranslation();
  // One label serves both the visible text and the accessibility label. The visible text is cut
  // after two lines, but a screen reader still gets all of it.
  const label = localizeInterestLabel(interest, t);

  // The emoji is looked up by interest id, and an id without an entry gets the default icon. It
  // does not scale with the system font size, because the circle around it stays 40 by 40. The
  // label may grow, but only up to 1.5 times.
  return (
    <Touchable
      role="checkbox"
      selected={selected}
      accessibilityLabel={label}
      onPress={onPress}
      style={[styles.card, selected && styles.selectedCard]}
    >
      <View style={styles.top}>
        <View style={[styles.orb, selected && styles.selectedOrb]}>
          <Text allowFontScaling={false} style={styles.emoji}>
            {ONBOARDING_INTEREST_ICONS[interest.id] ?? DEFAULT_CATALOG_ICON}
          </Text>
        </View>
        {selected && <Icon name="checkmark-circle" size={22} color="v3Accent" />}
      </View>
      <Text
        variant="button"
        color={selected ? 'v3Text' : 'v3TextSecondary'}
        numberOfLines={2}
        maxFontSizeMultiplier={1.5}
      >
        {label}
      </Text>
    </Touchable>
  );
}

const { brandPrimary, panelBorder, surfaceControl, surfacePanel } = AuthOnboardingColors;

/**
 * Both states have a border of width 1, so selecting a card changes colours and does not move its
 * content. The 22-point checkmark is lower than the 40-point orb beside it, so it adds no height
 * either.
 */
const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    justifyContent: 'space-between',
    gap: 10,
    minHeight: 108,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: panelBorder,
    backgroundColor: surfacePanel,
  },
  selectedCard: { borderColor: brandPrimary, backgroundColor: withAlpha(brandPrimary, 0.12) },
  top: { flexDirection: 'row', justifyContent: 'space-between' },
  orb: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: panelBorder,
    backgroundColor: surfaceControl,
  },
  selectedOrb: { borderColor: brandPrimary },
  emoji: { fontSize: 20, lineHeight: 26 },
});
