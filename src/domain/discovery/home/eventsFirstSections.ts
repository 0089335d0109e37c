import { currentDate } from '@/core/time/clock';
import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { mixCategories } from '@/domain/ranking/feed/mixCategories';
import { ownAreaFirst, rankOwnAreaFirst } from '@/domain/ranking/feed/personalizedRanking';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

import {
  homeEventSemanticId,
  isEventThisWeekend,
  isHomeHotRightNowSectionEvent,
  isHomeRecommendationEligible,
  isHomeTonightSectionEvent,
  resolveHomeEventPulse,
} from './sectionRules';

type Events = readonly DiscoveryEvent[];

type SectionOptions = {
  timeZone: string;
  now?: Date;
  limit?: number;
  weights?: UserDiscoveryWeights;
  rankingSeed?: string;
  dismissedKeys?: ReadonlySet<string>;
  /** Events in this part of the metro come first. */
  selectedAreaKey?: string | null;
};

const SECTION_LIMIT = 8;

function listHottestFirst(pool: Events, now: Date): DiscoveryEvent[] {
  const scoreOf = (event: DiscoveryEvent) => resolveHomeEventPulse(event, now).value;
  return pool
    .filter((event) => isHomeHotRightNowSectionEvent(event, now))
    .sort((a, b) => scoreOf(b) - scoreOf(a) || (b.hereNowCount ?? 0) - (a.hereNowCount ?? 0));
}

/** Each event appears once, in the first section that fits and isn't full. */
export function buildHomeEventsFirstSections(
  events: Events,
  forYouCandidates: Events,
  options: SectionOptions,
) {
  const { timeZone, weights, dismissedKeys, selectedAreaKey } = options;
  const { now = currentDate(), rankingSeed = 'home-events' } = options;
  const { limit: askedLimit = SECTION_LIMIT } = options;
  const limit = Number.isFinite(askedLimit) ? Math.max(0, Math.floor(askedLimit)) : 0;
  const pool = events.filter((event) => isHomeRecommendationEligible(event, now));
  const poolById = new Map(pool.map((event) => [homeEventSemanticId(event), event]));
  const usedIds = new Set<string>();

  const listUnused = (candidates: Events) =>
    uniqueBy(candidates, homeEventSemanticId).filter((event) => !usedIds.has(homeEventSemanticId(event)));

  function rank(candidates: Events, seedName: string, count?: number): DiscoveryEvent[] {
    if (!weights || count === 0) return ownAreaFirst(candidates, selectedAreaKey);
    const seed = `${rankingSeed}|${seedName}`;
    return rankOwnAreaFirst(candidates, { weights, now, selectedAreaKey, seed, limit: count });
  }

  function claim(chosen: Events): Events {
    for (const event of chosen) usedIds.add(homeEventSemanticId(event));
    return chosen;
  }

  function take(candidates: Events, count: number, seedName?: string): Events {
    const unused = listUnused(candidates);
    const ordered = seedName ? rank(unused, seedName, count) : ownAreaFirst(unused, selectedAreaKey);
    return claim(ordered.slice(0, count));
  }

  const isWelcome = (event: DiscoveryEvent) =>
    ![event.id, homeEventSemanticId(event)].some((id) => dismissedKeys?.has(`event:${id}`));
  const suggested = forYouCandidates.flatMap((event) => poolById.get(homeEventSemanticId(event)) ?? []);

  const hotRightNow = take(listHottestFirst(pool, now), limit);
  const tonight = take(
    pool.filter((event) => isHomeTonightSectionEvent(event, now, timeZone)),
    limit,
    'tonight',
  );
  const thisWeekend = take(
    pool.filter((event) => isEventThisWeekend(event, now, timeZone)),
    limit,
    'weekend',
  );
  // The suggestions are already ranked. The sections above may have used some of them, so add the best remaining
  // events.
  const others = rank(listUnused(pool.filter(isWelcome)), 'for-you-backfill');
  const picks = listUnused([...suggested.filter(isWelcome), ...others]);
  const mixed = weights ? mixCategories(picks, weights, limit) : picks.slice(0, limit);
  const forYou = claim(ownAreaFirst(mixed, selectedAreaKey));
  return {
    hotRightNow,
    tonight,
    thisWeekend,
    forYou,
    /** Ranked only when it is read. */
    get remaining(): Events {
      return rank(listUnused(pool), 'remaining');
    },
  };
}
