/*
 * Holds the fixed vocabulary that ranking uses for leagues, fan intents and venue vibes. Inference
 * produces bare ids; fanInterestProfile.ts turns them into labels through these lists, and
 * fanMatching.ts looks the same ids up again to get the evidence to search for in an event or
 * venue. The lists are plain constants, and the function at the end returns the leagues without
 * the World Cup entry while its entry points are disabled.
 */
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';

/**
 * An entry matches when any one of its keywords, event categories or venue types is found, as
 * toRules in fanMatching.ts joins the three checks with or. A venue of type 'sports_bar' therefore
 * meets both the 'team_bars' intent and the 'sports_bar' vibe, worth 14 and 12 points if the
 * profile holds both.
 */
export interface FanPassportCatalogEntry {
  /**
   * Inference rules write these ids as literals, and fromCatalog drops an id it can't find without
   * an error, so renaming one here means renaming it there too.
   */
  id: string;
  /**
   * Copied into the match but not searched for; a name that should match must also stand in the
   * keywords.
   */
  label: string;
  /** In lower case, and with at least three letters, because keywords also match inside longer words. */
  keywords: readonly string[];
  /**
   * Checked against the target's category; leaving the list out means the category gives no
   * evidence for this entry.
   */
  eventCategories?: readonly string[];
  /**
   * Checked against the venue type after lower-casing it, so the entries are written in lower
   * case.
   */
  venueTypes?: readonly string[];
}

// prettier-ignore
export const FAN_PASSPORT_LEAGUE_CATALOG: readonly FanPassportCatalogEntry[] = [
  { id: 'world_cup', label: 'World Cup', keywords: ['world cup', 'world_cup', 'copa mundial', 'copa do mundo', 'coupe du monde'], eventCategories: ['world_cup'] },
  { id: 'la_liga', label: 'La Liga', keywords: ['la liga', 'laliga', 'el clásico', 'el clasico'] },
  { id: 'champions_league', label: 'Champions League', keywords: ['champions league', 'liga de campeones', 'ligue des champions'] },
  { id: 'premier_league', label: 'Premier League', keywords: ['premier league', 'english football', 'fa cup'] },
  { id: 'bundesliga', label: 'Bundesliga', keywords: ['bundesliga', 'der klassiker'] },
  { id: 'ligue_1', label: 'Ligue 1', keywords: ['ligue 1', 'le classique'] },
  { id: 'serie_a', label: 'Serie A', keywords: ['serie a ', 'calcio', 'coppa italia'] },
  { id: 'liga_mx', label: 'Liga MX', keywords: ['liga mx', 'liguilla', 'clásico nacional'] },
  { id: 'concacaf', label: 'Concacaf', keywords: ['concacaf', 'gold cup', 'copa oro', 'leagues cup'] },
  { id: 'mls', label: 'MLS', keywords: ['mls', 'major league soccer'] },
  { id: 'copa_america', label: 'Copa América', keywords: ['copa america', 'copa américa', 'conmebol'] },
  { id: 'euros', label: 'Euros', keywords: ['the euros', 'uefa euro', 'eurocopa', 'european championship'] },
];

// prettier-ignore
export const FAN_PASSPORT_FAN_INTENT_CATALOG: readonly FanPassportCatalogEntry[] = [
  { id: 'watch_parties', label: 'Watch party', keywords: ['watch party', 'watch parties', 'viewing party', 'ver el partido'], eventCategories: ['watch_party'] },
  { id: 'big_screen', label: 'Big screen', keywords: ['big screen', 'giant screen', 'projector', 'pantalla gigante'], eventCategories: ['fan_zone'] },
  { id: 'outdoor_viewing', label: 'Outdoor viewing', keywords: ['outdoor', 'open air', 'public viewing', 'beer garden'], venueTypes: ['fan_zone', 'beer_garden'] },
  { id: 'fan_meetups', label: 'Fan meetup', keywords: ['fan meetup', 'fan march', 'tailgate', 'pregame'], eventCategories: ['fan_meetup', 'fan_event'] },
  { id: 'supporter_groups', label: 'Supporter group', keywords: ['supporter', 'fan club', 'hinchada', 'torcida'] },
  { id: 'team_bars', label: 'Team bar', keywords: ['team bar', 'sports bar', 'soccer bar', 'football pub'], venueTypes: ['sports_bar', 'soccer_bar'] },
  { id: 'nightlife', label: 'Nightlife', keywords: ['nightlife', 'after party', 'afterparty', 'dj set', 'late night'], eventCategories: ['nightlife'], venueTypes: ['club'] },
  { id: 'food_drink_specials', label: 'Food and drink specials', keywords: ['happy hour', 'drink special', 'food special', 'brunch', 'pitchers'], eventCategories: ['food'] },
  { id: 'live_music', label: 'Live music', keywords: ['live music', 'live band', 'concert', 'mariachi', 'batucada'], eventCategories: ['music'], venueTypes: ['music_venue'] },
  { id: 'family_friendly', label: 'Family friendly', keywords: ['family friendly', 'family-friendly', 'all ages', 'kids'], eventCategories: ['family'] },
  { id: 'latino_crowd', label: 'Latino crowd', keywords: ['latino', 'latina', 'latin american', 'hispanic'] },
  { id: 'spanish_speaking_crowd', label: 'Spanish-speaking crowd', keywords: ['en español', 'en espanol', 'spanish commentary', 'spanish-speaking'] },
];

// prettier-ignore
export const FAN_PASSPORT_VENUE_VIBE_CATALOG: readonly FanPassportCatalogEntry[] = [
  { id: 'sports_bar', label: 'Sports bar', keywords: ['sports bar', 'sports_bar', 'soccer bar', 'sports pub'], venueTypes: ['sports_bar', 'soccer_bar'] },
  { id: 'fan_zone', label: 'Fan zone', keywords: ['fan zone', 'fan fest', 'fan village'], eventCategories: ['fan_zone'], venueTypes: ['fan_zone'] },
  { id: 'rooftop', label: 'Rooftop', keywords: ['rooftop', 'terrace', 'terraza', 'skyline'], venueTypes: ['rooftop'] },
  { id: 'restaurant', label: 'Restaurant', keywords: ['restaurant', 'kitchen', 'grill', 'taqueria'], venueTypes: ['restaurant'] },
  { id: 'club', label: 'Club', keywords: ['nightclub', 'dance floor', 'club night'], venueTypes: ['club'] },
  { id: 'casual_local', label: 'Casual local', keywords: ['neighborhood', 'casual', 'laid-back', 'local spot'], venueTypes: ['pub', 'cafe', 'brewery'] },
];

export function getVisibleFanPassportLeagueCatalog(): FanPassportCatalogEntry[] {
  // The flag is asked only for 'world_cup' and on each call, so a change shows the next time the
  // list is requested. The constant keeps the entry, and profile resolution reads that full list.
  return FAN_PASSPORT_LEAGUE_CATALOG.filter(({ id }) => id !== 'world_cup' || isWorldCupEntryPointsEnabled());
}
