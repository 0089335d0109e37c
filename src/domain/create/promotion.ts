import { CREATE_PROMOTE_COPY } from '@i18n/copy/create';
import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { clipText, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { isOneOf } from '@/core/values/read';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import type { ManagedEvent } from './managedEvent';
import type { PromotableContentType, PromotableItem } from './promotableItem';

const PROMOTION_CONTENT_TYPES = [
  'event',
  'live_session',
  'clip',
  'post_update',
] as const satisfies PromotableContentType[];

const PROMOTABLE_STATUSES = ['published', 'scheduled', 'starting_soon', 'active', 'live', 'happening'];
/** Without an end, an event counts as over this long after its start. */
const OPEN_END_MS = 6 * HOUR_MS;
const LABEL_LENGTH = 72;

// Which events can be promoted --------------------------------------------------------------

/** None for an event that only this device has. */
export function resolvePromotableEventId({ id, backendEventId }: ManagedEvent): string | null {
  const promotableId = trimToNull(backendEventId) ?? trimToNull(id);
  return isUuid(promotableId) ? promotableId : null;
}

export function isEligibleManagedEventForPromotion(event: ManagedEvent, now = new Date()): boolean {
  const start = parseInstant(event.startTime);
  if (start === null || resolvePromotableEventId(event) === null) return false;
  const end = parseInstant(event.endTime) ?? start + OPEN_END_MS;
  return (
    event.visibility === 'public' &&
    event.approved !== false &&
    isOneOf(event.status, PROMOTABLE_STATUSES) &&
    end >= now.getTime()
  );
}

export function truncatePromotionLabel(text: string, limit = LABEL_LENGTH): string {
  const label = text.trim();
  return label.length <= limit ? label : `${clipText(label, limit - 1)}…`;
}

export function mapManagedEventToPromotableItem(event: ManagedEvent): PromotableItem | null {
  const id = resolvePromotableEventId(event);
  if (!id) return null;
  const { title, city, venueName, cityKey, startTime, category, matchId } = event;
  return {
    id,
    contentType: 'event',
    title: truncatePromotionLabel(title || t('create.organizerStudio.untitled')),
    subtitle: `${localizeStoredCityName(city, cityKey)} · ${venueName}`,
    cityKey: trimToNull(cityKey),
    createdAt: startTime,
    isWorldCupRelated:
      category === 'watch_party' || category.includes('world_cup') || trimToNull(matchId) !== null,
  };
}

export function mapManagedEventsToPromotableItems(events: readonly ManagedEvent[]): PromotableItem[] {
  return events
    .filter((event) => isEligibleManagedEventForPromotion(event))
    .flatMap((event) => mapManagedEventToPromotableItem(event) ?? []);
}

// What a request is made of -----------------------------------------------------------------

type CopyKey = keyof typeof CREATE_PROMOTE_COPY;

const CONTENT_COPY = {
  event: ['contentTypeEvent', 'selectItemEvent'],
  live_session: ['contentTypeLiveScene', 'selectItemLiveScene'],
  clip: ['contentTypeSceneClip', 'selectItemSceneClip'],
  post_update: ['contentTypePostUpdate', 'selectItemPostUpdate'],
} as const satisfies Record<PromotableContentType, readonly [label: CopyKey, hint: CopyKey]>;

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

/** The type asked for, or else the first that the member has anything of. */
export function resolveDefaultPromotionContentType(
  preferred: unknown,
  counts: Partial<Record<PromotableContentType, number>>,
): PromotableContentType {
  if (isPromotionContentType(preferred)) return preferred;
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

const REQUIRED_CHOICES = [
  ['contentType', 'missing_content_type', 'create.promotion.chooseWhat'],
  ['contentId', 'missing_content_item', 'create.promotion.selectItem'],
  ['audience', 'missing_audience', 'create.promotion.chooseAudience'],
  ['cityKey', 'missing_city', 'create.promotion.chooseCity'],
] as const satisfies readonly (readonly [keyof PromotionChoices, string, TranslationKey])[];

export type PromotionReadiness = {
  canSubmit: boolean;
  blockReason: (typeof REQUIRED_CHOICES)[number][1] | null;
  inlineHint: string | null;
};

/** The first choice that is still to be made. */
export function resolvePromotionReadiness(choices: PromotionChoices): PromotionReadiness {
  const missing = REQUIRED_CHOICES.find(([choice]) => trimToNull(choices[choice]) === null);
  return {
    canSubmit: !missing,
    blockReason: missing?.[1] ?? null,
    inlineHint: missing ? t(missing[2]) : null,
  };
}
