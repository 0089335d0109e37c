import { t } from '@i18n/i18n';

import { type WorldCupGatheringTab } from './gatheringItem';
import { localizeMatchup } from './tournament/localizedTeamNames';
import type { WorldCupMatch } from './tournament/matches';

export const WORLD_CUP_WATCH_PARTIES_TABS = ['tonight', 'for_you', 'my_teams', 'nearby', 'upcoming'] as const;
export type WorldCupWatchPartiesTab = (typeof WORLD_CUP_WATCH_PARTIES_TABS)[number];
export type WhereToWatchTab = Exclude<WorldCupGatheringTab, 'countries'> | WorldCupWatchPartiesTab;

export interface Notice {
  title: string;
  body: string;
}

export function resolveFallbackBanner(
  tab: WhereToWatchTab,
  hasTeams: boolean,
  match?: WorldCupMatch,
): Notice {
  if (match)
    return {
      title: t('whereToWatch.matchTitle'),
      body: t('whereToWatch.matchBody', { match: localizeMatchup(match) }),
    };
  switch (tab) {
    case 'my_teams':
      return hasTeams
        ? { title: t('whereToWatch.teamPartyTitle'), body: t('whereToWatch.fanGathering') }
        : { title: t('whereToWatch.pickTeams'), body: t('whereToWatch.pickTeamsBody') };
    case 'tonight':
      return { title: t('whereToWatch.tonightPartyTitle'), body: t('whereToWatch.tonightPartyBody') };
    case 'upcoming':
      return { title: t('whereToWatch.weekPartyTitle'), body: t('whereToWatch.likelyWatching') };
    default:
      return { title: t('whereToWatch.verifiedPartyTitle'), body: t('whereToWatch.likelyWatching') };
  }
}

const EMPTY_KEYS = {
  tonight: 'tonight',
  nearby: 'nearby',
  upcoming: 'week',
  watch_parties: 'party',
  fan_zones: 'fanZone',
  team_bars: 'teamBar',
} as const;

export function resolveWhereToWatchEmptyCopy(tab: WhereToWatchTab, hasTeams: boolean): Notice {
  switch (tab) {
    case 'my_teams':
      return hasTeams
        ? { title: t('whereToWatch.teamEmptyTitle'), body: t('whereToWatch.teamEmptyBody') }
        : { title: t('whereToWatch.addTeams'), body: t('whereToWatch.primaryTeamBody') };
    case 'for_you':
      return {
        title: t('whereToWatch.preferencesEmptyTitle'),
        body: t(hasTeams ? 'whereToWatch.preferencesEmptyBody' : 'whereToWatch.primaryTeamSpots'),
      };
    default: {
      const key = EMPTY_KEYS[tab];
      return { title: t(`whereToWatch.${key}EmptyTitle`), body: t(`whereToWatch.${key}EmptyBody`) };
    }
  }
}
