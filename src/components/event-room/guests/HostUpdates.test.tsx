import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { useState } from 'react';

import { Text } from '@design/text/Text';

import type { GuestHub } from '@/domain/event-room/guestHub';
import { publishHostUpdate } from '@/services/event-room/guestHubWrites';

import { HostUpdates } from './HostUpdates';

jest.mock('@/services/event-room/guestHubWrites', () => ({ publishHostUpdate: jest.fn() }));

const writer = { isSaving: false, runWrite: async (write: () => unknown) => void write() };
const createdAt = '2026-06-12T02:00:00.000Z';

/** Pressing "Read" loads the last sent update into the hub, as if the hub had been read again. */
function Hub() {
  const [updates, setUpdates] = useState<GuestHub['updates']>([]);
  function read() {
    const [, body, id] = jest.mocked(publishHostUpdate).mock.lastCall ?? ['', '', ''];
    setUpdates([{ id, body, createdAt }]);
  }
  return (
    <>
      <Text onPress={read}>Read</Text>
      <HostUpdates eventId="e1" hub={{ updates, canAnnounce: true } as GuestHub} writer={writer} />
    </>
  );
}

it('clears a stored update from the field even if its response was lost, but keeps later edits', () => {
  renderRouter({ index: Hub });
  const field = () => screen.getByPlaceholderText('Tell your guests something');
  function sendAndLoseAnswer(typedSince: string) {
    fireEvent.changeText(field(), 'Doors at 8');
    fireEvent.press(screen.getByText('Post update'));
    fireEvent.changeText(field(), typedSince);
    fireEvent.press(screen.getByText('Read'));
  }

  sendAndLoseAnswer('Doors at 8');
  expect(field().props.value).toBe('');
  sendAndLoseAnswer('Doors at 8, gate B');
  expect(field().props.value).toBe('Doors at 8, gate B');
});
