/*
 * Draws one of the creator's events as a card with cover, badges, time, place and actions. The
 * status is first worked out for the current time and put into a copy of the event, and the
 * badges, the metrics and the action menu all read that copy. The look from the settings decides
 * on frame, padding, picture and category. Presses go back to the parent, which opens the event or
 * its menu.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Badge } from '@design/surfaces/Badge';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventTrustBadge } from '@/components/events/card/trustMarks';
import { EventCardBody } from '@/components/events/EventCardBody';
import { EventSocialMetrics } from '@/components/events/EventSocialMetrics';
import { isOneOf } from '@/core/values/read';
import { getCreateCategoryRule } from '@/domain/create/categoryRules';
import { listManageActions } from '@/domain/create/manageActions';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import {
  MANAGED_EVENT_OWNERSHIP_I18N_KEYS,
  resolveManagedEventOwnershipKind,
} from '@/domain/create/managedEventOwnership';
import { OWNER_STATUSES, resolveManagedStatusNow } from '@/domain/create/managedStatus';
import { resolveManageEventPrimaryStatus } from '@/domain/create/managePrimaryStatus';
import { nameOwnEvent } from '@/domain/create/untitledEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useEventCardLook } from '@/hooks/settings/useEventCardLook';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { EventCover } from '../EventCover';
import { StatusBadge } from './StatusBadge';

/** Events with these statuses aren't public, so their cards show no likes or views. */
const UNSEEN_STATUSES = ['draft', 'needs_review', 'refused', 'removed'];

interface ManageEventCardProps {
  event: ManagedEvent;
  /**
   * Takes the backend's id, not the card's own `id`, so an event without a backend id has no open
   * button.
   */
  onManage: (backendEventId: string) => void;
  /**
   * Receives the copy with the current status, so the menu works from the same status as the card.
   */
  onMore: (event: ManagedEvent) => void;
}

/**
 * With `memo`, a new render of the parent is skipped while the props are shallowly equal. The
 * callbacks should therefore keep their identity between renders, or every card in the list
 * renders again.
 */
export const ManageEventCard = memo(function ManageEventCard(props: ManageEventCardProps) {
  const { t } = useAppTranslation();
  const { byClock, formatEventTime } = useClockTexts();
  const look = useEventCardLook('creator', props.event.category);
  // The stored status can be out of date, as time passes without a new load. From here on use
  // `event` and not `props.event`, or parts of the card may disagree about the status.
  const event = { ...props.event, status: byClock(() => resolveManagedStatusNow(props.event)) };
  const { id, status, visibility, city, cityKey, backendEventId, socialCounts } = event;
  const title = nameOwnEvent(event.title, t);
  // Gives either a trust badge or a status, told apart by `kind`. The first badge shows whichever
  // it is. A second status badge follows when the current status is one of `OWNER_STATUSES`, and a
  // third badge when the event isn't public.
  const primary = resolveManageEventPrimaryStatus(event);
  // The start is shown in the event's own time zone, which needn't be that of the device.
  const timeZone = resolveEventTimeZone(event);
  // The null holds the place of the category when the look hides it. The ownership text is there
  // in either case.
  const details = [
    look.showCategory ? translateKnownCopy(getCreateCategoryRule(event.category).label, t) : null,
    t(MANAGED_EVENT_OWNERSHIP_I18N_KEYS[resolveManagedEventOwnershipKind(event)]),
  ];

  // Later entries in a style array win, so the padding of the look overrides one set in its frame.
  // The cover and the venue use `||`, so an empty string falls back too: an event with an empty
  // `venueName` shows its city. Metrics need both a public status and counts, so a draft shows
  // none even if it has counts. The menu button is left out when the event has no actions to list.
  return (
    <View style={[look.frame, styles.card, { padding: look.padding }]} testID={`manage-event-${id}`}>
      <EventCardBody
        look={look}
        picture={
          look.picture && (
            <EventCover
              eventId={id}
              imageUrl={event.imageUrl || event.venueImageUrl}
              displaySize="card"
              style={[look.picture, styles.cover]}
            />
          )
        }
      >
        <View style={styles.badges}>
          {primary.kind === 'trust' ? (
            <EventTrustBadge badge={primary.badge} />
          ) : (
            <StatusBadge status={primary.status} />
          )}
          {isOneOf(status, OWNER_STATUSES) && <StatusBadge status={status} />}
          {visibility !== 'public' && (
            <Badge
              tone="neutral"
              icon={visibility === 'private' ? 'lock-closed-outline' : 'link-outline'}
              label={t(`create.manage.visibility.${visibility}`)}
            />
          )}
        </View>
        <Text {...look.title}>{title}</Text>
        <Text variant="supporting" color="v3TextSecondary">
          {joinLine(
            formatEventTime(event.startTime, { timeZone }),
            event.venueName || localizeStoredCityName(city, cityKey),
          )}
        </Text>
        <OvEyebrow>{joinLine(...details)}</OvEyebrow>
      </EventCardBody>
      {!UNSEEN_STATUSES.includes(status) && socialCounts && <EventSocialMetrics counts={socialCounts} />}
      <View style={styles.actions}>
        {backendEventId && (
          <OvActionButton
            tone="secondary"
            label={t('create.manage.open')}
            accessibilityLabel={t('create.manage.openNamed', { title })}
            onPress={() => props.onManage(backendEventId)}
            style={styles.manage}
            testID={`manage-event-open-${id}`}
          />
        )}
        {listManageActions(event).length > 0 && (
          <IconButton
            icon="ellipsis-horizontal"
            accessibilityLabel={t('create.manage.moreNamed', { title })}
            onPress={() => props.onMore(event)}
            size={49}
            testID={`manage-event-more-${id}`}
          />
        )}
      </View>
    </View>
  );
});

/**
 * `cover` comes after the picture style of the look, so its limit of 120 wins. `manage` takes the
 * width that the menu button leaves free, and without it `flex-end` keeps the menu button at the
 * end of the row.
 */
const styles = StyleSheet.create({
  card: { gap: 12, marginBottom: 16 },
  cover: { maxHeight: 120 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
  manage: { flex: 1 },
});
