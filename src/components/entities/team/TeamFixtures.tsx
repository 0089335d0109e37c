import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import type { TranslationKey } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { formatAppDateTime, formatShortDateTime } from '@/core/format/dateText';
import { isOneOf } from '@/core/values/read';
import type { LocalProTeamMatchdayProfile, TeamFixture } from '@/domain/entities/teamMatchday';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

const FIXTURES_PER_PAGE = 30;
const CHANGED = ['live', 'postponed'] as const;
const DAY = { weekday: 'short', month: 'short', day: 'numeric' } as const;

function FixtureCard({ fixture, showScore = false }: { fixture: TeamFixture; showScore?: boolean }) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const { status, homeScore, awayScore, broadcastNetworks: networks } = fixture;
  const lines = [
    (showScore || status === 'live') && homeScore !== null && awayScore !== null
      ? `${fixture.awayTeamName} ${awayScore} – ${homeScore} ${fixture.homeTeamName}`
      : '',
    joinLine(fixture.venueName, localizeStoredCityName(fixture.cityName ?? '', null, t)),
    networks.length > 0 ? t('entityProfile.team.broadcast', { networks: networks.join(', ') }) : '',
  ].filter(Boolean);
  const { startsAt, startTimeTbd } = fixture;
  const when = isOneOf(status, CHANGED)
    ? t(`sportsGame.status.${status}`)
    : startTimeTbd && status === 'scheduled'
      ? joinLine(formatAppDateTime(startsAt, DAY, language), t('sportsGame.status.timeTbd'))
      : formatShortDateTime(startsAt, language);

  return (
    <Card
      onPress={() => pushHrefOnce(router, { pathname: '/match/[id]', params: { id: fixture.id } })}
      style={styles.card}
      testID={`team-fixture-${fixture.id}`}
    >
      <Text variant="cardTitle">
        {t(fixture.isHome ? 'entityProfile.team.vsOpponent' : 'entityProfile.team.atOpponent', {
          opponent: fixture.opponentName,
        })}
      </Text>
      <Text variant="supporting" color="v3Accent">
        {when}
      </Text>
      {lines.map((line) => (
        <Text key={line} variant="supporting" color="v3TextSecondary">
          {line}
        </Text>
      ))}
    </Card>
  );
}

export function TeamMatchdayOverview({ profile }: { profile: LocalProTeamMatchdayProfile }) {
  const { t } = useAppTranslation();
  const { team, upcoming } = profile;
  const nextGame = upcoming.find(({ status }) => status !== 'postponed');
  let heading: TranslationKey = nextGame ? 'entityProfile.team.nextGame' : 'entityProfile.team.noUpcoming';
  if (nextGame?.status === 'live') heading = 'home.happeningNow';
  return (
    <PageSection
      title={t('entityProfile.team.matchdayTitle')}
      subtitle={joinLine(
        team.leagueName,
        localizeStoredCityName(team.cityName ?? '', null, t),
        team.countryCode,
      )}
      testID="entity-team-matchday-overview"
    >
      <Text variant="label" color="v3TextMuted">
        {t(heading)}
      </Text>
      {nextGame && <FixtureCard fixture={nextGame} />}
    </PageSection>
  );
}

interface TeamFixtureListProps {
  fixtures: readonly TeamFixture[];
  kind: 'upcoming' | 'past';
}

export function TeamFixtureList({ fixtures, kind }: TeamFixtureListProps) {
  const { t } = useAppTranslation();
  const [shown, setShown] = useState(FIXTURES_PER_PAGE);
  return (
    <View style={styles.list} testID={`team-fixtures-${kind}`}>
      {fixtures.slice(0, shown).map((fixture) => (
        <FixtureCard key={fixture.id} fixture={fixture} showScore={kind === 'past'} />
      ))}
      {fixtures.length > shown && (
        <GhostButton
          label={t('entityProfile.showMore')}
          onPress={() => setShown(shown + FIXTURES_PER_PAGE)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ card: { gap: 4 }, list: { gap: 10 } });
