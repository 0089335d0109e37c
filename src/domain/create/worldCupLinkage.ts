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

/** Whether the draft belongs to the World Cup flows. */
export function hasWorldCupCreateLinkage(draft: CreateDraft): boolean {
  return (
    trimToNull(draft.matchId) !== null ||
    draft.explicitWorldCupContext === true ||
    hasWorldCupAction(draft) ||
    hasWorldCupClipContext(draft)
  );
}

/** The patch that turns the draft into an ordinary one. It also clears a place chosen for the World Cup. */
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

/**
 * The patch for another category. It clears the subtype, the match, and the World Cup action with its place, which
 * belong to the old category. `whatAreYouWatching` stays if the new category asks for it, too.
 */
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
