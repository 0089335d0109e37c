type Wording = [withLabel: ((label: string) => string) | null, plain: string];

/** What follows "boosted because". */
const WORDINGS = {
  primary_team: [(team) => `primary team ${team}`, 'primary national team'],
  followed_team: [(team) => `followed team ${team}`, 'followed national team'],
  primary_club_team: [(club) => `club team ${club}`, 'primary club team'],
  followed_club_team: [(club) => `followed club ${club}`, 'followed club team'],
  supporter_group_match: [(label) => `supporter group ${label}`, 'supporter group match'],
  league_interest: [(label) => `league interest ${label}`, 'league interest'],
  fan_intent_match: [(label) => `${label.toLowerCase()} intent`, 'watch party intent'],
  venue_vibe_match: [(label) => `venue vibe ${label}`, 'venue vibe match'],
  language_preference: [(label) => `${label} language preference`, 'language preference'],
  culture_preference: [(label) => `${label} culture preference`, 'culture preference'],
  tribe_match: [(label) => `tribe ${label}`, 'tribe match'],
  city_context: [(label) => `nearby ${label}`, 'nearby NYC/NJ'],
  primary_team_group: [null, 'primary team group stage opponent'],
  nearby_real_event: [null, 'nearby watch place or event'],
} satisfies Record<string, Wording>;

export type DiscoveryRankingReason = keyof typeof WORDINGS | 'global_trending';

export const isNationalTeamReason = (reason: DiscoveryRankingReason) =>
  reason === 'primary_team' || reason === 'followed_team';

export const isClubReason = (reason: DiscoveryRankingReason) =>
  reason === 'primary_club_team' || reason === 'followed_club_team';
