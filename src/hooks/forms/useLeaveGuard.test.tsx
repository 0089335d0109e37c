import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { useState } from 'react';

import { Text } from '@design/text/Text';

import { answerAlert, useAlertQueue } from '@/platform/feedback/alertQueue';

import { useLeaveGuard } from './useLeaveGuard';

function Form() {
  const [hasChanges, setHasChanges] = useState(true);
  return (
    <>
      <Text onPress={useLeaveGuard(hasChanges)}>Save</Text>
      <Text onPress={() => setHasChanges(false)}>Save and stay</Text>
    </>
  );
}

const questions = () => useAlertQueue.getState().alerts;
function answer(text: string) {
  const [question] = questions();
  const button = question?.buttons.find((offered) => offered.text === text);
  act(() => question && answerAlert(question, button));
}
const goBack = () =>
  act(async () => {
    router.back();
    await jest.advanceTimersByTimeAsync(0);
  });

it('a form asks before unsaved changes are lost, but not after they are saved', async () => {
  const { getPathname } = renderRouter({
    _layout: () => <Stack />,
    index: () => <Text>Home</Text>,
    scenes: Form,
  });

  act(() => router.push('/scenes'));
  await goBack();
  answer('Keep editing');
  expect(getPathname()).toBe('/scenes');
  await goBack();
  answer('Discard');
  expect(getPathname()).toBe('/');

  for (const way of ['Save', 'Save and stay']) {
    act(() => router.push('/scenes'));
    await goBack();
    await goBack();
    expect(questions()).toHaveLength(1);
    fireEvent.press(screen.getByText(way));
    expect(questions()).toEqual([]);
    expect(getPathname()).toBe('/scenes');
    await goBack();
    expect(getPathname()).toBe('/');
  }
});

it('lets a saved form in a separate stack return to the previous screen', async () => {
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

it('a screen with several forms asks only once', async () => {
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
  act(() => router.push('/scenes'));
  await goBack();
  expect(questions()).toHaveLength(1);
  answer('Discard');
  expect(getPathname()).toBe('/');
});
