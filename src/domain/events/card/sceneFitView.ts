/*
 * Builds the chips, crowd level, pulse and reason that describe an event's atmosphere. The crowd
 * level is found first, because both the tags and the reason are filtered against it to avoid
 * saying the same thing twice. Tags and crowd level are returned as translation keys, not as
 * finished texts.
 */
import { t } from '@i18n/i18n';

import { currentDate } from '@/core/time/clock';
import {
  buildPulseSummaryForEvent,
  classifyCrowdLevel,
  crowdLevelLabelKey,
} from '@/domain/search/sceneFit/crowdLevel';
import {
  buildSceneRecommendationReasons,
  type SceneRecommendationContext,
} from '@/domain/search/sceneFit/recommendationReasons';
import { normalizeSceneTags, type SceneTag, sceneTagLabelKey } from '@/domain/search/sceneFit/sceneTags';

import type { DiscoveryEvent } from '../discoveryEvent';
import { getEventCardCategoryId } from './cardSigns';

const MAX_SCENE_FIT_CHIPS = 3;

/**
 * Compares the title with the tag's label in the current language, so the same event can keep a
 * tag in one language and lose it in another.
 */
function isToldAbove(event: DiscoveryEvent, tag: SceneTag): boolean {
  const label = t(sceneTagLabelKey(tag)).toLocaleLowerCase();
  return tag === getEventCardCategoryId(event) || event.title.toLocaleLowerCase().includes(label);
}

export function buildEventSceneFitView(
  event: DiscoveryEvent,
  context?: SceneRecommendationContext,
  now = currentDate(),
) {
  // The same `now` goes to the crowd level, the pulse and the reasons, so that they describe one
  // moment.
  const crowdLevel = classifyCrowdLevel(event, now);
  // "Local favorite" and "Low-key" are tags as well as crowd levels. Show one chip instead of two.
  const vibeTags = normalizeSceneTags(event)
    .filter((tag) => tag !== crowdLevel && !isToldAbove(event, tag))
    .slice(0, MAX_SCENE_FIT_CHIPS);
  const pulse = buildPulseSummaryForEvent(event, now);
  // Needs the list rather than just its first entry: if the crowd level is already
  // `local_favorite`, the local pick reason is skipped and the next one is used.
  const reason = buildSceneRecommendationReasons(event, context, Infinity, now).find(
    ({ key }) => crowdLevel !== 'local_favorite' || key !== 'sceneFit.reasons.localPickNearYou',
  );

  return {
    vibeTagKeys: vibeTags.map(sceneTagLabelKey),
    crowdLevelKey: crowdLevel && crowdLevelLabelKey(crowdLevel),
    pulse,
    reason,
    hasContent: Boolean(vibeTags.length > 0 || crowdLevel || pulse || reason),
  };
}
