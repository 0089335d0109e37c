import { StyleSheet, View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getCalendarDayKey } from '@/core/time/calendarDays';
import type { MajorEvent } from '@/domain/sports/majorEvents/majorEvent';
import {
  type MajorSportsScheduleRow,
  organizeMajorSportsSchedule,
} from '@/domain/sports/majorEvents/majorSportsSchedule';
import { resolveMajorSportsStatusKey } from '@/domain/sports/majorEvents/moments';
import { useClock } from '@/hooks/shell/useClock';
import type { useMajorSportsSchedule } from '@/hooks/sports/useMajorSports';

import { ScheduleRowCard } from './ScheduleRowCard';

interface HubScheduleProps {
  config: MajorEvent;
  schedule: ReturnType<typeof useMajorSportsSchedule>;
  tab: 'today' | 'schedule';
  /** The name of the competition, or of the season's sport. */
  label: string;
}

const NEXT_UP_COUNT = 3;

export function HubSchedule({ config, schedule, tab, label }: HubScheduleProps) {
  const { t } = useAppTranslation();
  const { rows, isLoading, hasError, reload } = schedule;
  const nowMs = useClock();
  const todayKey = getCalendarDayKey(nowMs, config.experience?.timeZone);
  const { today, upcoming, recent } = organizeMajorSportsSchedule(rows, todayKey);
  if (rows.length === 0 && isLoading) return <LoadingState variant="skeleton-feed" bleeds />;

  const later = upcoming.filter(({ date }) => date > todayKey);
  const sections =
    tab === 'today'
      ? [
          { key: 'today' as const, rows: today },
          { key: 'upcoming' as const, rows: today.length > 0 ? [] : later.slice(0, NEXT_UP_COUNT) },
        ]
      : [
          { key: 'upcoming' as const, rows: upcoming },
          { key: 'recent' as const, rows: recent },
        ];
  const isEmpty = sections.every((section) => section.rows.length === 0);

  return (
    <View style={styles.sections} testID={`major-sports-${tab}`}>
      {hasError && <InlineError message={t('majorSports.scheduleFailed')} onRetry={() => void reload()} />}
      {isEmpty && !hasError && <NothingScheduled config={config} hasResults={recent.length > 0} />}
      {sections.map(({ key, rows: sectionRows }) => (
        <ScheduleSection
          key={key}
          config={config}
          title={t(`majorSports.sections.${key}`)}
          rows={sectionRows}
          label={label}
          nowMs={nowMs}
        />
      ))}
    </View>
  );
}

function NothingScheduled({ config, hasResults }: { config: MajorEvent; hasResults: boolean }) {
  const { t } = useAppTranslation();
  const isOver = resolveMajorSportsStatusKey(config.id) === 'majorSports.status.complete';
  const isSeason = config.experience?.shape === 'team';
  const results = hasResults
    ? t('majorSports.resultsUnder', { tab: t('majorSports.tabs.schedule') })
    : undefined;
  return (
    <EmptyState
      variant="card"
      icon="calendar-outline"
      title={
        isOver
          ? t(isSeason ? 'majorSports.seasonOver' : 'majorSports.archivedTitle')
          : t('majorSports.noGamesTitle')
      }
      body={isOver ? results : t('majorSports.noGamesBody')}
    />
  );
}

interface ScheduleSectionProps {
  config: MajorEvent;
  title: string;
  rows: readonly MajorSportsScheduleRow[];
  label: string;
  nowMs: number;
}

function ScheduleSection({ config, title, rows, label, nowMs }: ScheduleSectionProps) {
  if (rows.length === 0) return null;
  return (
    <View style={styles.section}>
      <SectionHeader title={title} />
      {rows.map((row) => (
        <ScheduleRowCard key={row.id} config={config} row={row} label={label} nowMs={nowMs} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ sections: { gap: 24 }, section: { gap: 10 } });
