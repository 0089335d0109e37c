/*
 * Shows how many people are going, who some of them are, and the way into the event's room.
 * Everything comes from the page state, including the callbacks, so this section loads nothing
 * itself. The figures are always shown, while the rows below them depend on the counts and on
 * whether a room can be opened. If the plans are unavailable, an error with a retry appears
 * between the two.
 */
import { StyleSheet, View } from 'react-native';

import { useResponsive } from '@design/layout/useResponsive';
import { Avatar } from '@design/media/Avatar';
import { InlineError } from '@design/states/InlineError';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventSocialMetrics } from '@/components/events/EventSocialMetrics';
import type { EventPageState } from '@/hooks/event-detail/useEventPage';

import { PageSection } from '../frame/PageSection';

/**
 * `isAhead` only changes the wording under the names, and only while nobody is checked in.
 */
export function EventPeopleSection({ page, isAhead }: { page: EventPageState; isAhead: boolean }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { counts, attendees, checkIn, onViewAttendees, onOpenRoom } = page;
  const { isCompact } = useResponsive();
  // Used for both the faces and the names, so the two always match. Of each name only the part
  // before the first space is shown: 'Ana Ruiz' and 'Ben Cole' become 'Ana, Ben'. While the list
  // is empty, a general title and an icon take their place.
  const shown = attendees.slice(0, isCompact ? 2 : 3);
  // The count loads before the names. So reserve the names' row as soon as the count is known.
  const isAnyoneGoing = counts.goingCount > 0;
  // Either a text or false, so it can be used directly as a condition. If someone is going, it
  // replaces the subtitle of the names' row. If the going count is 0 but people are checked in, it
  // gets a row of its own.
  const hereNow =
    checkIn.hereNowCount > 0 && t('eventDetail.people.hereNow', { people: checkIn.hereNowCount });

  return (
    <PageSection title={t('eventDetail.people.title')}>
      <EventSocialMetrics
        counts={counts}
        updating={page.isRefreshing}
        onGoingPress={onViewAttendees}
        onCommentsPress={page.onViewComments}
      />
      {page.confidence.plans === 'unavailable' && (
        <InlineError message={t('eventDetail.metrics.failed')} onRetry={page.refresh} />
      )}
      {(isAnyoneGoing || hereNow || onOpenRoom) && (
        <ListGroup>
          {isAnyoneGoing && (
            <ListRow
              title={
                shown.map(({ displayName }) => displayName.split(' ')[0]).join(', ') || t('events.going')
              }
              icon={shown.length > 0 ? undefined : 'people-outline'}
              subtitle={hereNow || t(isAhead ? 'a11y.viewAttendees' : 'eventDetail.people.guestList')}
              numberOfLines={1}
              onPress={onViewAttendees}
              leading={
                shown.length > 0 && (
                  <View aria-hidden style={styles.faces}>
                    {shown.map(({ userId, avatarUrl, displayName }) => (
                      <View key={userId} style={styles.face}>
                        <Avatar uri={avatarUrl} name={displayName} size={32} />
                      </View>
                    ))}
                  </View>
                )
              }
            />
          )}
          {!isAnyoneGoing && hereNow && <ListRow icon="people-outline" title={hereNow} />}
          {onOpenRoom && (
            <ListRow
              icon="chatbubbles-outline"
              title={t('myPlansV6.openEventRoom')}
              subtitle={t('eventDetail.people.roomHint')}
              onPress={onOpenRoom}
              testID="event-open-room"
            />
          )}
        </ListGroup>
      )}
    </PageSection>
  );
}

/**
 * The left padding cancels the negative margin of the first face, so the group starts at the edge.
 * A 32-point avatar with a 2-point border on each side is 36 wide, and the radius of 18 makes it a
 * circle. Each further face starts 24 after the one before, so three faces take 84. The border has
 * the panel's colour and separates the faces where they overlap.
 */
const sheet = StyleSheet.create({
  faces: { flexDirection: 'row', paddingLeft: 12 },
  face: { marginLeft: -12, borderRadius: 18, borderWidth: 2, borderColor: Colors.v3Panel },
});
