// Matches, teams and the pages of the sports events.

export { MatchHubScreen } from '@/components/sports/games/MatchHubScreen';
