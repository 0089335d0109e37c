/*
 * Shows a festival's whole programme as a list of days that can be searched and filtered by day,
 * stage and saved sets. The sessions pass through the filters first, then the clock may hide those
 * already over, and what is left is grouped into sections. Clashes between saved sets are worked
 * out apart from the filters. All filter state lives in this screen and starts afresh when it
 * mounts again.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { OvChip } from '@design/buttons/OvChip';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { Screen } from '@design/layout/Screen';
import { useListStart } from '@design/layout/useListStart';
import { useResponsive } from '@design/layout/useResponsive';
import { EmptyState } from '@design/states/EmptyState';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventNotFoundState } from '@/components/events/EventNotFoundState';
import { ListSearchField } from '@/components/lists/ListSearchField';
import { isUuid } from '@/core/text/uuid';
import { isOneOf } from '@/core/values/read';
import { CALLED_OFF_STATUSES } from '@/domain/festivals/festivalSession';
import {
  detectFestivalScheduleOverlaps,
  filterFestivalSessions,
  formatFestivalDayLabel,
  groupFestivalSessionsByDay,
  isFestivalSessionOver,
  listFestivalStages,
} from '@/domain/festivals/scheduleRules';
import { useFestivalScheduleSessions } from '@/hooks/festivals/useFestivalScheduleSessions';
import { useFestivalTitle } from '@/hooks/festivals/useFestivalTitle';
import { useSessionActions } from '@/hooks/festivals/useSessionActions';
import { useClock } from '@/hooks/shell/useClock';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { ScheduleStatus } from './ScheduleStatus';
import { SessionRow } from './SessionRow';

interface FestivalScheduleScreenProps {
  parentEventId: string;
  parentTitle?: string;
}

/**
 * The id is checked out here because hooks cannot be called conditionally: the inner component,
 * with all its loading, mounts only for a well-formed id.
 */
export function FestivalScheduleScreen(props: FestivalScheduleScreenProps) {
  return isUuid(props.parentEventId) ? <Programme {...props} /> : <EventNotFoundState />;
}

function Programme({ parentEventId, parentTitle }: FestivalScheduleScreenProps) {
  const { t, language } = useAppTranslation();
  const router = useRouter();
  const { isCompact } = useResponsive();
  const title = useFestivalTitle(parentEventId, parentTitle);
  const schedule = useFestivalScheduleSessions(parentEventId);
  const { openSession, toggleSave } = useSessionActions(parentEventId, title);
  const nowMs = useClock();
  // An empty string is the value of the "all days" choice, just as 'all' is that of the stage
  // choice below. The first entry in each rail must keep the same value as the initial state, or
  // the rail would open with nothing selected.
  const [festivalDay, setFestivalDay] = useState('');
  const [stage, setStage] = useState('all');
  const [savedOnly, setSavedOnly] = useState(false);
  // Only ever switched on here. Once the user asks for past sets they stay visible, whatever
  // filters are changed afterwards, until the screen is mounted again.
  const [showsPast, setShowsPast] = useState(false);
  const [query, setQuery] = useState('');
  const listRef = useListStart(query);

  const { sessions } = schedule;
  // Built from the full programme, not from the matches, so that choosing a filter does not take
  // away the other days to choose from.
  const days = groupFestivalSessionsByDay(sessions).map(({ festivalDay: value }) => ({
    value,
    label: formatFestivalDayLabel(value, language),
  }));
  const matches = filterFestivalSessions(sessions, { festivalDay, stage, savedOnly, query });
  // Suppose ten sets match and four are not yet over: the six past ones are hidden and the button
  // to show them appears. If none of the ten is still ahead, all ten are listed, since hiding them
  // would leave an empty screen. If all ten are ahead, there is nothing to hide and no button.
  const ahead = matches.filter((session) => !isFestivalSessionOver(session, nowMs));
  // Hide past sets at first. Show them in search results, and if only past sets match the filters.
  const hidesPast = !showsPast && query.trim() === '' && ahead.length > 0 && ahead.length < matches.length;
  // Grouping comes after hiding, so a day whose sets are all over loses its heading too.
  const shown = groupFestivalSessionsByDay(hidesPast ? ahead : matches);
  // This is only the stem of two translation keys; Title and Body are added where it is used. The
  // "none saved" text needs the saved filter on and no saved set in the whole programme. If saved
  // sets exist but the search or another filter excludes them, the "no match" text is the true
  // one.
  const emptyKey =
    savedOnly && !sessions.some(({ saved }) => saved) ? 'festivalHub.noneSaved' : 'festivalHub.noMatch';
  // Starts from all sessions, so a set keeps its clash mark even when the set it collides with is
  // filtered out of view. A set that was called off cannot clash with anything and is left out.
  const planned = sessions.filter(({ saved, status }) => saved && !isOneOf(status, CALLED_OFF_STATUSES));
  // Both sides of each pair are marked. With pairs A–B and B–C the ids are A, B, B, C, and the Set
  // keeps A, B and C for a quick lookup in each row.
  const clashingIds = new Set(detectFestivalScheduleOverlaps(planned).flatMap(({ a, b }) => [a.id, b.id]));

  // Without a save action there is no chip either. On a wide screen it goes into the header, on a
  // compact one among the filters, so it appears once in both cases.
  const savedChip = toggleSave && (
    <OvChip
      compact
      icon="bookmark-outline"
      label={t('festivalHub.mySets')}
      selected={savedOnly}
      onPress={() => setSavedOnly(!savedOnly)}
      style={isCompact ? styles.ownLine : styles.savedChip}
    />
  );
  const filters = (
    <>
      <ListSearchField query={query} onQueryChange={setQuery} label={t('festivalHub.search')} />
      {/* On a narrow screen, the header needs its whole width for the festival's name. */}
      {isCompact && savedChip}
      <ChoiceRail
        bleeds
        label={t('festivalHub.day')}
        choices={[{ value: '', label: t('festivalHub.allDays') }, ...days]}
        value={festivalDay}
        onChange={setFestivalDay}
      />
      <ChoiceRail
        bleeds
        label={t('festivalHub.stage')}
        choices={[{ value: 'all', label: t('festivalHub.allStages') }, ...listFestivalStages(sessions)]}
        value={stage}
        onChange={setStage}
      />
    </>
  );

  // The filters sit in the list's header, so they scroll with it and stay reachable when nothing
  // matches. The header is passed as an element: an inline component would be a new type at each
  // render, and the search field would remount and lose focus while typing. Taps are "handled" so
  // that a row reacts at once while the keyboard is open. The empty card needs sessions to exist,
  // because ScheduleStatus already speaks for an empty programme.
  return (
    <Screen
      scroll={false}
      title={title ?? t('eventRoom.tabs.schedule')}
      onBack={() => goBackOrHome(router)}
      actions={!isCompact && savedChip}
      testID="festival-schedule"
    >
      <SectionList
        ref={listRef}
        sections={shown.map((day) => ({ key: day.festivalDay, data: day.sessions }))}
        renderSectionHeader={({ section }) => (
          <Text role="heading" variant="sectionHeading" style={styles.day}>
            {formatFestivalDayLabel(section.key, language)}
          </Text>
        )}
        renderItem={({ item }) => (
          <SessionRow
            session={item}
            nowMs={nowMs}
            clashes={clashingIds.has(item.id)}
            onOpen={openSession}
            onToggleSave={toggleSave}
          />
        )}
        stickySectionHeadersEnabled={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
        ListHeaderComponent={
          <View style={styles.filters}>
            <ScheduleStatus schedule={schedule} />
            {sessions.length > 0 && filters}
            {hidesPast && (
              <OvActionButton
                tone="secondary"
                icon="time-outline"
                label={t('festivalHub.showPast')}
                onPress={() => setShowsPast(true)}
              />
            )}
          </View>
        }
        ListEmptyComponent={
          sessions.length > 0 ? (
            <EmptyState
              variant="card"
              icon="calendar-outline"
              title={t(`${emptyKey}Title`)}
              body={t(`${emptyKey}Body`)}
            />
          ) : null
        }
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 4, paddingBottom: 48 },
  savedChip: { alignSelf: 'center' },
  ownLine: { alignSelf: 'flex-start' },
  filters: { gap: 10 },
  day: { marginTop: 24, marginBottom: 4 },
});
