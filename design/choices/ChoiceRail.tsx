import type { ComponentProps, ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '../buttons/OvChip';
import { Rail } from '../layout/Rail';
import { useEditionStyles } from '../theme/theme';
import { Colors } from '../tokens/colors';
import { SegmentChoice, TabChoice } from './choiceLooks';
import { type Choice, choiceFrameProps, type ChoiceProps, type ChoiceRole, Choices } from './Choices';
import { useSelectedInView } from './useSelectedInView';

interface ChoiceRailProps<Option extends Choice> extends Omit<ComponentProps<typeof Rail>, 'role' | 'ref'> {
  options: readonly Option[];
  value: Option['value'] | undefined;
  onChange: (value: Option['value'], option: Option) => void;
  /** Names the row to a screen reader. */
  label?: string;
  look?: 'chips' | 'tabs' | 'segments';
  /** A radio for chips, otherwise a tab. */
  role?: ChoiceRole;
  /** The choices share the row's width and never scroll, as segments always do. */
  fits?: boolean;
  /** Draws chips of another look. */
  renderChip?: (chip: ChoiceProps) => ReactElement;
}

/** A sideways row of choices of which one is chosen, and kept in sight. */
export function ChoiceRail<const Option extends Choice>({
  options,
  value,
  onChange,
  label,
  look = 'chips',
  role = look === 'chips' ? 'radio' : 'tab',
  fits = look === 'segments',
  renderChip = (chip) => <OvChip {...chip} compact />,
  style,
  contentContainerStyle,
  testID,
  ...props
}: ChoiceRailProps<Option>) {
  const styles = useEditionStyles(sheet);
  const { scroller, selectedRef } = useSelectedInView(value);
  const draw = {
    chips: renderChip,
    tabs: (tab: ChoiceProps) => <TabChoice {...tab} style={fits && styles.equalShare} />,
    segments: (segment: ChoiceProps) => <SegmentChoice {...segment} />,
  };
  const frame = { ...choiceFrameProps(role, label), testID };
  const choices = (
    <Choices
      options={options}
      chosen={[value]}
      role={role}
      onPress={onChange}
      render={draw[look]}
      selectedRef={selectedRef}
    />
  );

  if (fits)
    return (
      <View {...frame} style={[styles.row, look === 'segments' && styles.track, style]}>
        {choices}
      </View>
    );
  return (
    <Rail
      gap={look === 'tabs' ? 0 : undefined}
      {...props}
      {...scroller}
      {...frame}
      style={style}
      contentContainerStyle={[look === 'tabs' && styles.tabs, contentContainerStyle]}
    >
      {choices}
    </Rail>
  );
}

const sheet = StyleSheet.create({
  row: { flexDirection: 'row' },
  equalShare: { flexBasis: 0 },
  tabs: { flexGrow: 1, paddingHorizontal: 8 },
  track: {
    padding: 3,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
});
