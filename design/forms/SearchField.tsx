import { StyleSheet } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { IconButton } from '../buttons/IconButton';
import { MOBILE_MIN_TOUCH_TARGET } from '../tokens/spacing';
import { TextField, type TextFieldProps } from './TextField';

interface SearchFieldProps extends TextFieldProps {
  value: string;
  onChangeText: (text: string) => void;
}

export function SearchField(props: SearchFieldProps) {
  const { t } = useAppTranslation();
  const clearButton = props.value !== '' && (
    <IconButton
      icon="close-circle"
      accessibilityLabel={t('home.clearSearch')}
      variant="plain"
      color="v3TextMuted"
      size={42}
      onPress={() => props.onChangeText('')}
      testID={props.testID && `${props.testID}-clear`}
    />
  );

  return (
    <TextField
      icon="search"
      placeholder={t('common.search')}
      enterKeyHint="search"
      autoCapitalize="none"
      autoCorrect={false}
      boxStyle={styles.box}
      trailing={clearButton}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  box: { minHeight: MOBILE_MIN_TOUCH_TARGET, borderRadius: MOBILE_MIN_TOUCH_TARGET / 2 },
});
