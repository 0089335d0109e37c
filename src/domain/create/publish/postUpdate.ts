import { t } from '@i18n/i18n';

import { trimToEmpty } from '@/core/text/trim';
import type { CreateDraft } from '@/domain/create/createDraft';
import { resolvePostUpdateContextReady } from '@/domain/create/postUpdateContext';

export const GENERAL_POST_UPDATE_CATEGORY = 'general_post_update';
export const WORLD_CUP_POST_UPDATE_CATEGORY = 'world_cup_post_update';
export const USER_CREATED_PULSE_SOURCE = 'user_created';
export const POST_UPDATE_MAX_LENGTH = 500;
export const ENTITY_UPDATE_MAX_LENGTH = 2000;

export function isWorldCupPostUpdateCreate(
  draft: Pick<CreateDraft, 'worldCupCreateActionId'> | null | undefined,
): boolean {
  return draft?.worldCupCreateActionId === 'post_update';
}

export function isGeneralPostUpdateDraft(draft: CreateDraft): boolean {
  return draft.publishKind === 'pulse_post' && !isWorldCupPostUpdateCreate(draft) && !draft.profileUpdate;
}

export function findPostUpdateProblem(draft: CreateDraft): string | null {
  const body = trimToEmpty(draft.description);
  if (!trimToEmpty(draft.cityKey))
    return t(`create.postUpdate.${isWorldCupPostUpdateCreate(draft) ? 'pickHostCity' : 'chooseCity'}`);
  if (!body)
    return t(`create.postUpdate.${isWorldCupPostUpdateCreate(draft) ? 'addSupporterText' : 'addText'}`);
  if (body.length > POST_UPDATE_MAX_LENGTH) return t('create.postUpdate.tooLong');
  return isWorldCupPostUpdateCreate(draft) ? null : (resolvePostUpdateContextReady(draft).hint ?? null);
}
