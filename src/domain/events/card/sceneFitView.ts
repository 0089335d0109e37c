import {
  buildPulseSummaryForEvent,
  classifyCrowdLevel,
  crowdLevelLabelKey,
} from '@/domain/search/sceneFit/crowdLevel';
import {
  buildSceneRecommendationReasons,
  type SceneRecommendationContext,
} from '@/domain/search/sceneFit/recommendationReasons';

import type { DiscoveryEvent } from '../discoveryEvent';

/** A watch party is named by its category or title, and needs no reason that names it once more. */
export function buildEventSceneFitView(
  event: DiscoveryEvent,
  context?: SceneRecommendationContext,
  now = new Date(),
) {
  const crowdLevel = classifyCrowdLevel(event, now);
  const pulse = buildPulseSummaryForEvent(event, now);
  const reason = buildSceneRecommendationReasons(event, context, Infinity, now).find(
    ({ key }) =>
      key !== 'sceneFit.reasons.watchPartyNearYou' &&
      !(crowdLevel === 'local_favorite' && key === 'sceneFit.reasons.localPickNearYou'),
  );

  return {
    crowdLevelKey: crowdLevel && crowdLevelLabelKey(crowdLevel),
    pulse,
    reason,
    hasContent: Boolean(crowdLevel || pulse || reason),
  };
}
