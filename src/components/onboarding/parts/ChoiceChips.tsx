/*
 * Draws a titled, wrapping group of chips from a generic list of options. The caller owns the
 * selection: describe runs for each option on every render to give its key, label and selected
 * state, and a press hands that same option back through onPress. Nothing is stored here, so a
 * chip changes only when the caller renders again with new data.
 */
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Text } from '@design/text/Text';

interface ChoiceChipsProps<Option> {
  title?: string;
  options: readonly Option[];
  describe: (option: Option) => { key: string; label: string; selected: boolean };
  onPress: (option: Option) => void;
  /** A radio when only one can be chosen. */
  role?: 'checkbox' | 'radio';
}

/** A titled wrap of chips. Without options it draws nothing. */
export function ChoiceChips<Option>({
  title,
  options,
  describe,
  onPress,
  role = 'checkbox',
}: ChoiceChipsProps<Option>) {
  if (options.length === 0) return null;

  return (
    <View style={styles.section}>
      {title ? (
        <Text role="heading" variant="cardTitle">
          {title}
        </Text>
      ) : null}
      <View role={role === 'radio' ? 'radiogroup' : 'group'} aria-label={title} style={styles.chips}>
        {options.map((option) => {
          // The key is taken out of the spread because React wants it passed to the element
          // directly.
          const { key, ...chip } = describe(option);
          return <OvChip key={key} {...chip} role={role} onPress={() => onPress(option)} />;
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
