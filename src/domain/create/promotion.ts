/*
 * Supplies the choices of the promotion form and decides whether a request is complete. The
 * content type comes first, since it selects the item hint and can be preset from what the member
 * has. The audience list depends on whether the World Cup audience is shown. The readiness check
 * then reports the first missing choice.
 */
import { CREATE_PROMOTE_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { trimToNull } from '@/core/text/trim';
import { isOneOf } from '@/core/values/read';

import type { PromotableContentType } from './promotableItem';

/**
 * The order counts: the options are listed in it, and the default type is the first one here that
 * has items.
 */
const PROMOTION_CONTENT_TYPES = [
  'event',
  'live_session',
  'clip',
  'post_update',
] as const satisfies PromotableContentType[];

type CopyKey = keyof typeof CREATE_PROMOTE_COPY;

/**
 * For each type, the first key is the option's label and the second is the hint for the item
 * section.
 */
const CONTENT_COPY = {
  event: ['contentTypeEvent', 'selectItemEvent'],
  live_session: ['contentTypeLiveScene', 'selectItemLiveScene'],
  clip: ['contentTypeSceneClip', 'selectItemSceneClip'],
  post_update: ['contentTypePostUpdate', 'selectItemPostUpdate'],
} as const satisfies Record<PromotableContentType, readonly [label: CopyKey, hint: CopyKey]>;

/**
 * The audiences are offered in the order of these keys.
 */
const AUDIENCE_COPY = {
  nearby: 'audienceNearby',
  city_wide: 'audienceCityWide',
  matching_interests: 'audienceMatchingInterests',
  followers: 'audienceFollowers',
  world_cup: 'audienceWorldCup',
} as const satisfies Record<string, CopyKey>;

export function isPromotionContentType(value: unknown): value is PromotableContentType {
  return isOneOf(value, PROMOTION_CONTENT_TYPES);
}

export function getPromotionContentTypeOptions() {
  return PROMOTION_CONTENT_TYPES.map((value) => ({
    value,
    label: CREATE_PROMOTE_COPY[CONTENT_COPY[value][0]],
  }));
}

export function resolveDefaultPromotionContentType(
  preferred: unknown,
  counts: Partial<Record<PromotableContentType, number>>,
): PromotableContentType {
  if (isPromotionContentType(preferred)) return preferred;
  // The first type with items wins, not the one with the most: two clips and five post updates
  // give "clip". If there are no items at all, the result is "event".
  return PROMOTION_CONTENT_TYPES.find((type) => (counts[type] ?? 0) > 0) ?? 'event';
}

export function resolvePromotionItemSectionHint(type: PromotableContentType): string {
  return CREATE_PROMOTE_COPY[CONTENT_COPY[type][1]];
}

export function resolveShowWorldCupPromotionAudience(context: {
  entryPointsEnabled: boolean;
  isWorldCupRoute: boolean;
  isWorldCupContent: boolean;
}): boolean {
  // The entry point switch overrules the rest: if it is off, neither a World Cup route nor World
  // Cup content shows the audience.
  return context.entryPointsEnabled && (context.isWorldCupRoute || context.isWorldCupContent);
}

export function resolvePromotionAudienceOptions(showWorldCup: boolean) {
  return Object.entries(AUDIENCE_COPY)
    .filter(([value]) => showWorldCup || value !== 'world_cup')
    .map(([value, copyKey]) => ({ value, label: CREATE_PROMOTE_COPY[copyKey] }));
}

type PromotionChoices = Record<
  'contentType' | 'contentId' | 'audience' | 'cityKey',
  string | null | undefined
>;

/**
 * Choices are checked in this order, and one problem is reported at a time. If both audience and
 * city are missing, the reason is "missing_audience".
 */
const REQUIRED_CHOICES = [
  ['contentType', 'missing_content_type', 'create.promotion.chooseWhat'],
  ['contentId', 'missing_content_item', 'create.promotion.selectItem'],
  ['audience', 'missing_audience', 'create.promotion.chooseAudience'],
  ['cityKey', 'missing_city', 'create.promotion.chooseCity'],
] as const satisfies readonly (readonly [keyof PromotionChoices, string, TranslationKey])[];

/**
 * blockReason and inlineHint are null exactly when canSubmit is true.
 */
export type PromotionReadiness = {
  canSubmit: boolean;
  blockReason: (typeof REQUIRED_CHOICES)[number][1] | null;
  inlineHint: string | null;
};

export function resolvePromotionReadiness(choices: PromotionChoices): PromotionReadiness {
  // Null, undefined and blank text all count as missing. Whether the value is a known option isn't
  // checked here.
  const missing = REQUIRED_CHOICES.find(([choice]) => trimToNull(choices[choice]) === null);
  return {
    canSubmit: !missing,
    blockReason: missing?.[1] ?? null,
    inlineHint: missing ? t(missing[2]) : null,
  };
}
