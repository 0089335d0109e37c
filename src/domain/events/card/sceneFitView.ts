import {
  buildPulseSummaryForEvent,
  classifyCrowdLevel,
  crowdLevelLabelKey,
} from '@/domain/search/sceneFit/crowdLevel';
import {
  buildSceneRecommendationReasons,
  type SceneRecommendationContext,
} from '@/domain/search/sceneFit/recommendationReasons';
import { normalizeSceneTags, sceneTagLabelKey } from '@/domain/search/sceneFit/sceneTags';

import type { DiscoveryEvent } from '../discoveryEvent';

const MAX_SCENE_FIT_CHIPS = 3;

export function buildEventSceneFitView(
  event: DiscoveryEvent,
  context?: SceneRecommendationContext,
  now = new Date(),
) {
  const crowdLevel = classifyCrowdLevel(event, now);
  // "Local favorite" and "Low-key" are both tags and crowd levels; one chip is enough.
  const vibeTags = normalizeSceneTags(event)
    .filter((tag) => tag !== crowdLevel)
    .slice(0, MAX_SCENE_FIT_CHIPS);
  const pulse = buildPulseSummaryForEvent(event, now);
  const [first] = buildSceneRecommendationReasons(event, context, 1, now);
  const repeatsChip = crowdLevel === 'local_favorite' && first?.key === 'sceneFit.reasons.localPickNearYou';
  const reason = repeatsChip ? undefined : first;

  return {
    vibeTagKeys: vibeTags.map(sceneTagLabelKey),
    crowdLevelKey: crowdLevel && crowdLevelLabelKey(crowdLevel),
    pulse,
    reason,
    hasContent: Boolean(vibeTags.length > 0 || crowdLevel || pulse || reason),
  };
}
