import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../text/Text';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { Touchable } from './Touchable';

interface SegmentedControlProps<Value extends string> {
  options: readonly { value: Value; label: string; testID?: string }[];
  value: Value;
  onChange: (value: Value) => void;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Two to four tabs that switch what a screen shows. A longer label takes more of the row, so no word breaks. */
export function SegmentedControl<Value extends string>({
  options,
  value,
  onChange,
  style,
  ...props
}: SegmentedControlProps<Value>) {
  const styles = useEditionStyles(sheet);

  return (
    <View {...props} role="tablist" style={[styles.track, style]}>
      {options.map((option) => {
        const selected = option.value === value;
        return (
          <Touchable
            key={option.value}
            role="tab"
            selected={selected}
            hitSlop={{ top: 4, bottom: 4 }}
            onPress={() => onChange(option.value)}
            style={[styles.segment, selected && styles.selected]}
            testID={option.testID}
          >
            <Text
              variant="chip"
              color={selected ? 'v3OnAccent' : 'v3TextSecondary'}
              maxFontSizeMultiplier={1.5}
              style={styles.label}
            >
              {option.label}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const sheet = StyleSheet.create({
  track: {
    flexDirection: 'row',
    padding: 3,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  segment: {
    flexGrow: 1,
    flexShrink: 1,
    justifyContent: 'center',
    minHeight: 40,
    padding: 6,
    borderRadius: 20,
  },
  selected: { backgroundColor: Colors.v3Accent },
  label: { textAlign: 'center' },
});
