import { logFeatureEvent } from '@/core/telemetry/featureLog';
import {
  buildSceneSearchRun,
  type SceneSearchCommit,
  type SceneSearchInput,
  type SceneSearchRun,
} from '@/domain/search/scene/sceneRun';

import {
  getSceneDemandSignalCount,
  persistSceneDemandSignal,
  refreshSceneDemandSignalFromBackend,
} from './sceneDemandSignals';
import { createSimilarityOf } from './sceneSimilarity';

export function runSceneSearch(
  input: Omit<SceneSearchInput, 'similarityOf' | 'demandCount'>,
): SceneSearchRun {
  const { parsed, family } = input.intent;
  return buildSceneSearchRun({
    ...input,
    similarityOf: createSimilarityOf(parsed.normalizedQuery),
    demandCount: getSceneDemandSignalCount({
      cityKey: input.location.backendCityKey ?? null,
      intentFamily: family,
      teamKeys: parsed.teamKeys,
    }),
  });
}

/**
 * Call this when the member has stopped typing. The backend then counts the member as interested in the topics of the
 * search.
 */
export async function commitSceneSearchDemand(commit: Omit<SceneSearchCommit, 'documents'>): Promise<void> {
  const { intentFamily, teamKeys } = commit;
  logFeatureEvent({ feature: 'search', event: 'query', data: { intentFamily, teamCount: teamKeys.length } });
  await persistSceneDemandSignal(commit);
  await refreshSceneDemandSignalFromBackend(commit);
}
