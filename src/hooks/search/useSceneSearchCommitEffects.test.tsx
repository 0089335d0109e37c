import { renderHook, waitFor } from '@testing-library/react-native';

import type { SceneSearchCommit } from '@/domain/search/scene/sceneRun';

import { useSceneSearchCommitEffects } from './useSceneSearchCommitEffects';

const COMMIT: SceneSearchCommit = {
  normalizedQuery: 'salsa tonight',
  cityKey: 'miami',
  intentFamily: 'music_scene',
  teamKeys: [],
  documents: [],
};

test('a search is counted once, even if its documents change', async () => {
  const onCounted = jest.fn();
  const documents = [{ id: 'a', haystack: 'salsa', type: 'event' as const }];
  const { rerender } = renderHook(
    (commit: SceneSearchCommit | null) => useSceneSearchCommitEffects(commit, onCounted),
    { initialProps: null },
  );
  for (const commit of [COMMIT, { ...COMMIT }, { ...COMMIT, documents }]) rerender(commit);
  await waitFor(() => expect(onCounted).toHaveBeenCalledTimes(1));
});
