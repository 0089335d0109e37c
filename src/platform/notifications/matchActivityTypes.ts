/** What the lock-screen card of a match shows. */
export interface MatchActivityContent {
  homeTeamName: string;
  awayTeamName: string;
  homeTeamAbbreviation: string;
  awayTeamAbbreviation: string;
  homeScore: number;
  awayScore: number;
  status: string;
  statusLabel: string;
  /** The status is not confirmed by a live feed. */
  isStale?: boolean;
  period?: string;
  clock?: string;
  stage: string;
  venue: string;
  updatedAt: string;
}

export interface MatchActivityFacility {
  areEnabled: () => boolean;
  listActivityIds: () => string[];
  /** Answers the new activity's id. */
  start: (content: MatchActivityContent, deepLink: string) => string;
  update: (activityId: string, content: MatchActivityContent) => Promise<void>;
  /** With final content the card lingers for a while; without, it goes at once. */
  end: (activityId: string, finalContent?: MatchActivityContent) => Promise<void>;
}
