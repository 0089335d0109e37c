import { currentDate } from '@/core/time/clock';
import { isPresent, sortByDescending } from '@/core/values/lists';
import {
  isUpcomingWeekWatchPartyEvent,
  isWatchPartyTonightWindow,
} from '@/domain/events/categories/timePredicates';

import { type GatheringItem, scoreGatheringItemForYou } from './gatheringItem';
import { type Finds, findPlacesToWatch, type WhereToWatchInput } from './placesToWatch';
import { splitTeamPreferenceCodes, type WorldCupTeamPreferenceInput } from './teamPreferences';
import type { WorldCupMatch } from './tournament/matches';
import { resolveTeamCodeForLabel } from './tournament/teams';
import {
  type Notice,
  resolveFallbackBanner,
  resolveWhereToWatchEmptyCopy,
  type WhereToWatchTab,
} from './whereToWatchTabs';

export interface WhereToWatchList {
  items: GatheringItem[];
  /** If the tab has no items of its own, tells the member that it shows the next best instead. Otherwise null. */
  fallbackBanner: Notice | null;
  emptyCopy: Notice;
}

const isPlace = ({ sourceType }: GatheringItem) => sourceType !== 'event' && sourceType !== 'country_hub';
const firstFilled = (...lists: GatheringItem[][]) => lists.find((list) => list.length > 0) ?? [];

/** If `own` is empty, a banner says that `items` are only the next best options. */
function listTab(tab: WhereToWatchTab, { parties, fallbacks }: Finds, input: WhereToWatchInput) {
  const { preferences, now = currentDate() } = input;
  const { primary, followed } = splitTeamPreferenceCodes(preferences);
  const isOwn = ({ teamCode }: GatheringItem) =>
    teamCode !== undefined && (teamCode === primary || followed.includes(teamCode));
  const isTonight = ({ card }: GatheringItem) =>
    card.event !== undefined && isWatchPartyTonightWindow(card.event, now);
  const isThisWeek = (item: GatheringItem) =>
    item.card.event !== undefined && isUpcomingWeekWatchPartyEvent(item.card.event, now) && !isTonight(item);
  const everything = [...parties, ...fallbacks];
  const places = fallbacks.filter(isPlace);

  switch (tab) {
    case 'tonight': {
      const own = parties.filter(isTonight);
      return { own, items: firstFilled(own, places, fallbacks) };
    }
    case 'upcoming': {
      const own = parties.filter(isThisWeek);
      return { own, items: firstFilled(own, places, fallbacks) };
    }
    case 'my_teams': {
      const own = parties.filter(isOwn);
      return { own, items: firstFilled(own, fallbacks.filter(isOwn), fallbacks) };
    }
    case 'watch_parties':
      return { own: parties, items: firstFilled(parties, fallbacks) };
    case 'fan_zones':
    case 'team_bars': {
      const kind = tab === 'fan_zones' ? 'fan_zone' : 'team_bar';
      const own = fallbacks.filter(({ sourceType }) => sourceType === kind);
      return { own: firstFilled(own, parties), items: firstFilled(own, everything) };
    }
    case 'nearby':
      return { own: parties, items: everything };
    case 'for_you':
      return { own: parties, items: sortForYou(everything, preferences, now) };
  }
}

export function sortForYou(
  items: readonly GatheringItem[],
  preferences: WorldCupTeamPreferenceInput,
  now?: Date,
): GatheringItem[] {
  return sortByDescending(items, (item) => scoreGatheringItemForYou(item, preferences, now));
}

export function collectWhereToWatch(input: WhereToWatchInput): (tab: WhereToWatchTab) => WhereToWatchList {
  const finds = findPlacesToWatch(input);
  const { primary, followed } = splitTeamPreferenceCodes(input.preferences);
  const hasTeams = primary !== null || followed.length > 0;
  return (tab) => {
    const { own, items } = listTab(tab, finds, input);
    const isNextBest = own.length === 0 && items.length > 0;
    return {
      items,
      fallbackBanner: isNextBest ? resolveFallbackBanner(tab, hasTeams, input.match) : null,
      emptyCopy: resolveWhereToWatchEmptyCopy(tab, hasTeams),
    };
  };
}

/** Lists the watch parties for one match, or the next best options if there are none. */
export function listWhereToWatchMatch(
  match: WorldCupMatch,
  input: Pick<WhereToWatchInput, 'events' | 'places' | 'cityKey' | 'now'>,
): WhereToWatchList {
  const preferences = {
    primaryTeamCode: resolveTeamCodeForLabel(match.homeTeam),
    followedTeamCodes: [resolveTeamCodeForLabel(match.awayTeam)].filter(isPresent),
  };
  return collectWhereToWatch({ ...input, match, preferences })('watch_parties');
}
