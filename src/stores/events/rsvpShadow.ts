import type { RsvpIntent } from '@/domain/events/social/rsvp';
import { getContentShadow, updateContentShadow } from '@/stores/social/contentShadow';

type Answer = RsvpIntent | null;

export function applyOptimisticRsvpShadow(key: string, previous: Answer, next: Answer): void {
  const held = getContentShadow(key);
  const move = (delta: number | undefined, intent: RsvpIntent) => {
    const step = Number(next === intent) - Number(previous === intent);
    return step === 0 ? delta : (delta ?? 0) + step;
  };
  updateContentShadow(key, {
    rsvpIntent: next ?? undefined,
    goingCountDelta: move(held?.goingCountDelta, 'going'),
    maybeCountDelta: move(held?.maybeCountDelta, 'maybe'),
  });
}

export function clearOptimisticRsvpShadow(key: string): void {
  updateContentShadow(key, { goingCountDelta: undefined, maybeCountDelta: undefined, rsvpIntent: undefined });
}

export function rollbackOptimisticRsvpShadow(key: string, restore: Answer, failed: Answer): void {
  if (restore) applyOptimisticRsvpShadow(key, failed, restore);
  else clearOptimisticRsvpShadow(key);
}

export function resolveShadowedRsvpIntent(held: Answer, key: string): Answer {
  return getContentShadow(key)?.rsvpIntent ?? held;
}
