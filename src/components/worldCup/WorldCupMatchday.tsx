/*
 * Builds the World Cup matchday section: a hero text about the user's teams, an error line, live
 * alerts, the first matches and tiles that lead to the full lists. One feed state supplies all of
 * it, and the parent controls it through two flags: isActive tells the feed hook whether the
 * section is in view, and isRefreshing starts a reload. Alerts and HubLists only render what they
 * are handed, apart from the navigation in HubLists.
 */
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon, type IconName } from '@design/media/Icon';
import { InlineError } from '@design/states/InlineError';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { formatWorldCupHomeMeta, WORLD_CUP_COPY } from '@i18n/copy/worldCup';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PlainHref } from '@/domain/shell/routeHref';
import { getMatchdayHomeHeroCopy } from '@/domain/worldCup/tournament/header';
import { localizeMatchup, localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { useWorldCupFeed, type WorldCupFeedState } from '@/hooks/worldCup/useWorldCupFeed';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { MatchListRow } from './MatchListRow';

/**
 * Only this many matches appear in the section; the matches tile still counts the whole list. A
 * shorter list simply shows fewer rows.
 */
const FIRST_MATCHES = 2;

interface WorldCupMatchdayProps {
  isActive: boolean;
  isRefreshing: boolean;
}

export function WorldCupMatchday({ isActive, isRefreshing }: WorldCupMatchdayProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const state = useWorldCupFeed({ isInView: isActive });
  const { feed, teams, cityLabel, isUnavailable, isOutdated } = state;
  const { counts, personalizedLiveBullets } = feed.summary;
  // While loading or unavailable, the counts do not yet describe anything real. The subtitle is
  // then shown only if there is a primary team to talk about.
  const isCounted = !state.isLoading && !isUnavailable;

  // An effect event reads the latest state without being a dependency. The effect therefore
  // reloads once when isRefreshing turns true, not again each time the feed state changes during
  // that reload.
  const refresh = useEffectEvent(() => void state.refresh());
  useEffect(() => {
    if (isRefreshing) refresh();
  }, [isRefreshing]);

  // This is the untranslated label, because it is compared with the team names in the feed.
  // Translation happens only afterwards, for the hero text; translating earlier would break the
  // match in other languages.
  const primaryTeam = teams.primaryTeam?.label;
  // Takes the first hit in feed order, home or away. A match in progress also qualifies, since
  // only 'final' is passed over.
  const next = feed.matches.find(
    ({ homeTeam, awayTeam, matchStatus }) =>
      matchStatus !== 'final' && (homeTeam === primaryTeam || awayTeam === primaryTeam),
  );
  // The spread hands over the counts under their own names, and two of them are added again under
  // the names that the formatter reads: supporterSceneCount as supporterScenesByTeam and
  // liveNowCount as liveScenes.
  const hero = getMatchdayHomeHeroCopy({
    primaryTeam: primaryTeam && localizeTeamName(primaryTeam, t),
    followedTeams: teams.followedTeams.map(({ label }) => localizeTeamName(label, t)),
    metroLabel: cityLabel,
    liveLabel: formatWorldCupHomeMeta({
      ...counts,
      supporterScenesByTeam: counts.supporterSceneCount,
      liveScenes: counts.liveNowCount,
    }),
    nextPrimaryMatchLabel: next && localizeMatchup(next, t),
  });

  return (
    <View style={styles.section} testID="world-cup-matchday">
      <SectionHeader
        title={hero.heroTitle}
        subtitle={isCounted || primaryTeam ? hero.heroSubtitle : undefined}
      />
      {hero.heroMeta && (
        <Text variant="metadata" color="v3TextMuted">
          {hero.heroMeta}
        </Text>
      )}
      <InlineError
        message={isUnavailable || isOutdated ? t('worldCup.unavailableTitle') : null}
        onRetry={() => void state.refresh()}
      />
      {personalizedLiveBullets.length > 0 && <Alerts texts={personalizedLiveBullets} />}
      <View>
        {feed.matches.slice(0, FIRST_MATCHES).map((match) => (
          <MatchListRow
            key={match.id}
            match={match}
            onPress={(id) => pushHrefOnce(router, { pathname: '/match/[id]', params: { id } })}
          />
        ))}
      </View>
      <HubLists feed={feed} />
    </View>
  );
}

/**
 * The text itself is the key, so the same alert must not occur twice.
 */
function Alerts({ texts }: { texts: readonly string[] }) {
  return (
    <Card testID="world-cup-alerts">
      {texts.map((text) => (
        <View key={text} style={sheet.alert}>
          <Icon name="flash" size={16} color="v3Accent" />
          <Text variant="supporting" style={sheet.alertText}>
            {text}
          </Text>
        </View>
      ))}
    </Card>
  );
}

/**
 * Leave count out for a list whose size is not known here; its tile then shows only the label.
 */
interface HubList {
  href: PlainHref;
  icon: IconName;
  label: string;
  count?: number;
}

function HubLists({ feed: { matches, sections, summary } }: Pick<WorldCupFeedState, 'feed'>) {
  const { t } = useAppTranslation();
  const router = useRouter();
  // Hides the module's styles constant inside this component; the tiles need the themed form of
  // sheet.
  const styles = useEditionStyles(sheet);
  const { pipeline } = WORLD_CUP_COPY;
  const lists: HubList[] = [
    {
      href: '/world-cup/matches',
      icon: 'football-outline',
      label: t('worldCup.todaysMatchesTitle'),
      count: matches.length,
    },
    {
      href: '/world-cup/watch-parties',
      icon: 'tv-outline',
      label: t('worldCup.watchParties.title'),
      count: summary.counts.watchPartyCount,
    },
    {
      href: '/world-cup/live',
      icon: 'radio-outline',
      label: t('worldCup.liveScenesTitle'),
      count: sections.live_supporter_scenes.length,
    },
    {
      href: '/world-cup/hot',
      icon: 'flame-outline',
      label: pipeline.hottestScenesTitle,
      count: sections.hottest_scenes.length,
    },
    {
      href: '/world-cup/fan-zones',
      icon: 'megaphone-outline',
      label: pipeline.officialFanZonesTitle,
      count: sections.official_fan_zones.length,
    },
    {
      href: '/world-cup/fan-events',
      icon: 'calendar-outline',
      label: t('worldCup.fanEventsTitle'),
      count: sections.fan_events.length,
    },
    { href: '/world-cup/countries', icon: 'people-outline', label: t('worldCup.gathering.title') },
    { href: '/world-cup/country-hubs', icon: 'flag-outline', label: t('worldCup.countryHubsTitle') },
    { href: '/world-cup/country-bars', icon: 'beer-outline', label: t('worldCup.countryBarsTitle') },
  ];
  // A count of 0 is hidden just like a missing one. The test id drops the leading slash and turns
  // the next into a dash: '/world-cup/hot' becomes 'matchday-to-world-cup-hot'. Only one slash is
  // replaced, so a deeper path would keep the others.
  return (
    <View style={styles.lists}>
      {lists.map(({ href, icon, label, count }) => (
        <Touchable
          key={href}
          onPress={() => router.push(href)}
          style={styles.list}
          testID={`matchday-to-${href.slice(1).replace('/', '-')}`}
        >
          <Icon name={icon} size={20} color="v3Accent" />
          <Text variant="label" style={styles.listLabel}>
            {label}
          </Text>
          {count ? (
            <Text variant="metadata" color="v3TextMuted">
              {count}
            </Text>
          ) : null}
        </Touchable>
      ))}
    </View>
  );
}

/**
 * Two tiles take 90% of the width plus the gap, and a third never fits. As the tiles may grow, the
 * last of the nine fills its row alone.
 */
const sheet = StyleSheet.create({
  alert: { flexDirection: 'row', gap: 8 },
  alertText: { flex: 1 },
  lists: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  list: {
    flexDirection: 'row',
    alignItems: 'center',
    flexGrow: 1,
    gap: 8,
    // Two in each row, even on the smallest phone.
    flexBasis: '45%',
    minHeight: 56,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  listLabel: { flex: 1 },
});

const styles = StyleSheet.create({ section: { gap: 12 } });
