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
  ])('with the props %j, handles %d presses and has an opacity of %d', (state, presses, opacity) => {
    const onPress = jest.fn();
    render(<Button label="Join" onPress={onPress} {...state} />);
    const button = screen.getByRole('button', { name: 'Join' });
    fireEvent.press(button);

    expect(onPress).toHaveBeenCalledTimes(presses);
    expect(StyleSheet.flatten(button.props.style).opacity ?? 1).toBe(opacity);
  });
});

it('ignores the second half of a double tap if it lands on another control', () => {
  const onPress = jest.fn();
  const draw = (label: string) => <OvActionButton label={label} onPress={() => onPress(label)} />;
  const tap = (timestamp: number, pageY = 0) =>
    fireEvent.press(screen.getByRole('button'), { nativeEvent: { pageX: 0, pageY, timestamp } });
  render(draw('Add'));
  tap(1000);
  tap(1150);
  screen.rerender(draw('Save'));
  tap(1300);
  tap(1300, 60);
  screen.rerender(draw('Publish'));
  tap(1450, 60);
  tap(2000, 60);

  expect(onPress.mock.calls.flat()).toEqual(['Add', 'Add', 'Save', 'Publish']);
});
