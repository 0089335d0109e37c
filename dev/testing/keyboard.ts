import { act, fireEvent, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, Platform } from 'react-native';

type Field = ReturnType<typeof screen.getByTestId>;

/** The correction that the keyboard offers for the last word. */
let offered: { field: Field; text: string } | null = null;

export async function openKeyboard({ width, top, height }: { width: number; top: number; height: number }) {
  const endCoordinates = { screenX: 0, screenY: top, width, height };
  const event = { duration: 0, easing: 'keyboard', endCoordinates };
  await act(async () => {
    if (Platform.OS === 'ios') DeviceEventEmitter.emit('keyboardWillShow', event);
    DeviceEventEmitter.emit('keyboardDidShow', event);
  });
}

export const closeKeyboard = () =>
  act(async () => {
    if (Platform.OS === 'ios') DeviceEventEmitter.emit('keyboardWillHide');
    DeviceEventEmitter.emit('keyboardDidHide');
  });

/** On an iPhone, the last word gets a typo, and the keyboard offers to correct it. */
export function type(field: Field, text: string) {
  const { autoCorrect = true, secureTextEntry = false } = field.props;
  const hasTypo = Platform.OS === 'ios' && autoCorrect && !secureTextEntry;
  offered = hasTypo ? { field, text } : null;
  fireEvent.changeText(field, hasTypo ? text.slice(0, -1) : text);
}

/** An iPhone accepts the offered correction when a button is pressed, but the field reports this only after the press. */
export function reportCorrection() {
  const accepted = offered;
  offered = null;
  const isMounted = accepted && screen.root.findAll((element) => element === accepted.field).length > 0;
  if (isMounted) fireEvent.changeText(accepted.field, accepted.text);
}

/** Fills in several fields from a contact, as phones offer to do. All changes arrive before React renders again. */
export function fillIn(texts: Record<string, string>) {
  act(() => {
    for (const [label, text] of Object.entries(texts))
      fireEvent.changeText(screen.getByLabelText(label), text);
  });
}
