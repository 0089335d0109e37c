export type OrganizerPulseState =
  | { state: 'unavailable' }
  | { state: 'missing' }
  | { state: 'score'; score: number };

export function organizerPulsePresentation({
  readFailed,
  score,
}: {
  readFailed: boolean;
  score: number | null | undefined;
}): OrganizerPulseState {
  if (readFailed) return { state: 'unavailable' };
  return typeof score === 'number' && Number.isFinite(score)
    ? { state: 'score', score }
    : { state: 'missing' };
}

export function organizerEventPulse(
  eventId: string,
  pulseByEventId: ReadonlyMap<string, number> | null,
  unavailable: boolean,
): OrganizerPulseState {
  return organizerPulsePresentation({ readFailed: unavailable, score: pulseByEventId?.get(eventId) });
}
