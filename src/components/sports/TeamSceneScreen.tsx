/*
 * Shows the page of one team, chosen by the route's code and an optional cityKey. TeamSceneScreen
 * checks both and picks the page, then TeamScene settles the city and passes it to the parts that
 * depend on it. TeamMatches and TeamGatherings load their own data and report their own failures,
 * so one of them can fail while the rest of the page stays usable.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EntityProfileScreen } from '@/components/entities/EntityProfileScreen';
import { PageSection } from '@/components/event-detail/frame/PageSection';
import { LiveNowLink } from '@/components/live/LiveNowLink';
import { SceneContextVideoRails } from '@/components/pulse/videos/SceneContextVideoRails';
import { FollowButton } from '@/components/social/FollowButton';
import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { formatShortDateTime } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { resolveWorldCupHeroImage } from '@/domain/imagery/sources/cityImages';
import { LOCAL_PRO_TEAM_KEY_PREFIX } from '@/domain/sports/catalogs/localProTeams';
import { localizeMatchup, localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { resolveWorldCupScheduleMatch } from '@/domain/worldCup/tournament/matches';
import { resolveWorldCupTeam, type WorldCupTeam } from '@/domain/worldCup/tournament/teams';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useHasActiveLiveSession } from '@/hooks/live/useActiveLiveSessions';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { useSportsVenuesForAround } from '@/hooks/sports/useMajorSports';
import { useTeamMatches, useTeamScene } from '@/hooks/sports/useTeamScene';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { EventRows } from './EventRows';
import { PlacesToWatch } from './PlacesToWatch';

export function TeamSceneScreen() {
  const { t } = useAppTranslation();
  const code = useRouteParam('code')?.trim();
  const cityKey = useRouteParam('cityKey')?.trim().toLowerCase();
  // This check must come before the World Cup lookup, because codes with this prefix belong to a
  // different catalog and have their own profile screen. The code is trimmed but keeps its case,
  // while cityKey is also put into lower case.
  if (code?.startsWith(LOCAL_PRO_TEAM_KEY_PREFIX))
    return <EntityProfileScreen entityType="team" canonicalKey={code} cityKey={cityKey} />;

  const team = resolveWorldCupTeam(code);
  // A link without a city is fine. A link that names an unsupported city leads to the not-found
  // page, even if the team exists.
  const isCityKnown = !cityKey || getSupportedCity(cityKey) !== undefined;
  // The key remounts the scene when the team changes, so that state such as the number of event
  // rows shown does not carry over to the next team.
  return team && isCityKnown ? (
    <TeamScene key={team.code} team={team} cityKey={cityKey} />
  ) : (
    <RouteNotFoundState title={t('teamScene.notFoundTitle')} message={t('teamScene.notFoundMessage')} />
  );
}

function TeamScene({ team, cityKey: givenCityKey }: { team: WorldCupTeam; cityKey?: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const anchor = useDiscoveryCityAnchor();
  const { session } = useHasActiveLiveSession({ teamId: team.code });
  // The city in the route wins. Otherwise the discovery city is used, but not before it is
  // hydrated, with its backend key preferred over its plain key. The video rails wait until there
  // is a key.
  const cityKey = givenCityKey ?? (anchor.hydrated ? (anchor.backendCityKey ?? anchor.cityKey) : '');
  // The translated name is for the title and the hero. FollowButton gets the untranslated
  // team.label, so the name it receives does not depend on the app language.
  const teamName = localizeTeamName(team.label, t);
  const givenCity = getSupportedCity(givenCityKey)?.city;
  // The name follows the same preference as the key: the localized name of the route's city if
  // there is one, otherwise the label of the discovery city.
  const cityName = givenCity ? localizeStoredCityName(givenCity, givenCityKey, t) : anchor.cityLabel;

  return (
    <Screen title={teamName} onBack={() => goBackOrHome(router)} testID="team-scene">
      <OvV6EditorialHero
        eyebrow={t('teamScene.eyebrow')}
        title={`${team.flagEmoji} ${teamName}`}
        subtitle={t('teamScene.subtitle', { city: cityName })}
        source={resolveWorldCupHeroImage(team.code)}
        minHeight={200}
      />
      <View style={styles.follow}>
        <FollowButton subjectType="team" subjectKey={team.code} displayName={team.label} />
      </View>
      {session && <LiveNowLink session={session} testID="team-scene-live" />}
      <TeamMatches team={team} />
      <TeamGatherings team={team} cityKey={cityKey} />
      {cityKey ? (
        <SceneContextVideoRails cityKey={cityKey} cityLabel={cityName} teamCode={team.code} />
      ) : null}
    </Screen>
  );
}

function TeamMatches({ team }: { team: WorldCupTeam }) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const { value: matches = [], hasFailed, reload } = useTeamMatches(team);
  // Nothing is shown while the first load runs, not even a spinner. The section appears once there
  // are matches or the load has failed, and in the second case it holds the error line with its
  // retry.
  if (matches.length === 0 && !hasFailed) return null;
  // The subtitle joins the kickoff time and the venue city. If formatShortDateTime gives no text
  // for the kickoff, the match's own dateLabel takes its place.
  return (
    <PageSection title={t('teamScene.matches')} testID="team-scene-matches">
      <InlineError message={hasFailed ? t('errors.couldNotLoad') : null} onRetry={() => void reload()} />
      {matches.length > 0 && (
        <ListGroup>
          {matches.map((match) => (
            <ListRow
              key={match.id}
              title={localizeMatchup(match, t)}
              subtitle={joinLine(
                formatShortDateTime(match.kickoffAt, language) || match.dateLabel,
                localizeStoredCityName(match.venueCity ?? '', match.hostCityKey, t),
              )}
              // These are matches of national teams. Only their World Cup matches have a page.
              onPress={
                resolveWorldCupScheduleMatch(match.id)
                  ? () => pushHrefOnce(router, { pathname: '/match/[id]', params: { id: match.id } })
                  : undefined
              }
            />
          ))}
        </ListGroup>
      )}
    </PageSection>
  );
}

/**
 * Used until the scene has a value. It lives outside the component so that its events array stays
 * the same one between renders; a literal inside would hand useListedEvents a new array each time.
 */
const NOBODY: NonNullable<ReturnType<typeof useTeamScene>['value']> = {
  events: [],
  places: [],
  activeNow: 0,
};

/**
 * Shows the team's events, then the places of the scene, then other sports bars around the city.
 * The first two come from one read, so its failure is reported once, in the events section, and
 * the first PlacesToWatch gets no onRetry. The bars come from a second read with its own retry.
 */
function TeamGatherings({ team, cityKey }: { team: WorldCupTeam; cityKey: string }) {
  const { t } = useAppTranslation();
  const { value: scene, isLoading, hasFailed, reload } = useTeamScene(team.code, cityKey);
  const bars = useSportsVenuesForAround(cityKey);
  const { places, activeNow, events: found } = scene ?? NOBODY;
  // The checks below count this list and not the raw one. If the hook returns no events although
  // some were found, the section shows its "no events" text.
  const events = useListedEvents(found);
  // Leaves out bars that the scene already lists. With places a and b and venues b and c, only c
  // remains, so a bar doesn't appear in both lists.
  const otherBars = bars.venues.filter((venue) => !places.some(({ id }) => id === venue.id));
  // Rows, spinner and "no events" text exclude one another, while the error line can stand above
  // rows that are already loaded. The bars wait until the scene has a value or its loading has
  // ended. Shown earlier, a bar could appear in the lower list and then jump to the upper one.
  return (
    <>
      <PageSection
        title={t('teamScene.events')}
        subtitle={activeNow > 0 ? t('teamScene.activeNow', { count: activeNow }) : undefined}
        testID="team-scene-events"
      >
        <InlineError message={hasFailed ? t('matchHub.eventsFailed') : null} onRetry={() => void reload()} />
        {events.length > 0 && <EventRows events={events} source="team-scene" />}
        {events.length === 0 && isLoading && <LoadingState variant="spinner" />}
        {events.length === 0 && !isLoading && !hasFailed && (
          <Text variant="supporting" color="v3TextMuted">
            {t('teamScene.noEvents')}
          </Text>
        )}
      </PageSection>
      <PlacesToWatch title={t('teamScene.places')} places={places} testID="team-scene-places" />
      {(scene || !isLoading) && (
        <PlacesToWatch
          title={t('majorSports.aroundVenues')}
          places={otherBars}
          onRetry={bars.loadError ? () => void bars.refresh() : undefined}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ follow: { alignItems: 'flex-start' } });
