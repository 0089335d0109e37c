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
import { isOneOf } from '@/core/values/read';
import { joinLine } from '@/domain/events/labels/displayText';
import { PRO_LEAGUES } from '@/domain/sports/catalogs/proLeagues';
import { describeScheduledGame } from '@/domain/sports/games/sportsGame';
import type { TodaySportsEvent } from '@/domain/sports/schedule/todaySports';
import { useHeldWhilePressed } from '@/hooks/reads/useHeldWhilePressed';
import { useClock } from '@/hooks/shell/useClock';
import type { TodayGamesNotice } from '@/hooks/sports/useTodayGames';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

interface TodayGamesProps {
  games: readonly TodaySportsEvent[];
  notice: TodayGamesNotice;
}

const FIRST_COUNT = 4;
const SETTLED = ['final', 'postponed', 'cancelled'] as const;
const isSettled = ({ status }: TodaySportsEvent) => isOneOf(status, SETTLED);

export function TodayGames({ games: current, notice }: TodayGamesProps) {
  const { t } = useAppTranslation();
  const [showsAll, setShowsAll] = useState(false);
  const [games, holdWhilePressed] = useHeldWhilePressed(current, String(showsAll));
  const nowMs = useClock();
  if (games.length === 0) return null;

  const open = games.filter((game) => !isSettled(game));
  const first = (open.length > 0 ? open : games).slice(0, FIRST_COUNT);
  return (
    <PageSection title={t('matchday.todayGames')} testID="matchday-today-games">
      {notice && (
        <Text variant="supporting" color="v3TextMuted">
          {t(`matchday.${notice}`)}
        </Text>
      )}
      <View {...holdWhilePressed}>
        <ListGroup>
          {(showsAll ? games : first).map((game) => (
            <GameRow key={game.id} game={game} nowMs={nowMs} />
          ))}
        </ListGroup>
      </View>
      {!showsAll && games.length > first.length && (
        <GhostButton
          label={t('matchday.showAllGames', { count: games.length })}
          onPress={() => setShowsAll(true)}
        />
      )}
    </PageSection>
  );
}

function GameRow({ game, nowMs }: { game: TodaySportsEvent; nowMs: number }) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const { status, startsAt, startTimeTbd = false } = game;
  const isLive = status === 'live';
  const { note } = describeScheduledGame({ startsAt, startTimeTbd }, nowMs);
  const settled = isOneOf(status, SETTLED) ? status : null;
  const said = settled ?? (isLive ? null : note);

  return (
    <ListRow
      title={`${game.awayTeam} @ ${game.homeTeam}`}
      subtitle={joinLine(
        PRO_LEAGUES[game.leagueKey].name,
        said ? t(`sportsGame.status.${said}`) : formatAppDateTime(startsAt, CLOCK_TIME, language),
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
