import { resolveSceneSearchWindow } from '@/domain/search/scene/sceneTimeWindow';
import type { GlobalSearch } from '@/hooks/search/useGlobalSearch';

import { type FoundTeam, TeamSearchSection } from './TeamSearchSection';

interface AskedTeamsProps {
  search: GlobalSearch;
  onOpenTeam: (team: FoundTeam) => void;
}

/**
 * Shows the teams that the search names. For "when do the Knicks play on Saturday", this shows the Knicks with their
 * match on Saturday, or with their next match if they don't play on that day.
 */
export function AskedTeams({ search: { run, location }, onOpenTeam }: AskedTeamsProps) {
  return (
    <TeamSearchSection
      query={run.parsed.residualText}
      window={resolveSceneSearchWindow(run.parsed, location.backendCityKey)}
      cityKey={location.backendCityKey}
      onOpenTeam={onOpenTeam}
    />
  );
}
