import { trackRsvpIntent } from '@/core/analytics/events';
import type { PlanRequestStatus } from '@/domain/event-detail/plans/myPlans';
import type { RsvpIntent } from '@/domain/events/social/rsvp';
import { resolveSearchDecisionRsvpAvailability } from '@/domain/search/eventEvidence';
import type { EventSearchResult } from '@/domain/search/searchResult';
import { fetchEventDetail } from '@/services/event-detail/eventDetailRead';
import { submitPulseRsvp } from '@/stores/events/pulseRsvp';

import { useScopedOutcome } from './useScopedOutcome';

export type SearchDecisionRsvpState =
  | { status: 'idle' | 'closed' | 'full' | 'unavailable' }
  | { status: 'pending' | 'confirmed' | 'failed'; intent: RsvpIntent; request?: PlanRequestStatus | null };

const IDLE: SearchDecisionRsvpState = { status: 'idle' };

const REFUSALS = [
  ['rsvp_closed', 'closed'],
  ['event_full', 'full'],
  ['event_access_denied', 'unavailable'],
] as const;

/** Some hosts approve their guests, and until then nobody has a place. */
async function readRequest(eventId: string): Promise<PlanRequestStatus | null> {
  const detail = await fetchEventDetail(eventId);
  return detail.ok && detail.data ? detail.data.requestStatus : null;
}

export function useSearchDecisionRsvp(event: EventSearchResult | null) {
  const { outcome, show, run } = useScopedOutcome(event?.eventId ?? null, IDLE);

  async function submit(intent: RsvpIntent) {
    if (!event) return;
    const { eventId, title } = event;
    const availability = resolveSearchDecisionRsvpAvailability(event);
    if (availability !== 'open') return show({ status: availability });

    await run(
      { actionType: 'rsvp', targetId: eventId, payload: { intent } },
      { pending: { status: 'pending', intent }, failed: { status: 'failed', intent } },
      async () => {
        trackRsvpIntent(eventId, intent);
        const result = await submitPulseRsvp({ eventId, backendEventId: eventId, eventTitle: title, intent });
        if (!result.ok) {
          const message = result.error.message.toLowerCase();
          const refusal = REFUSALS.find(([reason]) => message.includes(reason));
          return refusal ? { status: refusal[1] } : { status: 'failed', intent };
        }
        if (result.sourceStatus !== 'backend' || !result.data.accepted) return { status: 'failed', intent };
        return { status: 'confirmed', intent, request: await readRequest(eventId) };
      },
    );
  }

  return { state: outcome, submit };
}
