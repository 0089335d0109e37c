import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { Text } from '@design/text/Text';

import { buildInitialDraft } from '@/domain/create/initialDraft';
import { isPublished } from '@/services/pulse/content/publications';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { useEventDraft } from './useEventDraft';

jest.mock('@/services/pulse/content/publications', () => ({ isPublished: jest.fn() }));

function Editor() {
  const { isCoverMissing } = useEventDraft();
  return <Text>{isCoverMissing ? 'Choose it again' : 'Loading'}</Text>;
}

it('restores the stored cover of an event if the file of the new cover is gone from the device', async () => {
  const { updateDraft } = useCreateFlowStore.getState();
  const stored = { ...buildInitialDraft(), mediaUrl: 'https://pictures.test/pier.jpg', coverAttribution: {} };
  updateDraft({ ...stored, editedFrom: stored, mediaUrl: 'blob:gone', mediaType: 'video' });
  renderRouter({ index: Editor });
  await screen.findByText('Choose it again');
  expect(useCreateFlowStore.getState().draft).toMatchObject({ ...stored, editedFrom: stored });
});

it('opens the newest version of an event if the edits on the device were already saved', async () => {
  jest.mocked(isPublished).mockResolvedValue(true);
  const stored = { ...buildInitialDraft(), backendEventId: 'e1', title: 'Jazz night' };
  useCreateFlowStore.getState().updateDraft({ ...stored, editedFrom: stored, title: 'Blues night' });
  const { getPathname } = renderRouter({
    index: Editor,
    'create/edit/[eventId]': () => <Text>Newest version</Text>,
  });
  await screen.findByText('Newest version');
  expect(getPathname()).toBe('/create/edit/e1');
});
