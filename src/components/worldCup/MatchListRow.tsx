import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useStageLabel } from '@/components/sports/useStageLabel';
import { formatShortDateTime } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { WorldCupMatchSummary } from '@/domain/worldCup/matchSummaries';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { resolveWorldCupMatchStatus, type WorldCupMatch } from '@/domain/worldCup/tournament/matches';
import { getTeamFlagEmoji } from '@/domain/worldCup/tournament/teams';
import { useClock } from '@/hooks/shell/useClock';

interface MatchListRowProps {
  match: WorldCupMatch &
    Partial<Pick<WorldCupMatchSummary, 'watchPartyCount' | 'topSpot' | 'trendingTeamLabel'>>;
  onPress: (matchId: string) => void;
}

export const MatchListRow = memo(function MatchListRow({ match, onPress }: MatchListRowProps) {
  const { t, language } = useAppTranslation();
  const stageOf = useStageLabel();
  const { id, watchPartyCount = 0, topSpot, trendingTeamLabel } = match;
  const status = resolveWorldCupMatchStatus(match, useClock());
  return (
    <Card onPress={() => onPress(id)} style={styles.card} testID={`world-cup-list-match-${id}`}>
      <View style={styles.top}>
        <Text variant="metadata" color="v3TextMuted" style={styles.stage}>
          {stageOf(match.stage)}
        </Text>
        {status === 'live' && <Badge tone="live" label={t('sportsGame.status.live')} />}
        {status === 'final' && <Badge tone="neutral" label={t('sportsGame.status.final')} />}
      </View>
      <Text variant="cardTitle">
        {[match.homeTeam, match.awayTeam]
          .map((team) => withFlag(team, localizeTeamName(team, t)))
          .join(` ${t('matchHub.versus')} `)}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {joinLine(
          formatShortDateTime(match.kickoffIso, language),
          localizeStoredCityName(match.venueCity, match.hostCityKey, t),
        )}
      </Text>
      {watchPartyCount > 0 && (
        <Text variant="supporting" color="v3Accent">
          {joinLine(t('worldCup.watchPartiesNearYou', { count: watchPartyCount }), trendingTeamLabel)}
        </Text>
      )}
      {topSpot ? (
        <Text variant="metadata" color="v3TextMuted" numberOfLines={1}>
          {t('worldCup.topSpot', { spot: topSpot })}
        </Text>
      ) : null}
    </Card>
  );
});

function withFlag(team: string, name: string): string {
  const flag = getTeamFlagEmoji(team);
  return flag ? `${flag} ${name}` : name;
}

const styles = StyleSheet.create({
  card: { gap: 4, marginBottom: 10 },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 22 },
  stage: { flexShrink: 1 },
});
