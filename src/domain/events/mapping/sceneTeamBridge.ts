import { unique } from '@/core/values/lists';
import { readRecord, readStringList } from '@/core/values/read';

import {
  embeddedRecords,
  parseOptionalNumber,
  parseOptionalString,
  pickString,
  type JsonObject,
} from '../rowValues';
import type { WatchEventRow } from '../watchEventRow';

export const AFFILIATION_CONFIDENCE_MIN = 0.5;

/** The scenes and teams that an event belongs to, through its match and its venue. */
export interface EventSceneTeamBridge {
  matchId?: string;
  sceneIds: string[];
  teamIds: string[];
  teamCodes: string[];
}

function isConfident(affiliation: JsonObject): boolean {
  return (parseOptionalNumber(affiliation.confidence_score) ?? 1) >= AFFILIATION_CONFIDENCE_MIN;
}

export function extractEventSceneTeamBridge(row: WatchEventRow): EventSceneTeamBridge {
  const sceneIds: unknown[] = [];
  const teamIds: unknown[] = [];
  const teamCodes: unknown[] = [];
  const addTeam = (node: unknown) => {
    const team = readRecord(node);
    teamIds.push(pickString(team.id, team.team_id));
    teamCodes.push(pickString(team.code, team.fifa_code));
  };

  for (const match of embeddedRecords(row.matches)) {
    teamIds.push(match.team_a_id, match.team_b_id);
    addTeam(match.team_a);
    addTeam(match.team_b);
  }
  const affiliations = embeddedRecords(readRecord(row.watch_places).watch_place_affiliations);
  for (const affiliation of affiliations.filter(isConfident)) {
    const scene = readRecord(affiliation.scenes);
    sceneIds.push(affiliation.scene_id, scene.id);
    teamIds.push(scene.related_team_id);
    addTeam(scene.related_team);
  }

  return {
    matchId: parseOptionalString(row.match_id),
    sceneIds: unique(readStringList(sceneIds)),
    teamIds: unique(readStringList(teamIds)),
    teamCodes: unique(readStringList(teamCodes)),
  };
}
