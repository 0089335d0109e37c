import { resolveSceneSearchWindow } from '@/domain/search/scene/sceneTimeWindow';
import type { GlobalSearch } from '@/hooks/search/useGlobalSearch';

import { type FoundTeam, TeamSearchSection } from './TeamSearchSection';

interface AskedTeamsProps {
  search: GlobalSearch;
  onOpenTeam: (team: FoundTeam) => void;
}

/**
 * Shows the teams that a question names, each with the match that the question is about. An example is "when do the
 * Knicks play on Saturday".
 */
export function AskedTeams({ search: { run, location }, onOpenTeam }: AskedTeamsProps) {
  return (
    <TeamSearchSection
      query={run.parsed.residualText}
      window={resolveSceneSearchWindow(run.parsed, location.backendCityKey)}
      onOpenTeam={onOpenTeam}
    />
  );
}
