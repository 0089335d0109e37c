import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Alert } from 'react-native';

import { Text } from '@design/text/Text';

import { useLeaveGuard } from './useLeaveGuard';

function Form() {
  return <Text onPress={useLeaveGuard(true)}>Save</Text>;
}

it('asks before changes are lost, and not once they are saved', async () => {
  const ask = jest.spyOn(Alert, 'alert').mockReturnValue();
  const answer = (index: number) => act(() => ask.mock.lastCall?.[2]?.[index]?.onPress?.());
  const goBack = () =>
    act(async () => {
      router.back();
      await jest.advanceTimersByTimeAsync(0);
    });
  const { getPathname } = renderRouter({
    _layout: () => <Stack />,
    index: () => <Text>Home</Text>,
    scenes: Form,
  });

  act(() => router.push('/scenes'));
  await goBack();
  answer(0);
  expect(getPathname()).toBe('/scenes');
  await goBack();
  answer(1);
  expect(getPathname()).toBe('/');
  expect(ask).toHaveBeenCalledTimes(2);

  act(() => router.push('/scenes'));
  await goBack();
  fireEvent.press(screen.getByText('Save'));
  answer(1);
  expect(getPathname()).toBe('/scenes');
  await goBack();
  expect(getPathname()).toBe('/');
  expect(ask).toHaveBeenCalledTimes(3);
});

it('lets a saved form in a stack of its own return to the screen that it came from', async () => {
  const { getPathname } = renderRouter({
    _layout: () => <Stack />,
    index: () => <Text>Home</Text>,
    scenes: () => <Text>Scenes</Text>,
    'create/_layout': () => <Stack />,
    'create/manage': Form,
  });
  act(() => router.push('/scenes'));
  act(() => router.push('/create/manage'));
  fireEvent.press(screen.getByText('Save'));
  await act(async () => {
    router.dismissTo('/scenes');
    await jest.advanceTimersByTimeAsync(0);
  });
  expect(getPathname()).toBe('/scenes');
});

it('asks once for all forms of a screen', async () => {
  const ask = jest.spyOn(Alert, 'alert').mockReturnValue();
  const { getPathname } = renderRouter({
    _layout: () => <Stack />,
    index: () => <Text>Home</Text>,
    scenes: () => (
      <>
        <Form />
        <Form />
      </>
    ),
  });
  const goBack = () => act(async () => router.back());
  act(() => router.push('/scenes'));
  ask.mockClear();
  await goBack();
  expect(ask).toHaveBeenCalledTimes(1);
  act(() => ask.mock.lastCall?.[2]?.[1]?.onPress?.());
  expect(getPathname()).toBe('/');
});
