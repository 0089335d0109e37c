import type { Translate } from '@i18n/translationKey';

import { getCalendarDayKey, startOfDay } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { WEEK_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { readString, type UnknownRecord } from '@/core/values/read';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import type { UpcomingHolidayContext } from './holidays';
import type { NotificationItem } from './notificationItem';

export const INTELLIGENCE_SUGGESTION_ID_PREFIX = 'intel_suggestion:';
export const SUGGESTION_CAP_PER_DAY = 2;
/** The minimum time between two suggestions that explain a mode of the app. */
export const MODE_EDUCATION_COOLDOWN_MS = WEEK_MS;

const PIPELINE_TYPE = 'notification_intelligence';

type NotificationIntelligenceCategory =
  | 'travel_mode'
  | 'match_day'
  | 'creator_suggestion'
  | 'holiday_suggestion'
  | 'heat_signal'
  | 'mode_education';

export type NotificationIntelligenceCapState = {
  suggestionShownDay: string;
  shownKeys: string[];
  modeEducationAt: number;
  pushAttemptedKeys: string[];
};

export const UNUSED_INTELLIGENCE_CAPS: NotificationIntelligenceCapState = {
  suggestionShownDay: '',
  shownKeys: [],
  modeEducationAt: 0,
  pushAttemptedKeys: [],
};

export type SuggestionContext = {
  translate: Translate;
  holidayAlertsEnabled: boolean;
  promotionalAlertsEnabled: boolean;
  holiday: UpcomingHolidayContext | null;
  travelDestination?: string;
  travelCityKey?: string;
  destinationWeekendEventCount: number;
  hasConfiguredTravelMode: boolean;
  upcomingMatchLabel: string | null;
  /** One of the member's teams that people in `city` are searching for now. */
  teamHeat?: { team: string; city: string };
  hasCreatedContent: boolean;
  capState: NotificationIntelligenceCapState;
  dismissedIds: readonly string[];
  existingNotificationKeys: ReadonlySet<string>;
  /** Returns the suggestions that were already shown today, instead of new ones. */
  recordedTodayOnly?: boolean;
  now?: number;
};

type SuggestionSpec = {
  /** Also a part of the item's id, by which a dismissed suggestion is recognized. */
  notificationKey: string;
  category: NotificationIntelligenceCategory;
  title: string;
  body: string;
  deepLink: string;
  evidence?: UnknownRecord;
};

export function isIntelligenceSuggestionItem({ id, metadata }: NotificationItem): boolean {
  return id.startsWith(INTELLIGENCE_SUGGESTION_ID_PREFIX) || metadata?.pipeline_type === PIPELINE_TYPE;
}

export function readIntelligenceNotificationKey({ metadata }: NotificationItem): string | null {
  return readString(metadata?.notification_key) || null;
}

function intelligenceItem(spec: SuggestionSpec, now: number): NotificationItem {
  const { notificationKey, category, title, body, deepLink, evidence } = spec;
  return {
    id: INTELLIGENCE_SUGGESTION_ID_PREFIX + notificationKey,
    type: 'system',
    priority: 'low',
    status: 'read',
    readState: 'read',
    title,
    body,
    // Use the same time all day, so that the suggestion keeps its position.
    createdAt: toIso(startOfDay(now)),
    source: 'system',
    icon: '✨',
    metadata: {
      notification_key: notificationKey,
      pipeline_type: PIPELINE_TYPE,
      intelligence_category: category,
      deep_link: deepLink,
      is_personal: false,
      ...evidence,
    },
  };
}

/** The most urgent suggestions first. */
function composeSpecs(context: SuggestionContext, now: number): SuggestionSpec[] {
  const {
    translate: t,
    holiday,
    travelDestination,
    destinationWeekendEventCount,
    upcomingMatchLabel,
    teamHeat,
  } = context;
  const specs: SuggestionSpec[] = [];
  if (context.holidayAlertsEnabled && holiday) {
    const name = t(holiday.labelKey);
    specs.push({
      notificationKey: `holiday:${holiday.id}:${holiday.year}`,
      category: 'holiday_suggestion',
      title:
        holiday.daysUntil === 0
          ? t('notifications.intelligence.holiday.today', { holiday: name })
          : t('notifications.intelligence.holiday.soon', { holiday: name, count: holiday.daysUntil }),
      body: t('notifications.intelligence.holiday.body'),
      deepLink: `oravine://holiday/${holiday.id}`,
    });
  }
  if (!context.promotionalAlertsEnabled) return specs;

  if (teamHeat) {
    specs.push({
      notificationKey: `team_heat:${teamHeat.city}:${teamHeat.team}:${getCalendarDayKey(now)}`,
      category: 'heat_signal',
      title: t('sceneSearch.interestRising.teamWatch', teamHeat),
      body: t('notifications.intelligence.heat.body'),
      deepLink: `oravine://search?q=${encodeURIComponent(`${teamHeat.team} watch party`)}`,
    });
  }
  if (travelDestination && destinationWeekendEventCount > 0) {
    specs.push({
      notificationKey: `travel_weekend:${context.travelCityKey ?? travelDestination}:${getCalendarDayKey(now)}`,
      category: 'travel_mode',
      title: t('notifications.intelligence.travel.title', {
        city: localizeStoredCityName(travelDestination, context.travelCityKey, t),
      }),
      body: t('notifications.intelligence.travel.body', { count: destinationWeekendEventCount }),
      deepLink: 'oravine://home',
      evidence: { city_key: context.travelCityKey },
    });
  }
  if (upcomingMatchLabel) {
    specs.push({
      notificationKey: `next_match:${upcomingMatchLabel}`,
      category: 'match_day',
      title: t('notifications.intelligence.match.title'),
      body: upcomingMatchLabel,
      deepLink: 'oravine://world-cup',
    });
  }
  if (!context.hasCreatedContent) {
    specs.push({
      notificationKey: 'creator:first_event',
      category: 'creator_suggestion',
      title: t('notifications.intelligence.creator.title'),
      body: t('notifications.intelligence.creator.body'),
      deepLink: 'oravine://create',
    });
  }
  if (!context.hasConfiguredTravelMode) {
    specs.push({
      notificationKey: 'mode_education:travel',
      category: 'mode_education',
      title: t('notifications.intelligence.travelMode.title'),
      body: t('notifications.intelligence.travelMode.body'),
      deepLink: 'oravine://travel-mode',
    });
  }
  return specs;
}

export function buildNotificationIntelligenceSuggestions(context: SuggestionContext): NotificationItem[] {
  const {
    capState,
    dismissedIds,
    existingNotificationKeys,
    recordedTodayOnly = false,
    now = currentTime(),
  } = context;
  const shownToday = capState.suggestionShownDay === getCalendarDayKey(now) ? capState.shownKeys : [];
  const isTooSoon = now - capState.modeEducationAt < MODE_EDUCATION_COOLDOWN_MS;

  const specs = uniqueBy(composeSpecs(context, now), ({ notificationKey }) => notificationKey).filter(
    ({ notificationKey, category }) =>
      shownToday.includes(notificationKey) === recordedTodayOnly &&
      !existingNotificationKeys.has(notificationKey) &&
      !dismissedIds.includes(INTELLIGENCE_SUGGESTION_ID_PREFIX + notificationKey) &&
      (recordedTodayOnly || category !== 'mode_education' || !isTooSoon),
  );
  const budget = recordedTodayOnly ? specs.length : Math.max(0, SUGGESTION_CAP_PER_DAY - shownToday.length);
  return specs.slice(0, budget).map((spec) => intelligenceItem(spec, now));
}

export function recordShownSuggestions(
  state: NotificationIntelligenceCapState,
  suggestions: readonly NotificationItem[],
  now = currentTime(),
): NotificationIntelligenceCapState {
  const today = getCalendarDayKey(now);
  const shownKeys = state.suggestionShownDay === today ? state.shownKeys : [];
  const fresh = suggestions.filter(
    (item) => !shownKeys.includes(readIntelligenceNotificationKey(item) ?? ''),
  );
  if (fresh.length === 0) return state;
  return {
    ...state,
    suggestionShownDay: today,
    shownKeys: [...shownKeys, ...fresh.flatMap((item) => readIntelligenceNotificationKey(item) ?? [])],
    modeEducationAt: fresh.some(({ metadata }) => metadata?.intelligence_category === 'mode_education')
      ? now
      : state.modeEducationAt,
  };
}
