import type { PlainHref } from '@/domain/shell/routeHref';

import { GENERAL_CREATE_ROUTES } from './createRoutes';

type GeneralCreateAction = {
  /** Names the way in for analytics. */
  analyticsEntry: string;
  /** Where it leads. It is offered once that screen is there. */
  route: PlainHref;
};

export type GeneralCreateActionId = 'create_event' | 'post_update' | 'curated_list';

/** What a member can make, in the order of the create tab. */
export const generalCreateActions: Record<GeneralCreateActionId, GeneralCreateAction> = {
  create_event: { analyticsEntry: 'manual', route: GENERAL_CREATE_ROUTES.eventCanvas },
  post_update: { analyticsEntry: 'post_update', route: GENERAL_CREATE_ROUTES.postUpdate },
  curated_list: { analyticsEntry: 'curated_list', route: '/curator/create' },
};
