/*
 * Draws the home feed's card for one festival, with its title, time and city, the sets on now and
 * next, and two buttons. The hub event supplies the id under which the sessions are loaded, and
 * the clock decides between the wording for a festival ahead and one that has begun. Pressing the
 * title or the join button hands the hub back to the parent, while sets and the schedule open
 * through the session actions.
 */
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { Card } from '@design/surfaces/Card';
import { OvEyebrow } from '@design/text/Eyebrow';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getNavigableEventId } from '@/domain/events/eventRoutes';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveDiscoveryEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useFestivalScheduleSessions } from '@/hooks/festivals/useFestivalScheduleSessions';
import { useSessionActions } from '@/hooks/festivals/useSessionActions';
import { useClock } from '@/hooks/shell/useClock';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { NowAndNext } from './NowAndNext';

type FestivalScheduleHomeTeaserProps = {
  hub: DiscoveryEvent;
  /**
   * When missing or blank, the city stored with the hub's venue is shown in its place.
   */
  cityName?: string | null;
  onPressHub: (hub: DiscoveryEvent) => void;
};

/** Reads the programme and the clock itself, so that each tick redraws only this card and not the whole feed. */
export function FestivalScheduleHomeTeaser({ hub, cityName, onPressHub }: FestivalScheduleHomeTeaserProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  // Can be empty if the hub has no id to navigate to. The schedule hook takes that as it is, but
  // the actions hook needs a string, and neither call may be skipped, because hooks must run in
  // the same order at every render.
  const hubId = getNavigableEventId(hub);
  const { sessions } = useFestivalScheduleSessions(hubId);
  const { openSchedule, openSession } = useSessionActions(hubId ?? '', hub.title);
  const nowMs = useClock();
  // Both times are milliseconds since 1970, and a start exactly equal to the clock counts as
  // begun. A start time that cannot be parsed gives NaN, for which the comparison is false, so the
  // card keeps the wording for a festival ahead.
  const hasBegun = Date.parse(hub.startTime) <= nowMs;
  // The start is formatted in the event's own time zone, so a reader elsewhere sees the hour that
  // applies at the venue.
  const when = hasBegun
    ? t('home.festivalLiveToday')
    : formatEventTime(hub.startTime, { timeZone: resolveDiscoveryEventTimeZone(hub) });

  return (
    <View style={styles.section} testID="festival-teaser">
      <SectionHeader title={t(hasBegun ? 'home.festivalHappeningNow' : 'home.festivalAhead')} />
      <Card style={styles.card}>
        <Touchable role="link" onPress={() => onPressHub(hub)} style={styles.hub}>
          <Text variant="photoTitle" numberOfLines={2}>
            {hub.title}
          </Text>
          <OvEyebrow>
            {joinLine(
              when,
              cityName?.trim() || localizeStoredCityName(hub.venue.location.city, hub.cityKey, t),
            )}
          </OvEyebrow>
        </Touchable>
        <NowAndNext sessions={sessions} nowMs={nowMs} onOpen={openSession} />
        <View style={styles.buttons}>
          <OvActionButton
            tone="secondary"
            label={t('festivalHub.viewSchedule')}
            onPress={openSchedule}
            style={styles.button}
          />
          <OvActionButton
            label={t('home.festivalJoin')}
            onPress={() => onPressHub(hub)}
            style={styles.button}
          />
        </View>
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10 },
  card: { gap: 12 },
  hub: { gap: 4 },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { flex: 1 },
});
