import type { EventVisibility } from '@/domain/events/access/eventVisibility';

/** Posts and clips have no link to share, so "unlisted" means that only followers see them. */
export function mapCreateVisibilityToPulsePostVisibility(
  visibility: EventVisibility | undefined,
): 'public' | 'followers_only' | 'private' {
  return visibility === 'unlisted' ? 'followers_only' : (visibility ?? 'public');
}
