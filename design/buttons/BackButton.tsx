import { StyleSheet } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { SafeSymbolView } from '../media/SafeSymbolView';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET } from '../tokens/spacing';
import { Touchable, type TouchableProps } from './Touchable';

export function BackButton({ style, ...props }: Omit<TouchableProps, 'children'>) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);

  return (
    <Touchable accessibilityLabel={t('common.back')} hitSlop={4} {...props} style={[styles.button, style]}>
      <SafeSymbolView name="chevron.left" size={20} tintColor={Colors.v3Text} fallback="‹" />
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    width: MOBILE_MIN_TOUCH_TARGET,
    height: MOBILE_MIN_TOUCH_TARGET,
    borderRadius: MOBILE_MIN_TOUCH_TARGET / 2,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Control,
  },
});
