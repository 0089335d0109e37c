import type { RsvpIntent } from '@/domain/events/social/rsvp';

/** The text of the button that gives this answer. */
export function answerLabel(intent: RsvpIntent, { isWaitlisted }: { isWaitlisted: boolean }) {
  return intent === 'going' && isWaitlisted
    ? 'eventDetail.bar.waitlist'
    : (`eventPlanningHub.choices.${intent}` as const);
}
