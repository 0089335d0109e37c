import { isNewEventDraft } from '@/domain/create/newEventDraft';

import type { CreateFlowKind } from './useFlowDraft';

export const EVENT_FLOW: CreateFlowKind = {
  isOwn: (draft) => isNewEventDraft(draft) && !draft.worldCupCreateActionId,
  begin: () => ({}),
};
