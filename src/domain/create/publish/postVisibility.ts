import type { EventVisibility } from '@/domain/events/access/eventVisibility';

/** Posts and clips can't be unlisted. */
export function mapCreateVisibilityToPulsePostVisibility(
  visibility: EventVisibility | undefined,
): 'public' | 'followers_only' | 'private' {
  return visibility === 'unlisted' ? 'followers_only' : (visibility ?? 'public');
}
