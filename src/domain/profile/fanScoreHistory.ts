import { isOneOf, readRecord } from '@/core/values/read';

import type { FanScoreHistoryEntry } from './fanScore';

const FAN_SCORE_HISTORY_ACTIONS = [
  'rsvp',
  'checkin',
  'share',
  'story_post',
  'invite_accepted',
  'invite_joined',
  'follow',
  'event_created',
  'community_help',
] as const;

export function fanScoreHistoryLabelKey({
  action,
  metadata,
}: Pick<FanScoreHistoryEntry, 'action' | 'metadata'>) {
  const effective = action === 'reward_adjustment' ? readRecord(metadata).original_action : action;
  const name = isOneOf(effective, FAN_SCORE_HISTORY_ACTIONS) ? effective : 'other';
  return `profile.fanPulseBreakdown.history.actions.${name}` as const;
}
