import type { CreateDraft } from '@/domain/create/createDraft';

export const GENERAL_SCENE_CLIP_CATEGORY = 'general_scene_clip';
export const WORLD_CUP_STORY_CLIP_CATEGORY = 'world_cup_story_clip';

export function isWorldCupStoryClipCreate(draft: Pick<CreateDraft, 'worldCupCreateActionId'>): boolean {
  return draft.worldCupCreateActionId === 'story_clip';
}
