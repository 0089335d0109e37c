import type { Tables } from '@/core/backend/database.generated';
import { isOneOf } from '@/core/values/read';
import { type ContentRepost, ENGAGEMENT_CONTENT_TYPES, type RepostTarget } from '@/domain/social/engagement';

import { createEngagementService } from './engagementService';

const COLUMNS = 'id, user_id, original_content_type, original_content_id, commentary, created_at';

function mapRepostRow(row: Tables<'content_reposts'>): ContentRepost | null {
  if (!isOneOf(row.original_content_type, ENGAGEMENT_CONTENT_TYPES)) return null;
  return {
    id: row.id,
    userId: row.user_id,
    originalContentType: row.original_content_type,
    originalContentId: row.original_content_id,
    commentary: row.commentary ?? undefined,
    createdAt: row.created_at,
  };
}

export const {
  add: repostContent,
  remove: unrepostContent,
  fetchAll: fetchRepostedContentIds,
} = createEngagementService<Tables<'content_reposts'>, RepostTarget, ContentRepost>({
  feature: 'repost',
  add: { action: 'repostContent', message: 'repost_write_failed', userMessage: 'outcomes.repostFailed' },
  remove: {
    action: 'unrepostContent',
    message: 'unrepost_write_failed',
    userMessage: 'outcomes.repostNotRemoved',
  },
  fetchAll: { action: 'fetchRepostedContentIds', message: 'fetch_reposts_failed' },
  disabledMessage: 'outcomes.repostsDisabled',
  mapRow: mapRepostRow,

  query(client, userId) {
    const reposts = () => client.from('content_reposts');
    const identify = ({ originalContentType, originalContentId }: RepostTarget) => ({
      user_id: userId,
      original_content_type: originalContentType,
      original_content_id: originalContentId,
    });
    return {
      insert: (target) =>
        reposts()
          .insert({ ...identify(target), commentary: target.commentary ?? null })
          .select(COLUMNS)
          .maybeSingle(),
      find: (target) => reposts().select(COLUMNS).match(identify(target)).maybeSingle(),
      remove: (target) => reposts().delete().match(identify(target)),
      list: (from, to) =>
        reposts()
          .select(COLUMNS)
          .eq('user_id', userId)
          .order('created_at', { ascending: false })
          .order('id')
          .range(from, to),
    };
  },
});
