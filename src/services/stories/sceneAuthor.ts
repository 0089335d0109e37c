import { getSupabaseSafe } from '@/core/backend/client';
import { isUuid } from '@/core/text/uuid';
import { resolveRepliedClipId, resolveSceneReplyRecipientUserId } from '@/domain/messages/sceneReply';
import type { StoryItem } from '@/domain/stories/storyItem';

async function fetchSceneClipCreatorId(clipId: string): Promise<string | null> {
  const clip = await getSupabaseSafe()
    ?.from('pulse_clips')
    .select('creator_id')
    .eq('id', clipId)
    .maybeSingle();
  return clip?.data?.creator_id ?? null;
}

async function fetchEventHostUserId(eventId: string): Promise<string | null> {
  const event = await getSupabaseSafe()
    ?.from('watch_events')
    .select('created_by')
    .eq('id', eventId)
    .maybeSingle();
  return event?.data?.created_by ?? null;
}

export async function resolveSceneReplyRecipientUserIdForStory(story: StoryItem): Promise<string | null> {
  const clipId = resolveRepliedClipId(story);
  return (
    resolveSceneReplyRecipientUserId(story) ??
    (clipId && (await fetchSceneClipCreatorId(clipId))) ??
    (isUuid(story.eventId) ? fetchEventHostUserId(story.eventId) : null)
  );
}
