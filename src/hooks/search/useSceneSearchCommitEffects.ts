import { useEffect } from 'react';

import type { SceneSearchCommit } from '@/domain/search/scene/sceneRun';
import { useJsonStableValue } from '@/hooks/ranking/useJsonStableValue';
import { commitSceneSearchDemand } from '@/services/search/runSceneSearch';
import { refreshSceneSearchEmbeddings } from '@/services/search/sceneSimilarity';

/**
 * Counts a search, and asks the backend how similar its `documents` are to the query. Pass null while the member is
 * typing.
 */
export function useSceneSearchCommitEffects(commit: SceneSearchCommit | null, onCounted: () => void): void {
  const { documents = null, ...rest } = commit ?? {};
  const demand = useJsonStableValue(commit ? (rest as Omit<SceneSearchCommit, 'documents'>) : null);
  const texts = useJsonStableValue(documents);
  const query = commit?.normalizedQuery ?? '';

  useEffect(() => {
    let isCurrent = true;
    if (demand) void commitSceneSearchDemand(demand).then(() => isCurrent && onCounted());
    return () => {
      isCurrent = false;
    };
  }, [demand, onCounted]);

  useEffect(() => {
    if (texts) void refreshSceneSearchEmbeddings({ normalizedQuery: query, documents: texts });
  }, [query, texts]);
}
