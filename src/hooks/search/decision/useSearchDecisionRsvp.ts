import { trackRsvpIntent } from '@/core/analytics/events';
import { findRefusal } from '@/core/backend/refusals';
import { findFixedText } from '@/core/backend/result';
import type { PlanRequestStatus } from '@/domain/event-detail/plans/myPlans';
import type { RsvpIntent } from '@/domain/events/social/rsvp';
import { resolveSearchDecisionRsvpAvailability } from '@/domain/search/eventEvidence';
import type { EventSearchResult } from '@/domain/search/searchResult';
import { askBeforeLosingPlace } from '@/hooks/events/askBeforeLosingPlace';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchEventDetail } from '@/services/event-detail/eventDetailRead';
import { submitPulseRsvp } from '@/stores/events/pulseRsvp';

import { useScopedOutcome } from './useScopedOutcome';

export type SearchDecisionRsvpState =
  | { status: 'idle' | 'closed' | 'full' | 'unavailable' }
  | {
      status: 'pending' | 'confirmed';
      intent: RsvpIntent;
      request?: PlanRequestStatus | null;
      isFull?: boolean;
    }
  | { status: 'failed'; intent: RsvpIntent; reason?: string };

const IDLE: SearchDecisionRsvpState = { status: 'idle' };

const NO_STANDING = { rsvpIntent: null, requestStatus: null, isFull: false };

const REFUSALS = { rsvp_closed: 'closed', event_full: 'full', event_access_denied: 'unavailable' } as const;

/** Some hosts approve their guests, so the RSVP may still be a pending request. */
async function readStanding(eventId: string): Promise<SearchDecisionRsvpState> {
  const detail = await fetchEventDetail(eventId);
  const { rsvpIntent, requestStatus: request, isFull } = (detail.ok && detail.data) || NO_STANDING;
  return rsvpIntent || request
    ? { status: 'confirmed', intent: rsvpIntent ?? 'going', request, isFull }
    : IDLE;
}

export function useSearchDecisionRsvp(event: EventSearchResult | null) {
  const { outcome, show, run } = useScopedOutcome(event?.eventId ?? null, IDLE);
  const { value: standing = IDLE } = useScopedValue(event?.eventId ?? null, () =>
    readStanding(event?.eventId ?? ''),
  );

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
          const refusal = findRefusal(REFUSALS, result.error);
          if (refusal) return { status: refusal[1] };
          return { status: 'failed', intent, reason: findFixedText(result.error) };
        }
        if (result.sourceStatus !== 'backend' || !result.data.accepted) return { status: 'failed', intent };
        return { ...(await readStanding(eventId)), status: 'confirmed', intent };
      },
    );
  }

  const state = outcome.status === 'idle' ? standing : outcome;
  function change(intent: RsvpIntent) {
    const holdsPlace =
      state.status === 'confirmed' &&
      state.intent === 'going' &&
      (!state.request || state.request === 'waitlist');
    askBeforeLosingPlace(
      holdsPlace && state.isFull === true && intent !== 'going',
      () => void submit(intent),
    );
  }
  return { state, submit: change };
}
