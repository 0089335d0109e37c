/*
 * Checks where a member ends up after confirming a block: back in the inbox, or still on the
 * screen they opened meanwhile. A small router app renders the hook in its thread screen, and the
 * alert buttons are pressed by calling their handlers. The answer of `blockMember` is held back in
 * a promise, so the test can navigate between the confirmation and the answer.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Alert } from 'react-native';

import { Text } from '@design/text/Text';

import { createBackendSuccess } from '@/core/backend/result';
import type { Conversation } from '@/domain/messages/conversation';
import { blockMember } from '@/stores/messages/blockMember';

import { useThreadSafetyMenu } from './useThreadSafetyMenu';

jest.mock('@/stores/messages/blockMember', () => ({ blockMember: jest.fn() }));

const conversation: Conversation = {
  id: 'chat',
  type: 'direct',
  participants: [
    { id: 'ben', username: 'ben', displayName: 'Ben', avatar: '', verified: false, onlineStatus: 'unknown' },
  ],
  lastMessage: {
    id: 'hi',
    senderId: 'ben',
    senderName: 'Ben',
    type: 'text',
    content: 'Hi',
    previewText: 'Hi',
    timestamp: '',
  },
  unreadCount: 0,
  isMuted: false,
  isPinned: false,
  createdAt: '',
};

function Chat() {
  return <Text onPress={useThreadSafetyMenu(conversation)}>Safety</Text>;
}

it.each([
  ['closes the chat', [], '/inbox'],
  ['does not move a member who has opened another screen', ['/scenes'], '/scenes'],
] as const)('a confirmed block %s', async (_, next, expected) => {
  const ask = jest.spyOn(Alert, 'alert').mockReturnValue();
  // Looks up the newest alert at the moment of the call, so two calls in a row press a button in
  // two different alerts.
  const choose = (index: number) => act(() => ask.mock.lastCall?.[2]?.[index]?.onPress?.());
  let answer = () => {};
  jest.mocked(blockMember).mockReturnValue(
    new Promise((resolve) => {
      answer = () => resolve(createBackendSuccess({ blocked: true }));
    }),
  );
  const { getPathname } = renderRouter(
    {
      _layout: () => <Stack />,
      inbox: () => <Text>Inbox</Text>,
      'thread/[id]': Chat,
      scenes: () => <Text>Scenes</Text>,
    },
    { initialUrl: '/inbox' },
  );
  act(() => router.push({ pathname: '/thread/[id]', params: { id: 'chat' } }));
  fireEvent.press(screen.getByText('Safety'));
  // The menu lists report, block, cancel, and the confirmation lists cancel, block. Index 1 is
  // therefore the block button in both.
  choose(1);
  choose(1);
  for (const path of next) act(() => router.push(path));

  await act(async () => {
    // The wait lets `block` continue after its `await` before the path is read.
    answer();
    await jest.advanceTimersByTimeAsync(0);
  });
  expect(getPathname()).toBe(expected);
});
