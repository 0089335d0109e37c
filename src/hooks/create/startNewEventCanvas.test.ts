import { setSignedInUser } from '@dev/testing/session';

import { showAppAlert } from '@/platform/feedback/alerts';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { startNewEventCanvas } from './startNewEventCanvas';

jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));

const flow = () => useCreateFlowStore.getState();
const openCanvas = jest.fn();

async function answer(choice: string) {
  openCanvas.mockClear();
  await startNewEventCanvas(openCanvas);
  expect(openCanvas).not.toHaveBeenCalled();
  const [, message, buttons] = jest.mocked(showAppAlert).mock.lastCall ?? [];
  buttons?.find(({ text }) => text === choice)?.onPress?.();
  expect(openCanvas).toHaveBeenCalledTimes(1);
  return message;
}

test('asks about an unfinished event before starting a new one', async () => {
  setSignedInUser(null);
  await startNewEventCanvas(openCanvas);
  expect(showAppAlert).not.toHaveBeenCalled();

  flow().updateDraft({ title: ' Rooftop ' });
  flow().beginDraft({ publishKind: 'pulse_clip' });
  expect(await answer('Continue this one')).toContain('“Rooftop”');
  expect(flow()).toMatchObject({ draft: { title: ' Rooftop ', publishKind: 'event' }, waiting: [] });

  await answer('Start a new event');
  expect(flow()).toMatchObject({ draft: { title: '' }, waiting: [] });
});
