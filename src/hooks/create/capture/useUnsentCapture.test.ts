import { renderHook, waitFor } from '@testing-library/react-native';

import { buildInitialDraft } from '@/domain/create/initialDraft';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

import { useUnsentCapture } from './useUnsentCapture';

test('a failed capture never replaces a new one, and is restored the next time the camera opens', async () => {
  const draft = { ...buildInitialDraft(), publishKind: 'pulse_clip' as const, mediaUrl: 'data:image/png,' };
  useCreateFlowStore.getState().keepDraft(draft);
  const found: string[] = [];
  const openCamera = (moment: string, hasBegun: boolean) =>
    renderHook(() => useUnsentCapture(hasBegun, () => found.push(moment)));

  openCamera('with a new photo in hand', true);
  openCamera('later', false);
  await waitFor(() => expect(found).toEqual(['later']));
});
