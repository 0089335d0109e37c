import type { MaybeText } from '@/core/text/maybeText';
import { isUuid } from '@/core/text/uuid';
import type { EventArtistCredit, EventHostingCredit } from '@/domain/entities/eventCredits';
import { isRenderableEventSocialSignal } from '@/domain/event-detail/socialSignalReason';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import type { ScopedReadOptions } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import {
  fetchArtistsForEvent,
  fetchCuratorForEvent,
  fetchHostingProfilesForEvent,
  fetchOrganizerCreditForEvent,
  fetchSeriesForEvent,
  fetchVenueForEvent,
} from '@/services/entities/eventCredits';
import { fetchIsEventPromoter } from '@/services/event-detail/eventDetailRead';
import { fetchPromoterReferralCount } from '@/services/events/counts/eventAttendees';
import { fetchApprovedPartnerEventAttribution } from '@/services/home/partnerApprovals';
import { requireProfileAvatarSummaries } from '@/services/profile/avatarSummaries';
import { fetchEventSocialSignalByEventId } from '@/services/ranking/socialSignals';

import { useEventDetailScopedResource } from './useEventDetailScopedResource';

// Details that aren't in the event's own row. A detail that can't be read is left out until a retry succeeds.

const NO_ARTISTS: EventArtistCredit[] = [];
const NO_PROFILES: EventHostingCredit[] = [];

/** The credits of an event share one read, so this sends one request a minute for all of them. */
function useCredit<T>(eventId: MaybeText, read: (eventId: string) => Promise<T>, fallback: T) {
  return useEventDetailScopedResource(eventId, read, fallback, undefined, useWhileOpen());
}

function usePairedFact<T>(
  eventId: MaybeText,
  otherId: MaybeText,
  read: (eventId: string, otherId: string) => Promise<T>,
  fallback: T,
  options?: ScopedReadOptions<T>,
) {
  const load = (id: string) => read(id, otherId ?? '');
  return useEventDetailScopedResource(isUuid(otherId) ? eventId : null, load, fallback, otherId, options);
}

export function useEventSeriesLink(eventId: MaybeText) {
  const { value, isLoading } = useCredit(eventId, fetchSeriesForEvent, null);
  return { series: value, isLoading };
}

export function useEventArtistLineup(eventId: MaybeText) {
  const { value, isLoading } = useCredit(eventId, fetchArtistsForEvent, NO_ARTISTS);
  return { artists: value, isLoading };
}

export function useEventVenueLink(eventId: MaybeText) {
  return useCredit(eventId, fetchVenueForEvent, null).value;
}

export function useEventHostingProfiles(eventId: MaybeText) {
  return useCredit(eventId, fetchHostingProfilesForEvent, NO_PROFILES).value;
}

export function useEventCuratorLink(eventId: MaybeText) {
  const { value, isLoading } = useCredit(eventId, fetchCuratorForEvent, null);
  return { curator: value, isLoading };
}

export function useEventOrganizerCredit(eventId: MaybeText, canonicalOrganizerId: MaybeText) {
  const { value, isLoading } = usePairedFact(
    eventId,
    canonicalOrganizerId,
    fetchOrganizerCreditForEvent,
    null,
  );
  return { credit: value, isLoading };
}

async function readHost(_eventId: string, hostUserId: string) {
  const profiles = await requireProfileAvatarSummaries([hostUserId]);
  return profiles.get(hostUserId) ?? null;
}

export function useEventHostProfile(eventId: MaybeText, hostUserId: MaybeText) {
  return usePairedFact(eventId, hostUserId, readHost, null, useWhileOpen()).value;
}

export function useIsEventPromoter(eventId: MaybeText) {
  const { value, isLoading } = usePairedFact(eventId, useSessionOwnerId(), fetchIsEventPromoter, false);
  return { isPromoter: value, isLoading };
}

export function usePromoterReferralCount(eventId: MaybeText, promoterUserId: MaybeText): number {
  return usePairedFact(eventId, promoterUserId, fetchPromoterReferralCount, 0).value;
}

/** Checks again each time the screen comes into view, because an approval can be withdrawn. */
export function useApprovedPartnerEventAttribution(eventId: MaybeText, organizerId: MaybeText): boolean {
  const { value, isLoading, reload } = usePairedFact(
    eventId,
    organizerId,
    fetchApprovedPartnerEventAttribution,
    false,
  );
  useReloadOnReturn(reload);
  return value && !isLoading;
}

async function readSocialSignal(eventId: string) {
  const result = await fetchEventSocialSignalByEventId(eventId);
  return result.ok ? result.data : null;
}

export function useEventSocialSignal(eventId: MaybeText) {
  const { value: signal } = useEventDetailScopedResource(eventId, readSocialSignal, null);
  return { signal, isVisible: isRenderableEventSocialSignal(signal) };
}
