import { trimToNull } from '@/core/text/trim';
import { isOneOf } from '@/core/values/read';

import { categoryShowsWhatAreYouWatching } from './categoryRules';
import { type CreateDraft, WORLD_CUP_CREATE_ACTION_IDS } from './createDraft';

function hasWorldCupAction({ worldCupCreateActionId }: CreateDraft): boolean {
  return isOneOf(worldCupCreateActionId, WORLD_CUP_CREATE_ACTION_IDS);
}

function hasWorldCupClipContext({ pulseClipContextType }: CreateDraft): boolean {
  return pulseClipContextType === 'world_cup_match' || pulseClipContextType === 'team_country';
}

export function hasWorldCupCreateLinkage(draft: CreateDraft): boolean {
  return (
    trimToNull(draft.matchId) !== null ||
    draft.explicitWorldCupContext === true ||
    hasWorldCupAction(draft) ||
    hasWorldCupClipContext(draft)
  );
}

export function sanitizeGeneralCreateDraft(draft: CreateDraft): Partial<CreateDraft> {
  return {
    matchId: undefined,
    teamId: undefined,
    worldCupTeamCode: undefined,
    countryCode: undefined,
    explicitWorldCupContext: undefined,
    eventSubtype: undefined,
    whatAreYouWatching: undefined,
    ...(hasWorldCupCreateLinkage(draft) && { watchPlaceId: undefined }),
    ...(hasWorldCupAction(draft) && { worldCupCreateActionId: undefined }),
    ...(hasWorldCupClipContext(draft) && { pulseClipContextType: 'city_pulse' }),
  };
}

export function changeCreateCategory(
  draft: CreateDraft,
  category: CreateDraft['category'],
): Partial<CreateDraft> {
  if (category === draft.category) return {};
  return {
    category,
    eventSubtype: undefined,
    ...(!categoryShowsWhatAreYouWatching(category) && { whatAreYouWatching: undefined }),
    explicitWorldCupContext: undefined,
    matchId: undefined,
    worldCupCreateActionId: undefined,
    ...(hasWorldCupCreateLinkage(draft) && { watchPlaceId: undefined }),
  };
}
