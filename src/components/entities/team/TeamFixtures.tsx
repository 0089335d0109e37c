import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { formatShortDateTime } from '@/core/format/dateText';
import type { LocalProTeamMatchdayProfile, TeamFixture } from '@/domain/entities/teamMatchday';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

const FIXTURES_PER_PAGE = 30;

function FixtureCard({ fixture, showScore = false }: { fixture: TeamFixture; showScore?: boolean }) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const { homeScore, awayScore, broadcastNetworks: networks } = fixture;
  const lines = [
    showScore && homeScore !== undefined && awayScore !== undefined
      ? `${fixture.awayTeamName} ${awayScore} – ${homeScore} ${fixture.homeTeamName}`
      : '',
    joinLine(fixture.venueName, localizeStoredCityName(fixture.cityName ?? '', null, t)),
    networks.length > 0 ? t('entityProfile.team.broadcast', { networks: networks.join(', ') }) : '',
  ].filter(Boolean);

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
        {formatShortDateTime(fixture.startsAt, language) || fixture.startsAt}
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
  const [nextGame] = upcoming;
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
        {t(nextGame ? 'entityProfile.team.nextGame' : 'entityProfile.team.noUpcoming')}
      </Text>
      {nextGame && <FixtureCard fixture={nextGame} />}
    </PageSection>
  );
}

interface TeamFixtureListProps {
  fixtures: readonly TeamFixture[];
  kind: 'upcoming' | 'past';
}

/** A season has many games, so that they come in portions. */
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
