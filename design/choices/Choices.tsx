import { Fragment, type ReactElement, type Ref } from 'react';
import type { View } from 'react-native';

import type { OvChipProps } from '../buttons/OvChip';
import { arrowKeyProps, tabStopProps } from './choiceKeys';

export interface Choice extends Pick<
  OvChipProps,
  'label' | 'accessibilityLabel' | 'accessibilityHint' | 'icon' | 'count' | 'disabled' | 'testID'
> {
  value: string;
}

/** What the control that draws a choice receives. */
export interface ChoiceProps extends Omit<Choice, 'value'> {
  role: ChoiceRole;
  selected: boolean;
  onPress: () => void;
  ref?: Ref<View>;
}

const FRAME_ROLES = { radio: 'radiogroup', tab: 'tablist', checkbox: 'group', button: 'group' } as const;

export type ChoiceRole = keyof typeof FRAME_ROLES;

/** For the view around the choices. */
export function choiceFrameProps(role: ChoiceRole, label: string | undefined) {
  return { role: FRAME_ROLES[role], 'aria-label': label, ...arrowKeyProps() };
}

interface ChoicesProps<Option extends Choice> {
  options: readonly Option[];
  chosen: readonly (string | undefined)[];
  role: ChoiceRole;
  onPress: (value: Option['value'], option: Option) => void;
  render: (choice: ChoiceProps) => ReactElement;
  selectedRef?: Ref<View>;
}

/** The choices of a row or a group. The tab key stops once at those of which one is chosen. */
export function Choices<Option extends Choice>({
  options,
  chosen,
  role,
  onPress,
  render,
  selectedRef,
}: ChoicesProps<Option>) {
  const reachable = options.filter(({ disabled }) => !disabled);
  const tabStop = reachable.find(({ value }) => chosen.includes(value)) ?? reachable[0];

  return options.map((option) => {
    const { value, label, accessibilityLabel, accessibilityHint, icon, count, disabled, testID } = option;
    const selected = chosen.includes(value);
    const choice: ChoiceProps = {
      label,
      accessibilityLabel,
      accessibilityHint,
      icon,
      count,
      disabled,
      testID,
      role,
      selected,
      onPress: () => onPress(value, option),
      ref: selected ? selectedRef : undefined,
      ...tabStopProps(role, option === tabStop),
    };
    return <Fragment key={value}>{render(choice)}</Fragment>;
  });
}
