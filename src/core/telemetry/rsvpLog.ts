export type RsvpDiagnostics = {
  eventId: string;
  persona?: string | null;
  backendEventId?: string | null;
  resolved?: boolean;
  source?: 'uuid' | 'cache' | 'watch_events_lookup' | null;
  status?: string | null;
  write?: 'attempt' | 'blocked' | 'success';
  writeSuccess?: boolean;
  fallbackReason?: string | null;
  reason?: string | null;
};

export function logRsvpDev(entry: RsvpDiagnostics): void {
  console.log('[rsvp]', {
    persona: entry.persona ?? null,
    eventId: entry.eventId,
    backendEventId: entry.backendEventId ?? null,
    resolved: entry.resolved ?? Boolean(entry.backendEventId),
    source: entry.source ?? null,
    status: entry.status ?? null,
    write: entry.write ?? (entry.writeSuccess ? 'success' : null),
    writeSuccess: entry.writeSuccess ?? null,
    fallbackReason: entry.fallbackReason ?? entry.reason ?? null,
    blocked: entry.write === 'blocked' || null,
    reason: entry.reason ?? entry.fallbackReason ?? null,
  });
}
