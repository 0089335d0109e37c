import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { OvChip } from '../buttons/OvChip';
import { Text } from '../text/Text';
import { type Choice, choiceFrameProps, type ChoiceRole, Choices } from './Choices';

type Selection<Option extends Choice> =
  | {
      value: Option['value'] | undefined;
      onChange: (value: Option['value'], option: Option) => void;
      values?: undefined;
    }
  | {
      values: readonly Option['value'][];
      onToggle: (value: Option['value'], option: Option) => void;
    };

type ChipGroupProps<Option extends Choice> = Selection<Option> & {
  options: readonly Option[];
  /** A heading over the chips. */
  title?: string;
  /** Names the group to a screen reader where its heading is drawn elsewhere. */
  label?: string;
  /** A radio when one is chosen, and a checkbox when several can be. */
  role?: ChoiceRole;
  compact?: boolean;
  style?: StyleProp<ViewStyle>;
  chipStyle?: StyleProp<ViewStyle>;
  testID?: string;
};

/** Chips that wrap, of which one is chosen (`value`) or several (`values`). Without options it draws nothing. */
export function ChipGroup<const Option extends Choice>({
  options,
  title,
  label = title,
  compact,
  style,
  chipStyle,
  testID,
  ...selection
}: ChipGroupProps<Option>) {
  const isMultiple = selection.values !== undefined;
  const { role = isMultiple ? 'checkbox' : 'radio' } = selection;
  if (options.length === 0) return null;

  const chips = (
    <View {...choiceFrameProps(role, label)} style={[styles.chips, style]} testID={testID}>
      <Choices
        options={options}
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
