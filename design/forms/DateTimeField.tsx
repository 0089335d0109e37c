import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { type DateTimeChoice, findForeignPlace, formatChoice, toInstant } from './dateTimeChoice';
import { DateTimeSheet } from './DateTimeSheet';
import { FieldButton, type FieldButtonProps } from './FieldButton';

type DateTimeFieldProps = FieldButtonProps &
  DateTimeChoice & {
    /** The sheet's title, if the label is too long for a title. */
    sheetTitle?: string;
  };

export function DateTimeField(props: DateTimeFieldProps) {
  const { t, language } = useAppTranslation();
  const [isOpen, setOpen] = useState(false);
  const { label, sheetTitle = label, testID } = props;
  const place = findForeignPlace(props);

  const close = () => setOpen(false);
  const sheet = {
    visible: isOpen,
    title: sheetTitle,
    onCancel: close,
    testID: testID && `${testID}-sheet`,
  };
  function closingAfter<Value>(change: (value: Value) => void) {
    return (value: Value) => {
      change(value);
      close();
    };
  }

  return (
    <>
      <FieldButton
        icon={props.mode === 'time' ? 'time-outline' : 'calendar-outline'}
        {...props}
        hint={props.hint ?? (place ? t('forms.dateTime.zone', { place }) : undefined)}
        text={formatChoice(props, toInstant(props.value), language)}
        onPress={() => setOpen(true)}
      />
      {props.mode === 'datetime' ? (
        <DateTimeSheet {...props} {...sheet} onChange={closingAfter(props.onChange)} />
      ) : (
        <DateTimeSheet {...props} {...sheet} onChange={closingAfter(props.onChange)} />
      )}
    </>
  );
}
