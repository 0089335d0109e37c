import { useState } from 'react';

import { ListRow } from '../surfaces/ListRow';
import { type ChoiceProps, ChoiceSheet, isChosen } from './ChoiceSheet';
import { FieldButton, type FieldButtonProps } from './FieldButton';

type ChoiceFieldProps<Value extends string> = FieldButtonProps &
  ChoiceProps<Value> & {
    inGroup?: boolean;
  };

export function ChoiceField<Value extends string>({ inGroup, ...props }: ChoiceFieldProps<Value>) {
  const [isOpen, setOpen] = useState(false);
  const { choices, label, icon, placeholder, hint, error, disabled, testID } = props;
  const open = () => setOpen(true);
  const chosen = choices.filter(({ value }) => isChosen(props, value));
  const text = chosen.map((choice) => choice.label).join(', ');

  return (
    <>
      {inGroup ? (
        <ListRow
          icon={icon}
          title={label}
          subtitle={error ?? hint}
          value={text || placeholder}
          disabled={disabled}
          onPress={open}
          testID={testID}
        />
      ) : (
        <FieldButton {...props} text={text} onPress={open} />
      )}
      <ChoiceSheet
        {...props}
        visible={isOpen}
        title={label}
        onClose={() => setOpen(false)}
        testID={testID && `${testID}-sheet`}
      />
    </>
  );
}
