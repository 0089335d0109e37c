import { device } from '@dev/testing/device';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import type { ManagedEvent } from '@/domain/create/managedEvent';
import { showAppAlert } from '@/platform/feedback/alerts';
import { isPublished } from '@/services/pulse/content/publications';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { dropSavedEdits, startEditingEvent } from './startEditingEvent';

jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));
jest.mock('@/services/pulse/content/publications', () => ({ isPublished: jest.fn() }));

const flow = () => useCreateFlowStore.getState();
const openCanvas = jest.fn();

const event: ManagedEvent = {
  id: 'server_1',
  backendEventId: 'e1e1e1e1-0000-4000-8000-000000000001',
  title: 'Jazz night',
  category: 'music',
  vibeTags: [],
  imageUrl: '',
  venueName: 'The Lantern',
  city: 'Austin',
  cityKey: 'austin',
  startTime: '2026-06-12T02:00:00.000Z',
  status: 'scheduled',
  visibility: 'public',
};
const moved = { ...event, venueName: 'The Cellar' };

/** Resets the store to the data on the device, as after a restart. */
async function restart() {
  await new Promise(setImmediate);
  setSignedInUser(null);
  setSignedInUser(ANA_ID);
  await flow().hydrate();
}

/** Lets the server say whether it has saved the edits on the device. */
async function checkEdits(isSaved: boolean) {
  jest.mocked(isPublished).mockResolvedValueOnce(isSaved);
  await dropSavedEdits(moved);
}

function answer(choice: string) {
  jest.mocked(showAppAlert).mockClear();
  openCanvas.mockClear();
  startEditingEvent(moved, openCanvas);
  expect(openCanvas).not.toHaveBeenCalled();
  const [, message, buttons] = jest.mocked(showAppAlert).mock.lastCall ?? [];
  expect(message).toContain('“Jazz night”');
  buttons?.find(({ text }) => text === choice)?.onPress?.();
  expect(openCanvas).toHaveBeenCalledTimes(1);
}

test('unsaved changes are offered again on top of the newest version of the event, until they are discarded', async () => {
  device.storage.clear();
  setSignedInUser(ANA_ID);
  startEditingEvent(event, openCanvas);
  await restart();
  startEditingEvent(event, openCanvas);
  expect(showAppAlert).not.toHaveBeenCalled();

  flow().updateDraft({ title: 'Blues night' });
  flow().beginDraft({ publishKind: 'pulse_clip' });
  await restart();
  // The save succeeded, but its response was lost.
  startEditingEvent({ ...event, title: 'Blues night' }, openCanvas);
  expect(showAppAlert).not.toHaveBeenCalled();

  startEditingEvent(event, openCanvas);
  flow().updateDraft({ title: 'Blues night' });
  await restart();
  await checkEdits(false);
  answer('Continue');
  expect(flow().draft).toMatchObject({ title: 'Blues night', venueName: 'The Cellar' });

  await restart();
  answer('Discard');
  expect(flow().draft).toMatchObject({ title: 'Jazz night', venueName: 'The Cellar' });

  flow().updateDraft({ title: 'Blues night' });
  flow().discardEdits();
  openCanvas.mockClear();
  startEditingEvent(event, openCanvas);
  expect(openCanvas).toHaveBeenCalled();

  // After a browser crash, the device gets back edits that were saved before.
  flow().updateDraft({ title: 'Blues night' });
  await restart();
  await checkEdits(true);
  jest.mocked(showAppAlert).mockClear();
  startEditingEvent(moved, openCanvas);
  expect(showAppAlert).not.toHaveBeenCalled();
  expect(flow().draft).toMatchObject({ title: 'Jazz night', venueName: 'The Cellar' });
});
