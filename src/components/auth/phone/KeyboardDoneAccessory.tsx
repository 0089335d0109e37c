import { InputAccessoryView, Keyboard, Platform, StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';
import { useAppTranslation } from '@i18n/useAppTranslation';

export const KEYBOARD_DONE_ACCESSORY_ID = 'keyboard-done-accessory';

/** A "Done" button above the iPhone's number pads, which have no key to close them. */
export function KeyboardDoneAccessory() {
  const { t } = useAppTranslation();
  if (Platform.OS !== 'ios') return null;

  return (
    <InputAccessoryView nativeID={KEYBOARD_DONE_ACCESSORY_ID}>
      <View style={styles.bar}>
        <GhostButton label={t('common.done')} onPress={() => Keyboard.dismiss()} />
      </View>
    </InputAccessoryView>
  );
}

const styles = StyleSheet.create({
  bar: {
    alignItems: 'flex-end',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: AuthOnboardingColors.borderSubtle,
    backgroundColor: AuthOnboardingColors.surfacePanel,
  },
});
