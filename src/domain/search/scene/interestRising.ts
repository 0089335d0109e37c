import type { Translate, TranslationKey } from '@i18n/translationKey';

import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

import { resolveTeamLabelFromCode } from './parseSceneQuery';
import type { SceneSearchIntentFamily } from './sceneSearchIntent';

/** If at least this many members made a similar search, the app says that others are interested too. */
export const SCENE_DEMAND_SIGNAL_THRESHOLD = 3;

type SceneInterestKind = 'team_watch' | 'watch_party' | 'music_scene' | 'nightlife_tonight' | 'generic';

/** Shown if a search found nothing and enough members recently made a similar search. */
export type SceneInterestRisingCard = {
  kind: SceneInterestKind;
  i18nKey: TranslationKey;
  i18nParams: Record<string, string>;
  actions: { id: string; labelKey: TranslationKey; query: string }[];
  demandCount: number;
};

const TEXTS = {
  team_watch: 'sceneSearch.interestRising.teamWatch',
  watch_party: 'sceneSearch.interestRising.watchParty',
  music_scene: 'sceneSearch.interestRising.musicScene',
  nightlife_tonight: 'sceneSearch.interestRising.nightlifeTonight',
  generic: 'sceneSearch.interestRising.generic',
} as const;

function kindOf(family: SceneSearchIntentFamily, teamLabel: string | undefined): SceneInterestKind {
  if (teamLabel) return 'team_watch';
  if (family === 'team_watch_scene') return 'watch_party';
  return family === 'watch_party' || family === 'music_scene' || family === 'nightlife_tonight'
    ? family
    : 'generic';
}

export function resolveSceneInterestRisingCard(
  search: {
    hasRealResults: boolean;
    demandCount: number;
    intentFamily: SceneSearchIntentFamily;
    teamKeys: readonly string[];
    cityName: string;
  },
  t: Translate,
): SceneInterestRisingCard | null {
  const { demandCount, intentFamily } = search;
  if (search.hasRealResults || demandCount < SCENE_DEMAND_SIGNAL_THRESHOLD) return null;

  const label = resolveTeamLabelFromCode(search.teamKeys[0] ?? '');
  const team = label && localizeTeamName(label, t);
  const watchQuery = team
    ? t('sceneSearch.interestRising.queries.teamWatchParty', { team })
    : t('sceneSearch.interestRising.queries.watchParties');
  const kind = kindOf(intentFamily, team);
  return {
    kind,
    i18nKey: TEXTS[kind],
    i18nParams: {
      city: search.cityName,
      ...(team && { team }),
    },
    actions:
      intentFamily === 'music_scene'
        ? [
            action('start_scene', 'startScene', t('sceneSearch.interestRising.queries.music')),
            action(
              'request_watch_party',
              'requestMusicEvent',
              t('sceneSearch.interestRising.queries.liveMusic'),
            ),
            action('find_soccer_bars', 'findVenues', t('sceneSearch.interestRising.queries.venues')),
          ]
        : [
            action('start_scene', 'startScene', watchQuery),
            action('request_watch_party', 'requestWatchParty', watchQuery),
            action('find_soccer_bars', 'findSoccerBars', t('sceneSearch.interestRising.queries.soccerBars')),
          ],
    demandCount,
  };
}

type ActionLabel = 'startScene' | 'requestMusicEvent' | 'findVenues' | 'requestWatchParty' | 'findSoccerBars';

function action(id: string, label: ActionLabel, query: string) {
  return { id, labelKey: `sceneSearch.interestRising.actions.${label}` as const, query };
}
