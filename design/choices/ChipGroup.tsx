import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { OvChip } from '../buttons/OvChip';
import { Text } from '../text/Text';
import { type ChipChoice, choiceFrameProps, type ChoiceRole, Choices } from './Choices';

type Selection<Item extends ChipChoice> =
  | {
      value: Item['value'] | undefined;
      onChange: (value: Item['value'], item: Item) => void;
      values?: undefined;
    }
  | {
      values: readonly Item['value'][];
      onToggle: (value: Item['value'], item: Item) => void;
    };

type ChipGroupProps<Item extends ChipChoice> = Selection<Item> & {
  choices: readonly Item[];
  title?: string;
  /** The group's name for screen readers, if its heading is drawn elsewhere. */
  label?: string;
  role?: ChoiceRole;
  compact?: boolean;
  style?: StyleProp<ViewStyle>;
  chipStyle?: StyleProp<ViewStyle>;
  testID?: string;
};

export function ChipGroup<const Item extends ChipChoice>({
  choices,
  title,
  label = title,
  compact,
  style,
  chipStyle,
  testID,
  ...selection
}: ChipGroupProps<Item>) {
  const isMultiple = selection.values !== undefined;
  const { role = isMultiple ? 'checkbox' : 'radio' } = selection;
  if (choices.length === 0) return null;

  const chips = (
    <View {...choiceFrameProps(role, label)} style={[styles.chips, style]} testID={testID}>
      <Choices
        choices={choices}
        chosen={isMultiple ? selection.values : [selection.value]}
        role={role}
        onPress={isMultiple ? selection.onToggle : selection.onChange}
        render={(choice) => <OvChip {...choice} compact={compact} style={chipStyle} />}
      />
    </View>
  );
  if (!title) return chips;

  return (
    <View style={styles.section}>
      <Text role="heading" variant="cardTitle">
        {title}
      </Text>
      {chips}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
