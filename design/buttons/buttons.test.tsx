import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { OvActionButton } from './OvActionButton';
import { PrimaryButton } from './PrimaryButton';

describe.each([
  ['PrimaryButton', PrimaryButton],
  ['OvActionButton', OvActionButton],
])('%s', (_name, Button) => {
  it.each([
    [{}, 1, 1],
    [{ busy: true }, 0, 1],
    [{ disabled: true }, 0, 0.5],
    [{ disabled: true, busy: true }, 0, 1],
  ])('with %j takes %d presses at opacity %d', (state, presses, opacity) => {
    const onPress = jest.fn();
    render(<Button label="Join" onPress={onPress} {...state} />);
    const button = screen.getByRole('button', { name: 'Join' });
    fireEvent.press(button);

    expect(onPress).toHaveBeenCalledTimes(presses);
    expect(StyleSheet.flatten(button.props.style).opacity ?? 1).toBe(opacity);
  });
});
