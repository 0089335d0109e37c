import type { TranslationKey } from '@i18n/translationKey';

import { type EventEntityRef, resolveEventCreditCopy } from '@/domain/entities/eventCredits';
import { type EventDetail, isEventOwner } from '@/domain/event-detail/eventDetail';
import { normalizeOrganizerSuggestionLabel } from '@/domain/events/sources/organizers';
import type { FollowSubjectType } from '@/domain/social/followItem';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';

import {
  useEventCuratorLink,
  useEventHostingProfiles,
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
  /** The page to open, if the credit can't be followed or is followed as another subject. */
  entity?: { subjectType: string; subjectKey: string };
  claimedByUserId?: string | null;
}

function creditEntity(
  labelKey: TranslationKey,
  subjectType: FollowSubjectType,
  entity: EventEntityRef,
): EventCredit {
  const { entityId, name, avatarUrl, claimedByUserId } = entity;
  const follow = { subjectType, subjectKey: entityId, publicEntityId: entityId };
  return { labelKey, name, avatarUrl: avatarUrl ?? undefined, follow, claimedByUserId };
}

export function useEventCredits(event: EventDetail): EventCredit[] {
  const { eventId, organizerId } = event;
  const organizerName = normalizeOrganizerSuggestionLabel(event.organizerName);
  const viewerId = useSessionOwnerId();
  const host = useEventHostProfile(eventId, event.hostUserId);
  const { credit } = useEventOrganizerCredit(eventId, organizerId);
  const profiles = useEventHostingProfiles(eventId);
  const venue = useEventVenueLink(event.allowExactLocation ? eventId : null);
  const { series } = useEventSeriesLink(eventId);
  const { curator } = useEventCuratorLink(eventId);

  const hostName = host?.displayName ?? host?.username;
  const organizerCopy = resolveEventCreditCopy({ role: 'organizer', organizer_role: credit?.organizerRole });
  const curatorCopy = resolveEventCreditCopy({ role: 'curator', attribution_type: curator?.attributionType });

  // The organizer may also be one of the credited profiles, so show only one of the two. Without an `organizerId`, show
  // the profile, because it can be followed.
  const own =
    organizerName !== null
      ? profiles.find(({ entityId, name }) => entityId === organizerId || name === organizerName)
      : undefined;
  const isOnlyCredited = own !== undefined && !organizerId;

  const credits: EventCredit[] = [];
  if (host && hostName) {
    credits.push({
      labelKey: 'eventDetail.credit.host',
      name: hostName,
      avatarUrl: host.avatarUrl,
      follow: isEventOwner(viewerId, host.id) ? undefined : { subjectType: 'user', subjectKey: host.id },
    });
  }
  if (organizerName && organizerCopy && !isOnlyCredited) {
    credits.push({
      labelKey: organizerCopy.labelKey,
      name: organizerName,
      avatarUrl: own?.avatarUrl ?? undefined,
      follow: organizerId ? { subjectType: 'organizer', subjectKey: organizerId } : undefined,
      claimedByUserId: own?.claimedByUserId,
    });
  }
  for (const profile of profiles) {
    const { entityId, name, avatarUrl, entityType, organizerRole, claimedByUserId } = profile;
    const copy = resolveEventCreditCopy({ role: 'organizer', organizer_role: organizerRole });
    if (!copy || (profile === own && !isOnlyCredited)) continue;
    credits.push({
      labelKey: copy.labelKey,
      name,
      avatarUrl: avatarUrl ?? undefined,
      follow: { subjectType: 'organizer', subjectKey: entityId, publicEntityId: entityId },
      entity: { subjectType: entityType, subjectKey: entityId },
      claimedByUserId,
    });
  }
  if (venue) credits.push(creditEntity('eventDetail.credit.venue', 'venue', venue));
  if (series) credits.push(creditEntity('eventDetail.credit.series', 'event_series', series));
  if (curator && curatorCopy) {
    const entity = { subjectType: curator.entityType, subjectKey: curator.entityId };
    credits.push({
      labelKey: curatorCopy.labelKey,
      name: curator.name,
      avatarUrl: curator.avatarUrl ?? undefined,
      entity,
    });
  }
  return credits.map((credit) =>
    isEventOwner(viewerId, credit.claimedByUserId)
      ? { ...credit, entity: credit.entity ?? credit.follow, follow: undefined }
      : credit,
  );
}
