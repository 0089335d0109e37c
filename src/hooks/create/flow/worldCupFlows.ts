import { t } from '@i18n/i18n';

import {
  isWorldCupSceneDraft,
  WORLD_CUP_SCENES,
  type WorldCupSceneType,
} from '@/domain/create/worldCup/sceneConfig';
import { resolveProfileTeamPreferences } from '@/domain/sports/preferences/resolveTeamPreferences';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import type { CreateFlowKind } from './useFlowDraft';

function ownTeamCode(): string | undefined {
  return resolveProfileTeamPreferences({
    profile: useProfileStore.getState().profile,
    onboarding: useOnboardingStore.getState().state,
  }).primaryTeam?.code;
}

const sceneFlow = (type: WorldCupSceneType): CreateFlowKind => ({
  isOwn: (draft) => isWorldCupSceneDraft(draft, type),
  begin: () => ({
    worldCupCreateActionId: type,
    // Makes the event part of the tournament, even if the event has no match.
    explicitWorldCupContext: true,
    category: WORLD_CUP_SCENES[type].category,
    title: t(`create.worldCupScene.scenes.${type}.defaultTitle`),
    description: t(`create.worldCupScene.scenes.${type}.defaultDescription`),
    vibeTags: WORLD_CUP_SCENES[type].defaultVibes,
    worldCupTeamCode: ownTeamCode(),
  }),
});

export const WORLD_CUP_FLOWS: Record<WorldCupSceneType | 'venue_promo' | 'post_update', CreateFlowKind> = {
  watch_party: sceneFlow('watch_party'),
  fan_meetup: sceneFlow('fan_meetup'),
  fan_zone: sceneFlow('fan_zone'),
  supporter_gathering: sceneFlow('supporter_gathering'),
  venue_promo: {
    isOwn: (draft) => isWorldCupSceneDraft(draft, 'venue_promo'),
    begin: () => ({ worldCupCreateActionId: 'venue_promo', category: 'watch_party' }),
  },
  post_update: {
    isOwn: (draft) => draft.worldCupCreateActionId === 'post_update',
    begin: () => ({
      worldCupCreateActionId: 'post_update',
      publishKind: 'pulse_post',
      worldCupTeamCode: ownTeamCode(),
    }),
  },
};
