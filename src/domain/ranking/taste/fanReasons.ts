/**
 * Lists the reasons a ranked item can carry and tells team reasons from the rest.
 * scoreFanPassportInterestBoost uses both predicates to decide which points stay outside the
 * shared cap.
 */
export type DiscoveryRankingReason =
  | 'primary_team'
  | 'primary_team_group'
  | 'followed_team'
  | 'primary_club_team'
  | 'followed_club_team'
  | 'supporter_group_match'
  | 'league_interest'
  | 'fan_intent_match'
  | 'venue_vibe_match'
  | 'language_preference'
  | 'culture_preference'
  | 'tribe_match'
  | 'city_context'
  | 'nearby_real_event'
  | 'global_trending';

export const isNationalTeamReason = (reason: DiscoveryRankingReason) =>
  reason === 'primary_team' || reason === 'followed_team';

export const isClubReason = (reason: DiscoveryRankingReason) =>
  reason === 'primary_club_team' || reason === 'followed_club_team';
