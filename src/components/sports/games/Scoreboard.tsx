import { StyleSheet, View } from 'react-native';

import { LiveText } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CLOCK_TIME, formatAppDateTime } from '@/core/format/dateText';
import {
  describeSportsGameStatus,
  type SportsGameDetail,
  type SportsGameTeam,
  sportsGameAbbreviation,
} from '@/domain/sports/games/sportsGame';

export function Scoreboard({ game }: { game: SportsGameDetail }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { home, away, homeScore, awayScore } = game;
  const hasScore = homeScore !== null && awayScore !== null;
  const names = { home: home.name, away: away.name };

  return (
    <View
      accessible
      role="img"
      aria-label={
        hasScore
          ? t('sportsGame.scoreA11y', { ...names, homeScore, awayScore })
          : t('sportsGame.matchupA11y', names)
      }
      style={styles.board}
      testID="sports-game-scoreboard"
    >
      <TeamColumn team={away} score={hasScore ? awayScore : null} />
      <Text variant="label" color="v3TextMuted" style={styles.at}>
        {t('sportsGame.at')}
      </Text>
      <TeamColumn team={home} score={hasScore ? homeScore : null} />
    </View>
  );
}

function TeamColumn({ team, score }: { team: SportsGameTeam; score: number | null }) {
  return (
    <View style={sheet.team}>
      <Text variant="screenTitle" maxFontSizeMultiplier={1.3}>
        {sportsGameAbbreviation(team)}
      </Text>
      <Text variant="supporting" color="v3TextSecondary" numberOfLines={2} style={sheet.name}>
        {team.name}
      </Text>
      {score !== null && (
        <Text variant="display" maxFontSizeMultiplier={1.3} style={sheet.score}>
          {score}
        </Text>
      )}
    </View>
  );
}

const START = {
  weekday: 'short',
  month: 'short',
  day: 'numeric',
  ...CLOCK_TIME,
  timeZoneName: 'short',
} as const;

function useStatusLine(game: SportsGameDetail, nowMs: number) {
  const { t, language } = useAppTranslation();
  const status = describeSportsGameStatus(game, nowMs);
  switch (status.kind) {
    case 'live': {
      if (!status.stale)
        return { text: status.detail ?? t('sportsGame.status.live'), color: 'v3Accent' } as const;
      const time = formatAppDateTime(status.updatedAt, CLOCK_TIME, language) || '—';
      return { text: t('sportsGame.status.liveStale', { time }), color: 'createWarning' } as const;
    }
    case 'final':
      return { text: status.detail ?? t('sportsGame.status.final'), color: 'v3TextSecondary' } as const;
    case 'postponed':
    case 'cancelled':
      return { text: t(`sportsGame.status.${status.kind}`), color: 'createWarning' } as const;
    default: {
      const time = formatAppDateTime(status.startsAt, START, language);
      return {
        text: t(`sportsGame.status.${status.note ?? 'scheduled'}`, { time }),
        color: status.note === 'awaitingResult' ? 'createWarning' : 'v3TextSecondary',
      } as const;
    }
  }
}

export function StatusLine({ game, nowMs }: { game: SportsGameDetail; nowMs: number }) {
  const { text, color } = useStatusLine(game, nowMs);
  return (
    <LiveText onlyChanges variant="action" color={color} style={sheet.status} testID="sports-game-status">
      {text}
    </LiveText>
  );
}

const sheet = StyleSheet.create({
  board: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 8,
    padding: 20,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  team: { flex: 1, alignItems: 'center', gap: 6 },
  at: { paddingTop: 10 },
  name: { textAlign: 'center' },
  score: { fontVariant: ['tabular-nums'] },
  status: { textAlign: 'center' },
});
