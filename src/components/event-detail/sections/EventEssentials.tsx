/*
 * Answers when and where an event takes place, below a notice about its status if there is one.
 * EventEssentials works out the texts for the date and the place, and Essential draws each as a
 * tile with a title and a note. LifecycleNotice picks at most one notice from the event's status.
 * Missing facts are replaced by fallback texts, so the date and place rows are both always there.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@design/media/Icon';
import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CLOCK_TIME, formatAppDateTime, MONTH_AND_DAY } from '@/core/format/dateText';
import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { describeEventSchedule } from '@/domain/event-detail/eventSchedule';
import { joinLine } from '@/domain/events/labels/displayText';
import type { EventLifecycle } from '@/domain/events/time/eventLifecycle';
import { localizeAddress, localizeStoredCityName } from '@/domain/geography/localizedCityNames';

interface EventEssentialsProps {
  event: EventDetail;
  lifecycle: EventLifecycle;
  /**
   * Used only by the notice, to decide whether to say that the event is full.
   */
  canRsvp: boolean;
}

export function EventEssentials({ event, lifecycle, canRsvp }: EventEssentialsProps) {
  const { t, language } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  // Can be empty when the event has no usable date. Then the title says that the date is still to
  // come, and the tile shows a calendar icon instead of month and day.
  const schedule = describeEventSchedule(event, language);
  // A missing neighbourhood or city is passed on as an empty value, and the city is localized only
  // when there is one.
  const area = joinLine(
    event.neighborhood,
    event.city && localizeStoredCityName(event.city, event.cityKey, t),
  );
  const { allowExactLocation, venueName } = event;
  const address = event.address && localizeAddress(event.address, event.cityKey, t);
  // Avoids saying the same thing twice, since the title is the venue, or else the area. For the
  // venue 'Blue Hall' at '5 Main St', the note is the address. If the venue is itself '5 Main St',
  // the note is the area instead. With neither venue nor address, the title is already the area,
  // so there is no note. The comparison uses the stored address, because the localized one could
  // differ from the venue name in spelling alone.
  const placeNote = address && event.address !== venueName ? address : venueName && area;
  // After an event has ended or was cancelled, don't promise its address. No more guests are approved, and
  // the host may have deleted their account together with the address.
  const isAddressToCome = !allowExactLocation && lifecycle !== 'ended' && lifecycle !== 'cancelled';

  return (
    <View style={styles.essentials}>
      <LifecycleNotice event={event} lifecycle={lifecycle} canRsvp={canRsvp} />
      <Essential
        title={schedule?.date ?? t('myPlansV31.dateTbd')}
        note={schedule?.time}
        testID="event-schedule"
      >
        {schedule ? (
          <>
            <Text variant="tabLabel" color="v3Accent" maxFontSizeMultiplier={1.3} style={styles.month}>
              {schedule.month}
            </Text>
            <Text variant="action" maxFontSizeMultiplier={1.3}>
              {schedule.day}
            </Text>
          </>
        ) : (
          <Icon name="calendar-outline" size={22} color="v3Accent" />
        )}
      </Essential>
      <Essential
        title={venueName || area || t('eventDetail.place.unknown')}
        note={isAddressToCome ? t('eventDetail.place.hidden') : placeNote}
        testID="event-place"
      >
        <Icon
          name={isAddressToCome ? 'lock-closed-outline' : 'location-outline'}
          size={22}
          color="v3Accent"
        />
      </Essential>
    </View>
  );
}

/**
 * The order of the checks is the order of importance, and the first match wins. A cancelled event
 * with a change in review, for example, shows only that it was cancelled. Put a new status where
 * it should rank, not at the end.
 */
function LifecycleNotice({ event, lifecycle, canRsvp }: EventEssentialsProps) {
  const { t, language } = useAppTranslation();
  const { previousStartsAt, timeZone } = event;
  // Use the same clock (12 or 24 hours) as the schedule below. In some languages, `formatShortDateTime` uses the
  // other clock.
  const date = formatAppDateTime(previousStartsAt, { ...MONTH_AND_DAY, ...CLOCK_TIME, timeZone }, language);
  // Both review states come before the lifecycle, so a refused or unreleased event says so even if
  // it has also ended.
  if (event.isRefused) return <Notice tone="warning" message={t('create.hostStudio.refusedNote')} />;
  if (event.isAwaitingReview) return <Notice tone="warning" message={t('eventDetail.status.unreleased')} />;
  if (lifecycle === 'cancelled') return <Notice tone="error" message={t('eventDetail.status.cancelled')} />;
  if (lifecycle === 'postponed')
    return (
      <Notice
        tone="warning"
        message={date ? t('eventDetail.status.postponedFrom', { date }) : t('eventDetail.status.postponed')}
      />
    );
  // Everything below this line concerns events that are still on, so an event that is over never
  // shows as full, sold out or moved.
  if (lifecycle === 'ended') return <Notice icon="time-outline" message={t('eventDetail.status.ended')} />;
  if (event.isChangeAwaitingReview)
    return (
      <Notice
        icon="time-outline"
        message={t(`eventDetail.status.${event.isHosting ? 'ownChangeInReview' : 'changeInReview'}`)}
      />
    );
  // Offer the waitlist only to people who can still join it.
  if (canRsvp && event.isFull && !event.isHosting && !event.requestStatus && event.rsvpIntent !== 'going')
    return <Notice icon="people-outline" message={t('eventDetail.status.full')} />;
  // Reached also by a full event that skipped the notice above, for example because the viewer is
  // the host or already has a request.
  if (event.backendStatus === 'sold_out')
    return <Notice icon="ticket-outline" message={t('eventDetail.status.soldOut')} />;
  // An earlier start that is still unmentioned here means that the event was moved. Without one,
  // there is nothing to report. A postponed event never gets this far, because its own notice
  // already contains that date.
  return date ? <Notice icon="time-outline" message={t('eventDetail.status.rescheduled', { date })} /> : null;
}

/**
 * The tile is hidden from screen readers, because its icon or short date only repeats what the
 * title and note say in words.
 */
function Essential(props: { title: string; note?: string; children: ReactNode; testID: string }) {
  const styles = useEditionStyles(sheet);
  return (
    <View style={styles.row} testID={props.testID}>
      <View aria-hidden style={styles.tile}>
        {props.children}
      </View>
      <View style={styles.words}>
        <Text variant="cardTitle" selectable>
          {props.title}
        </Text>
        {props.note ? (
          <Text variant="supporting" color="v3TextSecondary" selectable>
            {props.note}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

/**
 * The tile has a minimum size and not a fixed one, so it can grow when the month and day are shown
 * in larger text.
 */
const sheet = StyleSheet.create({
  essentials: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 50,
    minHeight: 50,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  month: { textTransform: 'uppercase' },
  words: { flex: 1, gap: 2 },
});
