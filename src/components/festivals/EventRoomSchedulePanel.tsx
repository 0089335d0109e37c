/*
 * Shows a festival's programme inside its event room, one day at a time. The sessions come from
 * the schedule hook and are grouped by day, while the clock decides which set is on now or next
 * and so which day opens first. Opening and saving a set, and the way to the full schedule, all go
 * through the session actions. Without any day to show, only the status and the now-and-next
 * blocks are left to speak.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PaneScroll } from '@/components/event-room/PaneScroll';
import {
  findNowAndNextSessions,
  formatFestivalDayLabel,
  groupFestivalSessionsByDay,
} from '@/domain/festivals/scheduleRules';
import { useFestivalScheduleSessions } from '@/hooks/festivals/useFestivalScheduleSessions';
import { useSessionActions } from '@/hooks/festivals/useSessionActions';
import { useClock } from '@/hooks/shell/useClock';

import { NowAndNext } from './NowAndNext';
import { ScheduleStatus } from './ScheduleStatus';
import { SessionRow } from './SessionRow';

export function EventRoomSchedulePanel({
  parentEventId,
  parentTitle,
}: {
  parentEventId: string;
  parentTitle?: string;
}) {
  const { t, language } = useAppTranslation();
  const schedule = useFestivalScheduleSessions(parentEventId);
  const { openSchedule, openSession, toggleSave } = useSessionActions(parentEventId, parentTitle);
  const nowMs = useClock();
  // Stays undefined until the user picks a day. Until then the shown day is worked out anew at
  // each render, so it can move on with the clock; a pick then holds against the clock.
  const [chosenDay, setChosenDay] = useState<string>();

  const days = groupFestivalSessionsByDay(schedule.sessions);
  const { now, next } = findNowAndNextSessions(schedule.sessions, nowMs);
  // The order is the user's pick, then the day of the current set, then that of the next one. With
  // nothing on now and the next set on Saturday, Saturday opens. The first day steps in when there
  // is neither, or when the wanted day is no longer in the programme. Only an empty programme
  // leaves this undefined.
  const day =
    days.find(({ festivalDay }) => festivalDay === (chosenDay ?? (now ?? next)?.festivalDay)) ?? days[0];

  return (
    <PaneScroll testID="event-room-schedule">
      <ScheduleStatus schedule={schedule} />
      <NowAndNext sessions={schedule.sessions} nowMs={nowMs} onOpen={openSession} />
      {day && (
        <>
          <ChoiceRail
            bleeds
            label={t('festivalHub.day')}
            choices={days.map(({ festivalDay }) => ({
              value: festivalDay,
              label: formatFestivalDayLabel(festivalDay, language),
            }))}
            value={day.festivalDay}
            onChange={setChosenDay}
          />
          <View>
            {day.sessions.map((session) => (
              <SessionRow
                key={session.id}
                session={session}
                nowMs={nowMs}
                onOpen={openSession}
                onToggleSave={toggleSave}
              />
            ))}
          </View>
          <OvActionButton label={t('festivalHub.fullSchedule')} onPress={openSchedule} />
        </>
      )}
    </PaneScroll>
  );
}
