import { useMemo } from 'react';

import { buildViewerTeamCodeSet } from '@/domain/social/suggestions/viewerContext';
import { useAccountPersona } from '@/hooks/auth/useAccountPersona';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useWorldCupTeamPreferences } from '@/hooks/sports/useWorldCupTeamPreferences';

export function useSuggestionViewer() {
  const viewerUserId = useConfirmedMemberId();
  const anchor = useDiscoveryCityAnchor();
  const teams = useWorldCupTeamPreferences();
  const { persona } = useAccountPersona();
  const { blockedUserIds } = useBlockedUserIds();
  const viewerTeamCodes = useMemo(
    () => buildViewerTeamCodeSet(teams.allTeams.map(({ code }) => code)),
    [teams],
  );

  return {
    anchor,
    teams,
    isReady: viewerUserId !== null && anchor.hydrated,
    viewer: {
      viewerUserId,
      viewerBackendCityKey: anchor.backendCityKey,
      viewerCityName: anchor.cityName,
      viewerTeamCodes,
      travelModeDiscoveryActive: anchor.travelModeDiscoveryActive,
      viewerPersona: persona,
      // Leave out people found through contacts, because they have a list of their own.
      contactsOptedIn: false,
      blockedUserIds,
    },
  };
}
