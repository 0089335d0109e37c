import type { SceneSearchTimeFilter } from './parsedQuery';

// All in search form: lower case, no accents, no punctuation.

/** The first match wins, so "hoy en la noche" comes before "hoy". */
export const TIME_FILTERS: readonly [RegExp, SceneSearchTimeFilter][] = [
  [
    /\b(?:(?:later )?tonight|this evening|esta noche|hoy (?:en|por) la noche|ce soir|esta noite|hoje a noite)\b/,
    'tonight',
  ],
  [/\b(?:(?:open )?(?:right )?now|ahora(?: mismo)?|maintenant|agora)\b/, 'now'],
  [
    /\b(?:tomorrow(?: (?:morning|afternoon|evening|night))?|manana(?: por la noche)?|demain(?: soir)?|amanha(?: a noite)?)\b/,
    'tomorrow',
  ],
  [
    /\b(?:(?:this |ce )?week ?end|(?:este )?(?:fin|fim) de semana|(?:cette )?fin de semaine)\b/,
    'this_weekend',
  ],
  [/\b(?:daytime|during the day|de dia|en journee)\b/, 'daytime'],
  [/\b(?:today|this afternoon|hoy|aujourd hui|hoje)\b/, 'today'],
];
export const THIS_WEEK =
  /\b(?:this week|next (?:7|seven) days|esta semana|proximos dias|cette semaine|prochains jours)\b/;
export const NEXT_WEEK =
  /\b(?:next week|(?:la )?proxima semana|(?:la )?semaine prochaine|semana que vem|(?:la )?semana que viene)\b/;
export const FRIDAY = /\b(?:(?:this )?friday(?: (?:evening|night))?|(?:este )?viernes(?: por la noche)?)\b/;
export const NEAR_ME =
  /\b(?:near me|around me|close to me|nearby|close by|cerca de mi|pres de moi|perto de mim)\b/;
export const WALKABLE = /\b(?:walking distance|around here|my area|por aqui)\b/;
export const NO_NIGHTLIFE =
  /\b(?:(?:that )?(?:are not|aren t|is not|isn t)|not|no|non|without|except|other than|besides|sin|que no sean?|sans|sem) (?:nightlife|bars?|clubs?|clubbing|bares|antros?|vida nocturna|boites?|baladas?)(?: (?:or|and|nor|ni|o) (?:bars?|clubs?|bares|antros?))?\b/;
export const SUPPORTERS =
  /\b(?:fans?|supporters?|hinchas?|hinchada|aficion(?:ados)?|torcida|torcedores|partisans)\b|\b(?:cheer(?:ing)?|root(?:ing)?) for\b/;
export const WATCHING = /\b(?:watch(?:ing)?|donde ver|ver el partido|ou regarder|voir le match|assistir)\b/;
export const SPORTS_BAR = /\b(?:sports? (?:bars?|pubs?)|bar(?:es)? deportivos?)\b/;
export const VOLUNTEERING = /\b(?:volunteer(?:ing|s)?|voluntariados?|benevolats?|acoes? voluntarias?)\b/;
export const RECOMMENDATION =
  /\b(?:best|good|recommend\w*|suggest\w*|should i|where to go|worth|recomienda\w*|mejor(?:es)?|meilleure?s?|melhor(?:es)?)\b/;
export const PLAN_WORDS =
  /\b(?:things to do|what should i do|(?:cosas )?que hacer|plans?|planes|planos|(?:idees de )?sorties)\b/;
export const ANYTHING =
  /\b(?:(?:what|something|anything|stuff|fun things|things) to do|o que fazer|quoi faire|algo que hacer|anything|something|everywhere|anywhere|worldwide)\b/;
export const EVENT_WORDS = /\b(?:events?|eventos?|evenements?|acontecimentos?)\b/;
export const QUESTION_WORDS =
  /\b(?:where|are|the|at|is|what(?: s)?|happening|going|on|vs|versus|can i|find|looking for|search|watching|with|most|active|places|spots|scenes?|donde|ver|partido|bares|para|ou|regarder|voir|match)\b/;

export const WATCH_PARTY_PHRASES = [
  'watch party',
  'watch parties',
  'viewing party',
  'public viewing',
  'where to watch',
  'fan zone',
  'donde ver',
  'ver el partido',
  'voir le match',
  'ou regarder',
];
export const SPORTS_TERMS = [
  'sports',
  'sport',
  'soccer',
  'football',
  'futbol',
  'futebol',
  'basketball',
  'baseball',
  'hockey',
  'tennis',
  'deportes',
  'world cup',
  'nba',
  'nfl',
  'mlb',
  'nhl',
];
export const BAR_SPORTS = [
  'soccer',
  'football',
  'futbol',
  'rugby',
  'cricket',
  'boxing',
  'ufc',
  'hockey',
  'basketball',
  'baseball',
];
export const NIGHTLIFE_TERMS = [
  'nightlife',
  'party',
  'parties',
  'club',
  'clubs',
  'clubbing',
  'nightclub',
  'bar',
  'bars',
  'dancing',
  'rave',
  'afterparty',
  'fiesta',
  'fiestas',
  'antro',
  'antros',
  'discoteca',
  'vida nocturna',
  'balada',
];
export const OUTING_PHRASES = [
  'things to do',
  'what to do',
  'what should i do',
  'go out',
  'going out',
  'night out',
  'que hacer',
  'salir',
  'sortir',
  'sorties',
  'o que fazer',
];
export const MUSIC_TERMS = [
  'live music',
  'music',
  'concert',
  'concerts',
  'gig',
  'gigs',
  'dj',
  'musica',
  'concierto',
  'conciertos',
  'musique',
];
export const VENUE_TERMS = [
  'restaurant',
  'restaurants',
  'restaurante',
  'restaurantes',
  'cafe',
  'cafes',
  'brewery',
  'breweries',
  'lounge',
  'lounges',
  'rooftops',
  'gym',
  'gyms',
];
export const EVENT_TERMS = [
  'comedy',
  'workshop',
  'meetup',
  'market',
  'trivia',
  'karaoke',
  'exhibition',
  'open mic',
  'screening',
];
export const VIBE_KEYS = [
  'rooftop',
  'outdoor',
  'underground',
  'date_night',
  'late_night',
  'high_energy',
  'hidden_gem',
  'queer_friendly',
];

// prettier-ignore
export const GENRES_BY_WORD: Readonly<Record<string, string>> = {
  reggaeton: 'reggaeton', perreo: 'reggaeton', latin: 'latin', salsa: 'salsa', bachata: 'bachata', cumbia: 'cumbia',
  dembow: 'dembow', merengue: 'merengue', 'hip hop': 'hip_hop', hiphop: 'hip_hop', rap: 'hip_hop', punk: 'punk', edm: 'edm',
  electronic: 'edm', techno: 'techno', 'house music': 'house', jazz: 'jazz', rock: 'rock', indie: 'indie', afrobeats: 'afrobeats',
  amapiano: 'amapiano', reggae: 'reggae', disco: 'disco',
};

/** Regions called like a team. */
export const NAMESAKES = /\bnew (?:england|mexico)\b/g;

/** Other names of teams, with their codes. */
// prettier-ignore
export const TEAM_ALIASES: Readonly<Record<string, string>> = {
  usa: 'US', usmnt: 'US', 'estados unidos': 'US', 'el tri': 'MX', brasil: 'BR', selecao: 'BR', albiceleste: 'AR', espana: 'ES',
  francia: 'FR', 'les bleus': 'FR', alemania: 'DE', inglaterra: 'GB-ENG', 'three lions': 'GB-ENG', holland: 'NL', japon: 'JP',
  marruecos: 'MA', korea: 'KR',
};

export const NIGHTLIFE_CATEGORIES: readonly [string, RegExp][] = [
  ['party', /\b(?:party|parties|fiestas?|rave|afterparty)\b/],
  ['club', /\b(?:(?:night)?clubs?|clubbing|antros?|discotecas?|balada)\b/],
  ['bar', /\b(?:bars?|bares|pubs?)\b/],
];

export const VIBE_PATTERNS: readonly [string, RegExp][] = [
  ['rooftop', /\b(?:rooftop|terraza|azotea|terrasse|toit|terraco)s?\b/],
  ['low_key', /low key|chill|tranquil[oa]/],
  ['small_local', /small|local|community|neighborhood/],
  ['not_touristy', /no[tn] touristy|no tourists|local only/],
  ['family_friendly', /family|kids|children|\b(?:ninos|familia|familiar(?:es)?|enfants?|famille|criancas)\b/],
  [
    'grown_crowd',
    /grown|mature|older crowd|\b30s\b|\b30 (?:crowd|plus|older|something)|thirty ?(?:plus|crowd|something)/,
  ],
  ['watch_party', /watch part(?:y|ies)|where to watch|donde ver/],
  ['free', /free|gratis|no cover/],
  ['coffee_social', /coffee|espresso|cafe/],
  [
    'arts_culture',
    /\b(?:arte?s?|culture|cultura(?:l|les?|is)?|muse(?:um|o|u|e)s?|galler(?:y|ies)|galeri[ae]s?|exhibitions?|exposici?(?:on(?:es)?|ao|oes)|expositions?)\b/,
  ],
];
