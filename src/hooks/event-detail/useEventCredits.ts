import type { TranslationKey } from '@i18n/translationKey';

import { type EventEntityRef, resolveEventCreditCopy } from '@/domain/entities/eventCredits';
import { type EventDetail, isEventOwner } from '@/domain/event-detail/eventDetail';
import type { FollowSubjectType } from '@/domain/social/followItem';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';

import {
  useEventCuratorLink,
  useEventHostProfile,
  useEventOrganizerCredit,
  useEventSeriesLink,
  useEventVenueLink,
} from './eventFacts';

interface EventCredit {
  labelKey: TranslationKey;
  name: string;
  avatarUrl?: string;
  follow?: { subjectType: FollowSubjectType; subjectKey: string; publicEntityId?: string };
  /** For a credit that cannot be followed and yet has a page. */
  entity?: { subjectType: string; subjectKey: string };
}

function creditEntity(
  labelKey: TranslationKey,
  subjectType: FollowSubjectType,
  entity: EventEntityRef,
): EventCredit {
  const { entityId, name } = entity;
  return { labelKey, name, follow: { subjectType, subjectKey: entityId, publicEntityId: entityId } };
}

/** The host, organizer, venue, series and curator that the event has, in that order. */
export function useEventCredits(event: EventDetail): EventCredit[] {
  const { eventId, organizerId, organizerName } = event;
  const viewerId = useSessionOwnerId();
  const host = useEventHostProfile(eventId, event.hostUserId);
  const { credit } = useEventOrganizerCredit(eventId, organizerId);
  const venue = useEventVenueLink(event.allowExactLocation ? eventId : null);
  const { series } = useEventSeriesLink(eventId);
  const { curator } = useEventCuratorLink(eventId);

  const hostName = host?.displayName ?? host?.username;
  const organizerCopy = resolveEventCreditCopy({ role: 'organizer', organizer_role: credit?.organizerRole });
  const curatorCopy = resolveEventCreditCopy({ role: 'curator', attribution_type: curator?.attributionType });

  const credits: EventCredit[] = [];
  if (host && hostName) {
    credits.push({
      labelKey: 'eventDetail.credit.host',
      name: hostName,
      avatarUrl: host.avatarUrl,
      follow: isEventOwner(viewerId, host.id) ? undefined : { subjectType: 'user', subjectKey: host.id },
    });
  }
  if (organizerName && organizerCopy) {
    credits.push({
      labelKey: organizerCopy.labelKey,
      name: organizerName,
      follow: organizerId ? { subjectType: 'organizer', subjectKey: organizerId } : undefined,
    });
  }
  if (venue) credits.push(creditEntity('eventDetail.credit.venue', 'venue', venue));
  if (series) credits.push(creditEntity('eventDetail.credit.series', 'event_series', series));
  if (curator && curatorCopy) {
    const entity = { subjectType: curator.entityType, subjectKey: curator.entityId };
    credits.push({ labelKey: curatorCopy.labelKey, name: curator.name, entity });
  }
  return credits;
}
