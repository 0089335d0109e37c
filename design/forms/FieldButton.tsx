import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { Touchable } from '../buttons/Touchable';
import { Icon, type IconName } from '../media/Icon';
import { Text } from '../text/Text';
import { FieldFrame, type FieldFrameProps } from './FieldFrame';

export interface FieldButtonProps extends FieldFrameProps {
  label: string;
  icon?: IconName;
  placeholder?: string;
  disabled?: boolean;
  /** Replaces the arrow inside the button. */
  trailing?: ReactNode;
  testID?: string;
}

interface Props extends FieldButtonProps {
  text: string;
  onPress: () => void;
}

export function FieldButton({
  text,
  icon,
  placeholder = '',
  disabled,
  onPress,
  trailing,
  testID,
  ...frame
}: Props) {
  const { t } = useAppTranslation();
  const shown = text || placeholder;

  return (
    <FieldFrame {...frame} locked={disabled}>
      <Touchable
        accessibilityLabel={shown ? t('common.labelled', { label: frame.label, value: shown }) : frame.label}
        accessibilityHint={frame.error || frame.hint}
        pressedOpacity={0.7}
        disabled={disabled}
        onPress={onPress}
        style={styles.button}
        testID={testID}
      >
        {icon && <Icon name={icon} color="v3TextMuted" />}
        <Text variant="formInput" color={text ? 'v3Text' : 'v3TextMuted'} style={styles.text}>
          {shown}
        </Text>
        {trailing ?? <Icon name="chevron-down" size={18} color="v3TextMuted" />}
      </Touchable>
    </FieldFrame>
  );
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 50,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: 14,
  },
  text: { flex: 1 },
});
