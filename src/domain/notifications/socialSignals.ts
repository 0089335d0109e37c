import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { trimToNull } from '@/core/text/trim';
import { containsAnyWholePhrase } from '@/core/text/words';
import { nowIso } from '@/core/time/instants';
import { isKeyOf } from '@/core/values/read';
import { formatEventSocialSignalReason } from '@/domain/event-detail/socialSignalReason';
import type { CityTrendingSignal, EventSocialSignal } from '@/domain/ranking/signals/socialSignals';

import type { NotificationEventFacts } from './eventFacts';
import type { NotificationItem } from './notificationItem';

const CITY_SCORE = 0.55;
const CITY_HIGH_SCORE = 0.75;
const MAX_CITY_ITEMS = 5;
const EVENT_SCORE = 0.65;
const MAX_EVENT_ITEMS = 3;

const CITY_TITLES = {
  match_watch_party_trending: 'notifications.social.watchPartyMomentum',
  live_scene_trending: 'notifications.social.liveHighlight',
} as const;

const REASONS = {
  popular_this_week: 'notifications.social.popularThisWeek',
  trending_organizer: 'notifications.social.trendingOrganizer',
  trending_venue: 'notifications.social.trendingVenue',
} as const;

const CAMPAIGN_TOPICS = ['world_cup_hot_scene', 'team_fans_gathering'];
const CAMPAIGN_PHRASES = [
  'br fans',
  'brazil fans',
  'fans de brasil',
  'fans de españa',
  'spain fans',
  'world cup',
  'copa del mundo',
  'fans gathering',
];

export function isStaleCampaignTrendSignal({ topicType, topic, reason }: CityTrendingSignal): boolean {
  return (
    CAMPAIGN_TOPICS.includes(topicType) ||
    containsAnyWholePhrase(`${topic} ${reason ?? ''}`.toLowerCase(), CAMPAIGN_PHRASES)
  );
}

export function formatCityTrendingSignalLine({ topic, reason }: CityTrendingSignal): string {
  const why = trimToNull(reason);
  if (!why || why === 'trending_event') return topic;
  return isKeyOf(REASONS, why) ? `${topic} · ${t(REASONS[why])}` : why;
}

function build(
  id: string,
  titleKey: TranslationKey,
  fields: Pick<NotificationItem, 'body' | 'contextLine' | 'priority' | 'metadata'>,
): NotificationItem {
  return {
    id,
    type: 'pulse_alert',
    status: 'unread',
    readState: 'unread',
    title: t(titleKey),
    createdAt: nowIso(),
    source: 'system',
    ...fields,
    metadata: { notification_type: titleKey, is_personal: true, ...fields.metadata },
  };
}

function linkOf({ relatedEventId, relatedPlaceId }: CityTrendingSignal): string {
  if (relatedEventId) return `oravine://event/${relatedEventId}`;
  return relatedPlaceId ? `oravine://place/${relatedPlaceId}` : 'oravine://home';
}

export function buildCityTrendingNotificationItems(
  signals: readonly CityTrendingSignal[],
): NotificationItem[] {
  return signals
    .filter((signal) => signal.signalScore >= CITY_SCORE && !isStaleCampaignTrendSignal(signal))
    .slice(0, MAX_CITY_ITEMS)
    .map((signal) => {
      const { id, topicType, cityKey, relatedEventId } = signal;
      const titleKey = isKeyOf(CITY_TITLES, topicType)
        ? CITY_TITLES[topicType]
        : 'notifications.social.trendingNearYou';
      return build(`local_city_trending:${id}`, titleKey, {
        priority: signal.signalScore >= CITY_HIGH_SCORE ? 'high' : 'medium',
        body: formatCityTrendingSignalLine(signal),
        metadata: {
          pipeline_type: 'city_trending',
          notification_key: `city_trending:${id}`,
          city_key: cityKey,
          event_id: relatedEventId ?? undefined,
          deep_link: linkOf(signal),
        },
      });
    });
}

export function buildEventSocialNotificationItems(
  signals: readonly EventSocialSignal[],
  events: ReadonlyMap<string, NotificationEventFacts>,
): NotificationItem[] {
  return signals
    .filter(({ signalScore }) => signalScore >= EVENT_SCORE)
    .slice(0, MAX_EVENT_ITEMS)
    .map((signal) => {
      const { eventId, cityKey, trendingLabel } = signal;
      const titleKey = trendingLabel?.trim()
        ? 'notifications.social.trendingNearYou'
        : 'notifications.social.activityRising';
      return build(`local_event_social:${eventId}`, titleKey, {
        priority: 'medium',
        body: formatEventSocialSignalReason(signal) ?? t('notifications.social.buzz'),
        contextLine: events.get(eventId)?.title,
        metadata: {
          pipeline_type: 'live_scene_trending',
          notification_key: `event_social:${eventId}`,
          city_key: cityKey ?? undefined,
          event_id: eventId,
          deep_link: `oravine://event/${eventId}`,
        },
      });
    });
}
