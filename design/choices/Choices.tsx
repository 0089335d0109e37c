import { Fragment, type ReactElement, type Ref } from 'react';
import type { View } from 'react-native';

import type { OvChipProps } from '../buttons/OvChip';
import { arrowKeyProps, tabStopProps } from './choiceKeys';

export interface ChipChoice extends Pick<
  OvChipProps,
  'label' | 'accessibilityLabel' | 'accessibilityHint' | 'icon' | 'count' | 'disabled' | 'testID'
> {
  value: string;
}

export interface DrawnChoice extends Omit<ChipChoice, 'value'> {
  role: ChoiceRole;
  selected: boolean;
  onPress: () => void;
  ref?: Ref<View>;
}

const FRAME_ROLES = { radio: 'radiogroup', tab: 'tablist', checkbox: 'group', button: 'group' } as const;

export type ChoiceRole = keyof typeof FRAME_ROLES;

export function choiceFrameProps(role: ChoiceRole, label: string | undefined) {
  return { role: FRAME_ROLES[role], 'aria-label': label, ...arrowKeyProps(true) };
}

interface ChoicesProps<Item extends ChipChoice> {
  choices: readonly Item[];
  chosen: readonly (string | undefined)[];
  role: ChoiceRole;
  onPress: (value: Item['value'], item: Item) => void;
  render: (choice: DrawnChoice) => ReactElement;
  selectedRef?: Ref<View>;
}

/** Among radio buttons or tabs, the tab key stops at one choice, and the arrow keys reach the others. */
export function Choices<Item extends ChipChoice>({
  choices,
  chosen,
  role,
  onPress,
  render,
  selectedRef,
}: ChoicesProps<Item>) {
  const reachable = choices.filter(({ disabled }) => !disabled);
  const tabStop = reachable.find(({ value }) => chosen.includes(value)) ?? reachable[0];

  return choices.map((item) => {
    const { value, label, accessibilityLabel, accessibilityHint, icon, count, disabled, testID } = item;
    const selected = chosen.includes(value);
    const choice: DrawnChoice = {
      label,
      accessibilityLabel,
      accessibilityHint,
      icon,
      count,
      disabled,
      testID,
      role,
      selected,
      onPress: () => onPress(value, item),
      ref: selected ? selectedRef : undefined,
      ...tabStopProps(role, item === tabStop),
    };
    return <Fragment key={value}>{render(choice)}</Fragment>;
  });
}
