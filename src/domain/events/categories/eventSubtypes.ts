/*
 * Looks up an event's recorded subtype in a fixed table and gives its names in English and
 * Spanish. A subtype counts only if it agrees with the event's stored category, so contradictory
 * records yield nothing instead of a misleading name. The search text is built on the same check,
 * and therefore never contains a rejected subtype.
 */
import {
  getCanonicalEventCategory,
  toCategoryKey,
  type BackendEventCategory,
  type CategorizedEvent,
} from './eventCategories';

/**
 * The table's `category` is left out, since it serves only to check the record.
 */
export interface RecordedEventSubtype {
  /**
   * The normalized key, not the recorded spelling: `Soccer Match` gives `soccer_match`.
   */
  key: string;
  en: string;
  es: string;
}

/**
 * Keys must be written as `toCategoryKey` produces them, in lower case with underscores, or they
 * can't be found. `Pop-up dinner`, for instance, is looked up as `pop_up_dinner`. Categories must
 * be backend keys such as `food_drink`, not the feed's `food`. The compiler checks the categories
 * but not the keys.
 */
const EVENT_SUBTYPES: Record<string, { category: BackendEventCategory; en: string; es: string }> = {
  coffee_event: { category: 'food_drink', en: 'Coffee event', es: 'Evento de café' },
  food_market: { category: 'food_drink', en: 'Food market', es: 'Mercado gastronómico' },
  farmers_market: { category: 'food_drink', en: 'Farmers market', es: 'Mercado de productores' },
  pop_up_dinner: { category: 'food_drink', en: 'Pop-up dinner', es: 'Cena pop-up' },
  cooking_workshop: { category: 'food_drink', en: 'Cooking workshop', es: 'Taller de cocina' },
  wine_tasting: { category: 'food_drink', en: 'Wine tasting', es: 'Cata de vinos' },
  brunch: { category: 'food_drink', en: 'Brunch', es: 'Brunch' },
  volunteering: { category: 'community', en: 'Volunteering', es: 'Voluntariado' },
  tech_networking: { category: 'community', en: 'Tech networking', es: 'Networking de tecnología' },
  business_networking: { category: 'community', en: 'Business networking', es: 'Networking de negocios' },
  community_market: { category: 'community', en: 'Community market', es: 'Mercado comunitario' },
  street_fair: { category: 'community', en: 'Street fair', es: 'Feria callejera' },
  coding_workshop: { category: 'community', en: 'Coding workshop', es: 'Taller de programación' },
  cultural_celebration: { category: 'community', en: 'Cultural celebration', es: 'Celebración cultural' },
  language_exchange: { category: 'community', en: 'Language exchange', es: 'Intercambio de idiomas' },
  family_outdoor_activity: {
    category: 'family',
    en: 'Family outdoor activity',
    es: 'Actividad familiar al aire libre',
  },
  kids_workshop: { category: 'family', en: 'Kids workshop', es: 'Taller infantil' },
  guided_hike: { category: 'fitness', en: 'Guided hike', es: 'Caminata guiada' },
  yoga_class: { category: 'fitness', en: 'Yoga class', es: 'Clase de yoga' },
  pilates_class: { category: 'fitness', en: 'Pilates class', es: 'Clase de pilates' },
  boxing_class: { category: 'fitness', en: 'Boxing class', es: 'Clase de boxeo' },
  run_club: { category: 'fitness', en: 'Run club', es: 'Club de corredores' },
  comedy_show: { category: 'arts', en: 'Comedy show', es: 'Show de comedia' },
  improv_show: { category: 'arts', en: 'Improv show', es: 'Show de improvisación' },
  theater_performance: { category: 'arts', en: 'Theater performance', es: 'Obra de teatro' },
  musical_theater: { category: 'arts', en: 'Musical theater', es: 'Teatro musical' },
  creative_workshop: { category: 'arts', en: 'Creative workshop', es: 'Taller creativo' },
  dance_class: { category: 'arts', en: 'Dance class', es: 'Clase de baile' },
  art_exhibition: { category: 'arts', en: 'Art exhibition', es: 'Exposición de arte' },
  film_screening: { category: 'arts', en: 'Film screening', es: 'Proyección de cine' },
  music_festival: { category: 'festival', en: 'Music festival', es: 'Festival de música' },
  food_festival: { category: 'festival', en: 'Food festival', es: 'Festival gastronómico' },
  cultural_festival: { category: 'festival', en: 'Cultural festival', es: 'Festival cultural' },
  multidisciplinary_festival: {
    category: 'festival',
    en: 'Multidisciplinary festival',
    es: 'Festival multidisciplinario',
  },
  concert: { category: 'music', en: 'Concert', es: 'Concierto' },
  open_mic: { category: 'music', en: 'Open mic', es: 'Micrófono abierto' },
  club_night: { category: 'nightlife', en: 'Club night', es: 'Noche de club' },
  dj_set: { category: 'nightlife', en: 'DJ set', es: 'Sesión de DJ' },
  karaoke_night: { category: 'nightlife', en: 'Karaoke night', es: 'Noche de karaoke' },
  trivia_night: { category: 'nightlife', en: 'Trivia night', es: 'Noche de trivia' },
  soccer_match: { category: 'sports', en: 'Soccer match', es: 'Partido de fútbol' },
  basketball_game: { category: 'sports', en: 'Basketball game', es: 'Partido de baloncesto' },
  baseball_game: { category: 'sports', en: 'Baseball game', es: 'Partido de béisbol' },
  pickup_game: { category: 'sports', en: 'Pickup game', es: 'Partido informal' },
};

/**
 * Returns null for a missing or unknown subtype, and also for a known one whose category doesn't
 * fit.
 */
export function getRecordedEventSubtype(event: CategorizedEvent): RecordedEventSubtype | null {
  const key = toCategoryKey(event.sourcePayload?.event_subcategory);
  // `hasOwn` ignores members that plain objects inherit, so a subtype recorded as `constructor`
  // isn't taken for an entry.
  const subtype = Object.hasOwn(EVENT_SUBTYPES, key) ? EVENT_SUBTYPES[key] : undefined;
  if (!subtype) return null;

  // This is the stored category, not the one shown in the feed. The feed merges `fitness` into
  // `sports`, which would make a yoga class look wrong here. An event without a stored category
  // gives null, which fits no subtype.
  const category = getCanonicalEventCategory(event);
  // `soccer` is a backend category of its own, but the table files its matches under `sports`.
  // Without the second test, a soccer match stored as `soccer` would lose its subtype. The
  // exception goes one way and covers only sports subtypes: a concert stored under `soccer` is
  // still rejected.
  const fits = subtype.category === category || (subtype.category === 'sports' && category === 'soccer');
  return fits ? { key, en: subtype.en, es: subtype.es } : null;
}

export function getSearchableEventSubtype(event: CategorizedEvent): string | undefined {
  const subtype = getRecordedEventSubtype(event);
  // Joins both languages, so a search in either can match whatever language the app uses.
  // `open_mic` gives `Open mic Micrófono abierto`.
  return subtype ? `${subtype.en} ${subtype.es}` : undefined;
}
