import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { Text } from '@design/text/Text';

import { buildInitialDraft } from '@/domain/create/initialDraft';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { useEventDraft } from './useEventDraft';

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
