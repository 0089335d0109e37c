import type { Tables } from '@/core/backend/database.generated';
import { isOneOf } from '@/core/values/read';
import { type ContentLike, ENGAGEMENT_CONTENT_TYPES, type LikeTarget } from '@/domain/social/engagement';

import { createEngagementService } from './engagementService';

const COLUMNS = 'id, user_id, content_type, content_id, created_at';

function mapLikeRow(row: Tables<'content_likes'>): ContentLike | null {
  if (!isOneOf(row.content_type, ENGAGEMENT_CONTENT_TYPES)) return null;
  return {
    id: row.id,
    userId: row.user_id,
    contentType: row.content_type,
    contentId: row.content_id,
    createdAt: row.created_at,
  };
}

export const {
  add: likeContent,
  remove: unlikeContent,
  fetchAll: fetchLikedContentIds,
} = createEngagementService<Tables<'content_likes'>, LikeTarget, ContentLike>({
  feature: 'like',
  add: { action: 'likeContent', message: 'like_write_failed', userMessage: 'outcomes.likeFailed' },
  remove: { action: 'unlikeContent', message: 'unlike_write_failed', userMessage: 'outcomes.unlikeFailed' },
  fetchAll: { action: 'fetchLikedContentIds', message: 'fetch_likes_failed' },
  disabledMessage: 'outcomes.likesDisabled',
  mapRow: mapLikeRow,

  query(client, userId) {
    const likes = () => client.from('content_likes');
    const toRow = ({ contentType, contentId }: LikeTarget) => ({
      user_id: userId,
      content_type: contentType,
      content_id: contentId,
    });
    return {
      insert: (target) => likes().insert(toRow(target)).select(COLUMNS).maybeSingle(),
      find: (target) => likes().select(COLUMNS).match(toRow(target)).maybeSingle(),
      remove: (target) => likes().delete().match(toRow(target)),
      list: (from, to) =>
        likes()
          .select(COLUMNS)
          .eq('user_id', userId)
          .order('created_at', { ascending: false })
          .order('id')
          .range(from, to),
    };
  },
});
