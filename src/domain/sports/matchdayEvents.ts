/*
 * Judges whether an event is sports content for the matchday feed. The content check works without
 * a clock, while the archive check depends on whether the World Cup campaign is still on. The feed
 * check combines both with the general time rules and passes one now to them all, so they judge
 * the same moment.
 */
import { currentDate } from '@/core/time/clock';
import { readString } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isMainFeedEvent, isPastEvent } from '@/domain/events/time/eventTimeStatus';
import { detectEventSport } from '@/domain/imagery/eventSport';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { eventToWorldCupRelevanceInput } from '@/domain/worldCup/tournament/relevance';

import { joinSignalText } from './relevanceInput';

const OTHER_CULTURE =
  /\b(arts?|comedy|concert|dance|film|food|museum|music|nightlife|performing|theat(er|re))\b/i;
const WATCH_WORDS = /\b(watch\s+part(y|ies)|public\s+viewing|fan\s+zone|sports?\s+bar|tailgate)\b/i;
/**
 * The second half catches a match by its teams: Portugal must come first, with at most 48
 * characters before Congo.
 */
const WORLD_CUP_WORDS =
  /\b(world\s*cup|fifa)\b|\bportugal\b.{0,48}?\b(dr\.?\s*congo|democratic republic of (the )?congo|congo)\b/is;
const CAMPAIGN_MATCH = /wc2026|world_cup_2026/i;

type SportContent = Pick<DiscoveryEvent, 'title' | 'description' | 'tags' | 'category' | 'sourcePayload'>;

const textOf = ({ title, description, tags }: SportContent) => joinSignalText(title, description, tags);

export function isYearRoundMatchdaySportContent(event: SportContent): boolean {
  const { title, tags, category, sourcePayload } = event;
  // Comes before the sport detection, so a payload category such as "concert" rules the event out
  // even if its title names a sport.
  if (OTHER_CULTURE.test(readString(sourcePayload?.event_category) ?? '')) return false;
  const sport = detectEventSport({ title, tags });
  if (!sport) return false;

  // A generic result means that sport was detected but not which one, so the looser categories
  // below ask for more.
  const isNamed = sport !== 'generic_sports';
  switch (category) {
    case 'watch_party':
    case 'fan_zone':
    case 'sports':
      return true;
    case 'community':
      // A community event with only a generic sport passes if its text has words such as "watch
      // party" or "fan zone".
      return isNamed || WATCH_WORDS.test(textOf(event));
    case 'festival':
      return isNamed;
    default:
      // Accepts a missing or empty category, which the curated lists rely on, and rejects other
      // named categories.
      return !category;
  }
}

export function isArchivedWorldCupCampaignEvent(event: DiscoveryEvent, now = currentDate()): boolean {
  // While the campaign's entry points are on, nothing counts as archived.
  if (isWorldCupEntryPointsEnabled(now)) return false;
  const { isWorldCupEvent, matchId } = eventToWorldCupRelevanceInput(event);
  return (
    isWorldCupEvent === true || CAMPAIGN_MATCH.test(matchId ?? '') || WORLD_CUP_WORDS.test(textOf(event))
  );
}

export function isMatchdaySportEventWithinMainFeed(event: DiscoveryEvent, now = currentDate()): boolean {
  return (
    !isPastEvent(event, now) &&
    isMainFeedEvent(event, now) &&
    !isArchivedWorldCupCampaignEvent(event, now) &&
    isYearRoundMatchdaySportContent(event)
  );
}
