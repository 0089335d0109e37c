import { useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { uniqueBy } from '@/core/values/lists';
import {
  buildSceneSearchSuggestions,
  type SceneSearchSuggestion,
} from '@/domain/ranking/taste/sceneInterestProfile';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useActiveCulturalProgramme } from '@/hooks/home/useActiveCulturalProgramme';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';

const MAX_SUGGESTIONS = 8;

export function useSceneSearchSuggestions(anchor: DiscoveryAnchor): SceneSearchSuggestion[] {
  const { t } = useAppTranslation();
  const { sceneInterest } = usePersonalizedDiscoveryWeights(anchor);
  const programme = useActiveCulturalProgramme();
  return useMemo(() => {
    const ownTaste = sceneInterest?.hasInterestSignals ? buildSceneSearchSuggestions(sceneInterest, t) : [];
    const celebrated = programme
      ? [{ id: `cultural_${programme.id}`, icon: '🎨', label: programme.name }]
      : [];
    return uniqueBy([...celebrated, ...ownTaste], ({ label }) => label.toLowerCase()).slice(
      0,
      MAX_SUGGESTIONS,
    );
  }, [programme, sceneInterest, t]);
}
