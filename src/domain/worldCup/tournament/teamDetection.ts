import { collapseWhitespace } from '@/core/text/trim';
import { escapeRegExp } from '@/core/text/words';
import { unique } from '@/core/values/lists';
import { readString } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { memoizeByObject } from '@/domain/ranking/memoizeByObject';
import { joinSignalText } from '@/domain/sports/relevanceInput';

import { resolveWorldCupTeam, worldCupTeamMetadata2026 } from './teams';

type EventWords = Pick<DiscoveryEvent, 'title' | 'description' | 'sourcePayload'> & {
  tags: readonly string[];
};

const TEAM_PATTERNS = worldCupTeamMetadata2026.map(({ code, label }) => ({
  code,
  pattern: new RegExp(`\\b${escapeRegExp(label)}\\b`, 'i'),
}));

// The title of an event's card needn't repeat the tournament's name.
const TOURNAMENT_LEAD_IN = /^(fifa )?world cup( 2026)? ?[:|–—-] ?(?=\S)/i;

/** Returns the codes in the order of the team table, not of the text. */
export function detectTeamCodesInText(text: string): string[] {
  return TEAM_PATTERNS.filter(({ pattern }) => pattern.test(text)).map(({ code }) => code);
}

/** The teams that the event's texts name, and the team that the host chose for a gathering. */
export const detectTeamsInEvent = memoizeByObject(
  ({ title, description, tags, sourcePayload }: EventWords): readonly string[] => {
    const chosen = resolveWorldCupTeam(readString(sourcePayload?.teamCode))?.code;
    const named = detectTeamCodesInText(joinSignalText(title, description, tags));
    return chosen ? unique([chosen, ...named]) : named;
  },
);

export function resolveWorldCupEventCardTitle(event: Pick<DiscoveryEvent, 'title'>): string {
  return collapseWhitespace(event.title).replace(TOURNAMENT_LEAD_IN, '');
}
