import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { Badge } from '@design/surfaces/Badge';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { CLOCK_TIME, formatAppDateTime } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import { PRO_LEAGUES } from '@/domain/sports/catalogs/proLeagues';
import type { TodaySportsEvent } from '@/domain/sports/schedule/todaySports';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

interface TodayGamesProps {
  games: readonly TodaySportsEvent[];
  /** An older answer, of which only games still to come are left. */
  isStale: boolean;
}

const FIRST_COUNT = 4;

export function TodayGames({ games, isStale }: TodayGamesProps) {
  const { t } = useAppTranslation();
  const [showsAll, setShowsAll] = useState(false);
  if (games.length === 0) return null;

  return (
    <PageSection title={t('matchday.todayGames')} testID="matchday-today-games">
      {isStale && (
        <Text variant="supporting" color="v3TextMuted">
          {t('matchday.todayGamesStale')}
        </Text>
      )}
      <ListGroup>
        {(showsAll ? games : games.slice(0, FIRST_COUNT)).map((game) => (
          <GameRow key={game.id} game={game} />
        ))}
      </ListGroup>
      {!showsAll && games.length > FIRST_COUNT && (
        <GhostButton
          label={t('matchday.showAllGames', { count: games.length })}
          onPress={() => setShowsAll(true)}
        />
      )}
    </PageSection>
  );
}

function GameRow({ game }: { game: TodaySportsEvent }) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const isLive = game.status === 'live';
  const isOff = game.status === 'postponed' || game.status === 'cancelled';
  const state = isOff
    ? t(`sportsGame.status.${game.status as 'postponed' | 'cancelled'}`)
    : formatAppDateTime(game.startsAt, CLOCK_TIME, language);

  return (
    <ListRow
      title={`${game.awayTeam} @ ${game.homeTeam}`}
      subtitle={joinLine(
        PRO_LEAGUES[game.leagueKey].name,
        game.status === 'final' ? t('sportsGame.status.final') : state,
      )}
      trailing={
        <View style={styles.signs}>
          {isLive && <Badge tone="live" label={t('sportsGame.status.live')} />}
          {game.isFavorite && <Badge icon="star" label={t('matchday.yourTeam')} />}
        </View>
      }
      onPress={() => pushHrefOnce(router, { pathname: '/match/[id]', params: { id: game.id } })}
      testID={`matchday-game-${game.id}`}
    />
  );
}

const styles = StyleSheet.create({ signs: { alignItems: 'flex-end', gap: 4 } });
