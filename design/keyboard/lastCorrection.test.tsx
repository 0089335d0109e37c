import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';

import { closeKeyboard, openKeyboard, reportCorrection, type } from '@dev/testing/keyboard';

import { OvActionButton } from '../buttons/OvActionButton';
import { GrowingTextInput } from '../forms/GrowingTextInput';

const sent: string[] = [];

function Composer() {
  const [text, setText] = useState('');
  function send() {
    sent.push(text);
    setText('');
  }
  return (
    <>
      <GrowingTextInput placeholder="Message" value={text} onChangeText={setText} onSubmitEditing={send} />
      <OvActionButton label="Send" onPress={send} />
    </>
  );
}

test.each([
  ['a button', () => fireEvent.press(screen.getByRole('button'))],
  ['Return', () => fireEvent(screen.getByLabelText('Message'), 'submitEditing')],
])(
  'sending with %s sends the word that an iPhone corrects at that moment, and empties the field',
  async (_way, send) => {
    render(<Composer />);
    const field = screen.getByLabelText('Message');
    await openKeyboard({ width: 390, top: 500, height: 344 });
    type(field, 'See you tomorrow');
    send();
    reportCorrection();
    await waitFor(() => expect(sent.splice(0)).toEqual(['See you tomorrow']));
    expect(field).toHaveDisplayValue('');
    await closeKeyboard();
  },
);
