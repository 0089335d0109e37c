import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { clockOf, resolveFormatterLocale } from '@/core/format/dateText';
import { getDateTimeFormat } from '@/core/time/formatters';
import { parseInstant } from '@/core/time/instants';
import { isOneOf } from '@/core/values/read';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { getMajorEventFixtureLeagueKey, isSportsGameId } from '@/domain/sports/games/matchRoute';
import { describeScheduledGame } from '@/domain/sports/games/sportsGame';
import type { MajorEvent } from '@/domain/sports/majorEvents/majorEvent';
import {
  type MajorSportsScheduleRow,
  resolveMajorSportsScheduleImage,
} from '@/domain/sports/majorEvents/majorSportsSchedule';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { useStageLabel } from '../useStageLabel';

const TRANSLATED_STATUSES = ['live', 'final', 'postponed', 'cancelled'] as const;
const UNDRAWN_STAGES = ['first_round', 'championship', 'group_stage', 'final'] as const;

interface ScheduleRowCardProps {
  config: MajorEvent;
  row: MajorSportsScheduleRow;
  /** The name of the season or competition. */
  label: string;
  nowMs: number;
}

export function ScheduleRowCard({ config, row, label, nowMs }: ScheduleRowCardProps) {
  const { language } = useAppTranslation();
  const router = useRouter();
  const locale = resolveFormatterLocale(language);
  const { title, facts } = useRowTexts(config, row, locale, nowMs);
  const image = resolveMajorSportsScheduleImage(config, row);
  const opensMatch = isSportsGameId(row.id) || getMajorEventFixtureLeagueKey(config) !== null;
  const day = getDateTimeFormat(locale, {
    weekday: 'short',
    month: 'short',
    day: 'numeric',
    timeZone: 'UTC',
  }).format(Date.parse(`${row.date}T12:00:00Z`));

  return (
    <Card
      onPress={
        opensMatch
          ? () => pushHrefOnce(router, { pathname: '/match/[id]', params: { id: row.id } })
          : undefined
      }
      style={styles.card}
      testID={`major-sports-session-${row.id}`}
    >
      {image && (
        <SceneImage
          source={image.source}
          recyclingKey={`${row.id}:${image.cacheKey}`}
          style={styles.image}
          testID={`major-sports-session-image-${row.id}`}
        />
      )}
      <View style={styles.top}>
        <Badge label={day} tone="neutral" />
        <Text variant="eyebrow" color="v3Accent" numberOfLines={1} style={styles.label}>
          {label.toLocaleUpperCase(language)}
        </Text>
      </View>
      <Text variant="cardTitle">{title}</Text>
      {facts !== '' && (
        <Text variant="supporting" color="v3TextSecondary">
          {facts}
        </Text>
      )}
    </Card>
  );
}

function useRowTexts(config: MajorEvent, row: MajorSportsScheduleRow, locale: string, nowMs: number) {
  const { t } = useAppTranslation();
  const stageOf = useStageLabel();
  const { homeScore, awayScore } = row;

  function describeFixture() {
    const { homeTeam, awayTeam } = row;
    const stage = row.round ?? row.stage;
    if (isOneOf(stage, UNDRAWN_STAGES) && homeTeam === 'TBD') return t(`majorSports.stages.${stage}`);
    return homeTeam && awayTeam ? `${awayTeam} @ ${homeTeam}` : '';
  }
  const nameOf = (team = '') => config.teams?.getTeamByCode(team)?.label ?? team;
  const score =
    typeof homeScore === 'number' && typeof awayScore === 'number' ? `${awayScore}–${homeScore}` : null;
  const isGame = config.experience?.shape === 'team';
  const title = isGame
    ? joinLine(`${nameOf(row.awayTeam)} @ ${nameOf(row.homeTeam)}`, score)
    : (row.titleKey && t(row.titleKey)) || row.title || row.label || describeFixture();

  const start = parseInstant(row.kickoffIso);
  const timeZone = row.timeZone ?? config.experience?.timeZone ?? 'UTC';
  const time =
    start !== null &&
    !row.startTimeTbd &&
    getDateTimeFormat(locale, { ...clockOf(start, timeZone), timeZone }).format(start);

  /** After its start, a game awaits its result. A tournament's session never gets one, so only its time is shown. */
  function describeScheduled() {
    const { startTimeTbd = false, kickoffIso = null } = row;
    const { note } = describeScheduledGame({ startsAt: kickoffIso, startTimeTbd }, nowMs);
    if (start === null || !note) return t('majorSports.status.scheduled');
    return isGame ? t(`sportsGame.status.${note}`) : null;
  }
  const status = isOneOf(row.status, TRANSLATED_STATUSES)
    ? t(`sportsGame.status.${row.status}`)
    : row.status === 'scheduled'
      ? describeScheduled()
      : row.status;
  const facts = joinLine(
    row.weekKey ? t(row.weekKey) : stageOf(row.week),
    time || null,
    row.subtitleKey ? t(row.subtitleKey) : localizeStoredCityName(row.subtitle ?? '', null, t),
    row.startTimeEt && `${row.startTimeEt} ET`,
    row.stadium ?? row.venueName,
    row.tv,
    status,
    row.liveDetail,
  );
  return { title, facts };
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  image: { height: 120, borderRadius: 10 },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  label: { flexShrink: 1 },
});
