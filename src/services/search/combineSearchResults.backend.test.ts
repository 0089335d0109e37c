import { loadEvents } from '@dev/sample-data/events';
import { loadHospitality } from '@dev/sample-data/hospitality';
import { loadMembers } from '@dev/sample-data/members';
import { loadPlaces } from '@dev/sample-data/places';
import { loadSampleData } from '@dev/sample-data/runner/loadSampleData';
import { loadWatchSpots } from '@dev/sample-data/watchSpots';
import { setUpApp } from '@dev/testing/appBackend';
import { hideBackendClock } from '@dev/testing/hideBackendClock';
import { initI18n, t } from '@i18n/i18n';

import { mapWithConcurrency } from '@/core/async/mapWithConcurrency';
import { invalidateCacheAsync } from '@/core/cache/appDataCache';
import { getCalendarDayKey, getWeekday } from '@/core/time/calendarDays';
import { zonedTimeToInstant } from '@/core/time/zones';
import { uniqueBy } from '@/core/values/lists';
import { isTonight } from '@/domain/events/time/tonight';
import { mapHospitalityEventToDiscoveryEvent } from '@/domain/hospitality/listingAsEvent';
import { resolveBackendEventSearchTerm } from '@/domain/search/eventSearchTerm';
import { runGlobalSearch } from '@/domain/search/globalSearch';
import { listOtherSections } from '@/domain/search/results/composeResults';
import { describeSearchResult } from '@/domain/search/results/resultRows';
import { resolveSceneSearchLocation } from '@/domain/search/scene/sceneLocation';
import { parseSceneSearchIntent } from '@/domain/search/scene/sceneSearchIntent';
import type { GlobalSearchResult } from '@/domain/search/searchResult';
import { getDiscoveryFoundation } from '@/services/discovery/discoveryFoundation';
import { getCityListings } from '@/services/hospitality/cityListings';

import { combineSearchResults } from './combineSearchResults';
import { buildInventoryRequests } from './inventoryRequests';
import { resolveGlobalSearchNetworkBundle } from './networkBundle';
import { buildGlobalSearchProviders } from './searchProviders';

/**
 * The sample data's answers to a kind of question, matched by title or name. `best` must be first, and `fine` may
 * follow.
 */
interface Kind {
  best: RegExp;
  fine?: RegExp;
}

// prettier-ignore
const KINDS = {
  gig: { best: /Live|Afterglow|Album|and Friends|Unplugged|Jazz|Trio|Bossa|Jam Session|Piano|Golden Hour|Skyline|Festival/ },
  jazz: { best: /Jazz|Trio|Bossa|Jam Session|Piano/ },
  clubNight: { best: /House|Reggaeton|Disco|Afrobeats|Back to Back|Mirrorball|Vinyl After|Golden Hour|Sunset Sessions|Under the Stars|Skyline/ },
  salsa: { best: /Salsa/ },
  reggaeton: { best: /Reggaeton/ },
  electronic: { best: /Deep House/, fine: /Vinyl After|Mirrorball/ },
  comedy: { best: /Stand-Up|Improv|Late Laugh|Green Room/, fine: /True Stories|Poetry Slam/ },
  art: { best: /Art Walk|New Painters|Print Fair|Open Studios|Group Show|Gallery|Studios/ },
  food: { best: /Cantina|Kitchen|Canal Street|Early Bird|Long Table|Chef’s Table/, fine: /Tacos|Ramen|Pizza|Dumpling/ },
  foodHall: { best: /Canal Street|Street Food/, fine: /Market/ },
  tacos: { best: /Tacos/, fine: /Cantina/ },
  brunch: { best: /Brunch/ },
  wine: { best: /Wine/ },
  cocktails: { best: /Cocktail/, fine: /Bartender/ },
  coffee: { best: /Coffee/ },
  bar: { best: /^place: .*(?:Casa Azul|Lounge|Social|Parlor|Rooftop|Terrace|Sports Bar|Taproom|Tavern|Corner Flag)/, fine: /Golden Hour|Deep House|Mirrorball/ },
  sportsBar: { best: /^place: .*(?:Sports Bar|Taproom|Tavern|Corner Flag)/, fine: /Watch Party/ },
  club: { best: /^place: .*(?:Club|Basement|Warehouse)/, fine: /Golden Hour|Deep House/ },
  rooftop: { best: /Rooftop|Terrace/, fine: /Golden Hour|Sunset|Under the Stars|Skyline/ },
  watchParty: { best: /Watch Party/, fine: /Fan Zone|Big Screen/ },
  nets: { best: /Nuggets at Brooklyn Nets/ },
  soccer: { best: /Soccer/ },
  basketball: { best: /Basketball/ },
  market: { best: /Market|Vinyl Fair|Print Fair/ },
  festival: { best: /Festival/ },
  yoga: { best: /Yoga/ },
  running: { best: /Run Club/ },
  cycling: { best: /Bike Ride/ },
  gym: { best: /Northside Athletic/, fine: /Run Club|Yoga|Bike/ },
  kids: { best: /Puppet|Little Explorers/, fine: /Market|Fair|Block Party|Fan Zone|Derby Day/ },
  languages: { best: /Language Exchange/ },
  games: { best: /Board Game/ },
  mixer: { best: /New in Town/, fine: /Founders|Language Exchange|Board Game/ },
  park: { best: /^place: .*(?:Commons|Green|Garden)/, fine: /Market|Fair|Block Party|Run Club|Yoga|Bike|Soccer|Festival/ },
  danceClass: { best: /Second Floor Dance/, fine: /Mirrorball|Afrobeats/ },
  anything: { best: /./ },
  salsaClass: { best: /Second Floor Dance/, fine: /Salsa/ },
  coworking: { best: /Common Desk/ },
  quiet: { best: /Jazz|Trio|Bossa|Jam Session|Art Walk|New Painters|Print Fair|Open Studios|Group Show/, fine: /, tonight: / },
  date: { best: /Stand-Up|Improv|True Stories|Poetry|Cocktail|Wine|Bartender/ },
  free: { best: /Watch Party|Art|Painters|Fair|Studios|Group Show|Market|Block Party|Run Club|Yoga|Bike|Soccer|Derby|Fan Zone|Exchange|Founders|New in Town|Board Game/ },
  onSaturday: { best: /^Saturday/ },
  tonight: { best: /, tonight: / },
  driftwood: { best: /^place: Driftwood Tavern/, fine: /./ },
} satisfies Record<string, Kind>;

const tonight = (...kinds: Kind[]): Kind => ({
  best: new RegExp(`, tonight: .*(?:${kinds.map(({ best }) => best.source).join('|')})`),
});
const nightOut = tonight(KINDS.gig, KINDS.clubNight);
const gigTonight = tonight(KINDS.gig);

/** Questions that somebody in New York may type, with the expected answers. */
// prettier-ignore
const QUESTIONS: Record<'en' | 'es' | 'fr' | 'pt', [question: string, wanted: Kind][]> = {
  en: [
    ['going out tonight', nightOut], ['things to do tonight', KINDS.tonight], ['what’s happening on saturday?', KINDS.onSaturday],
    ['live music tonight', gigTonight], ['jazz near me', KINDS.jazz], ['bar with live jazz', { best: KINDS.jazz.best, fine: KINDS.bar.best }], ['salsa dancing', KINDS.salsa], ['reggaeton party', KINDS.reggaeton],
    ['comedy', KINDS.comedy], ['comedy club', KINDS.comedy], ['art galleries', KINDS.art], ['where can I watch the game', KINDS.watchParty],
    ['basketball', KINDS.basketball], ['sports bar', KINDS.sportsBar], ['bars near me', KINDS.bar], ['rooftop bars', KINDS.rooftop],
    ['nightclubs', KINDS.club], ['best tacos', KINDS.tacos], ['places to eat', KINDS.food], ['coffee shops', KINDS.coffee], ['coffee under $7.50', KINDS.coffee],
    ['natural wine', KINDS.wine], ['brunch in Miami', KINDS.brunch], ['farmers market', KINDS.market], ['festivals', KINDS.festival],
    ['things to do with kids', KINDS.kids], ['free events', KINDS.free], ['date night ideas', KINDS.date], ['yoga class', KINDS.yoga],
    ['run club', KINDS.running], ['gym', KINDS.gym], ['practice Spanish', KINDS.languages],
    ['yoga in the park', KINDS.yoga], ['salsa lessons', KINDS.salsaClass], ['something chill after work', KINDS.quiet],
    ['bars showing the game', KINDS.sportsBar], ['bars showing football', KINDS.sportsBar], ['art and wine', { best: /Art|Painters|Print Fair|Studios|Group Show|Wine/ }],
    ['something for my mom’s birthday', KINDS.anything], ['where do locals drink', KINDS.bar], ['halycon club', { best: /Halcyon Club/, fine: KINDS.clubNight.best }],
    ['bball with my brother', KINDS.basketball], ['after work drinks with coworkers', KINDS.bar],
    ['nightjar', { best: /^place: Nightjar Parlor/, fine: /./ }], ['im bored', KINDS.anything],
    ['the bar called driftwood', KINDS.driftwood], ['driftwood bar in Williamsburg', KINDS.driftwood],
    ['bars in Journal Square', { best: /Quarry Sports Bar/, fine: /./ }],
    ['nets vs nuggets', KINDS.nets], ['brooklyn nets', KINDS.nets], ['morning stretch class', KINDS.yoga], ['street food tonight or tomorrow', { best: KINDS.food.best, fine: /Wine|^place/ }],
    ['cheap theater tickets', { best: /Stand-Up|Improv|Puppet|Explorers|Stories|Slam/, fine: /^place/ }], ['heat', { best: /^(?!.*(?:Stand-Up|Explorers|Theater))/ }],
  ],
  es: [
    ['salir esta noche', nightOut], ['qué hacer hoy por la noche', KINDS.tonight], ['eventos el sábado', KINDS.onSaturday],
    ['música en vivo esta noche', gigTonight], ['noche de jazz', KINDS.jazz], ['dónde bailar salsa', KINDS.salsa],
    ['fiestas de reguetón', KINDS.reggaeton], ['comedia', KINDS.comedy], ['exposiciones de arte', KINDS.art], ['dónde ver el partido', KINDS.watchParty],
    ['fútbol', KINDS.soccer], ['baloncesto', KINDS.basketball], ['bares cerca de mí', KINDS.bar], ['terrazas', KINDS.rooftop],
    ['discotecas', KINDS.club], ['dónde comer', KINDS.food], ['los mejores tacos', KINDS.tacos], ['café', KINDS.coffee], ['cata de vinos', KINDS.wine],
    ['clase de coctelería', KINDS.cocktails], ['mercados', KINDS.market], ['festivales', KINDS.festival], ['planes con niños', KINDS.kids],
    ['eventos gratis', KINDS.free], ['yoga', KINDS.yoga], ['salir a correr', KINDS.running], ['gimnasios', KINDS.gym], ['juegos de mesa', KINDS.games],
    ['conocer gente nueva', KINDS.mixer], ['clases de baile', KINDS.danceClass],
    ['artistas locales', KINDS.gig], ['música electrónica', KINDS.electronic],
    ['qué hacer con mi hijo', KINDS.kids], ['algo tranqui', KINDS.quiet], ['clases de salsa', KINDS.salsaClass],
    ['unas chelas con los pibes', KINDS.bar], ['ver el partido en un bar', KINDS.sportsBar], ['mercado de comida', KINDS.foodHall], ['dónde festejar mi cumple', KINDS.anything],
    ['aprender a preparar tragos', KINDS.cocktails],
  ],
  fr: [
    ['sortir ce soir', nightOut], ['que faire ce soir ?', KINDS.tonight], ['événements samedi', KINDS.onSaturday], ['concerts ce soir', gigTonight],
    ['jazz', KINDS.jazz], ['soirée salsa', KINDS.salsa], ['soirée reggaeton', KINDS.reggaeton], ['spectacle d’humour', KINDS.comedy],
    ['expositions', KINDS.art], ['où regarder le match', KINDS.watchParty], ['match de basket', KINDS.basketball], ['bars près de moi', KINDS.bar],
    ['bar en rooftop', KINDS.rooftop], ['boîte de nuit', KINDS.club], ['où manger', KINDS.food], ['restaurants', KINDS.food], ['boire un café', KINDS.coffee],
    ['dégustation de vin', KINDS.wine], ['atelier cocktails', KINDS.cocktails], ['marché', KINDS.market], ['festival', KINDS.festival],
    ['activités pour enfants', KINDS.kids], ['événements gratuits', KINDS.free], ['cours de yoga', KINDS.yoga], ['balade à vélo', KINDS.cycling],
    ['salle de sport', KINDS.gym], ['parcs', KINDS.park], ['jeux de société', KINDS.games], ['rencontrer des gens', KINDS.mixer],
    ['espace de coworking', KINDS.coworking], ['vide-grenier', KINDS.market],
    ['fêter mon anniv entre copines', KINDS.anything], ['une expo photo pas chère', KINDS.art],
    ['bar qui diffuse le match', KINDS.sportsBar], ['un resto mexicain', { best: /Cantina/, fine: /Tacos/ }], ['un verre de vin au calme', KINDS.wine],
    ['visite d’ateliers d’artistes', KINDS.art],
  ],
  pt: [
    ['onde sair hoje à noite', nightOut], ['o que fazer hoje à noite', KINDS.tonight], ['eventos no sábado', KINDS.onSaturday],
    ['música ao vivo hoje à noite', gigTonight], ['jazz', KINDS.jazz], ['dançar salsa', KINDS.salsa], ['festa de reggaeton', KINDS.reggaeton],
    ['comédia', KINDS.comedy], ['exposições de arte', KINDS.art], ['onde assistir o jogo', KINDS.watchParty], ['futebol', KINDS.soccer],
    ['basquete', KINDS.basketball], ['bares perto de mim', KINDS.bar], ['bar no terraço', KINDS.rooftop], ['boates', KINDS.club],
    ['onde comer', KINDS.food], ['jantar', KINDS.food], ['café', KINDS.coffee], ['degustação de vinhos', KINDS.wine], ['brunch', KINDS.brunch],
    ['feirinha', KINDS.market], ['festivais', KINDS.festival], ['programa com crianças', KINDS.kids], ['eventos gratuitos', KINDS.free],
    ['aula de ioga', KINDS.yoga], ['corrida em grupo', KINDS.running], ['academia', KINDS.gym], ['jogos de tabuleiro', KINDS.games],
    ['troca de idiomas', KINDS.languages], ['aula de dança', KINDS.danceClass],
    ['lugar tranquilo para trabalhar', KINDS.coworking],
    ['aula de salsa', KINDS.salsaClass],
    ['aquele bar driftwood', KINDS.driftwood], ['rolê com a galera', KINDS.anything], ['andar de bike com meus pais', KINDS.cycling],
    ['um show no sábado', KINDS.gig], ['jogo do nets', KINDS.nets], ['nuggets x nets', KINDS.nets],
  ],
};

const ZONE = 'America/New_York';
const NEW_YORK = {
  location: { cityKey: 'nyc-new-jersey', displayName: 'New York', timezone: ZONE, revision: 1 },
  backendCityKey: 'nyc-new-jersey',
  cityName: 'New York',
};
const DAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

const { backend } = setUpApp();

/**
 * Returns a time tomorrow, five minutes past the given hour. The database uses the real clock, by which tomorrow's
 * events haven't ended yet.
 */
function atHour(hour: number): Date {
  const [year = 0, month = 1, day = 1] = getCalendarDayKey(new Date(), ZONE).split('-').map(Number);
  return new Date(zonedTimeToInstant({ year, month, day: day + 1, minute: hour * 60 + 5 }, ZONE));
}

beforeAll(async () => {
  await initI18n('en');
  const steps = [loadMembers, loadPlaces, loadWatchSpots, loadEvents, loadHospitality];
  await loadSampleData(backend.address, steps, atHour(23), {
    upload: async () => 'https://pictures.example.com/one.jpg',
  });
  await backend.sql(
    `insert into watch_events (title, city_key, event_category, vibe_tags, starts_at)
     values ('Denver Nuggets at Brooklyn Nets Watch Party', $1, 'watch_party', '{sports_fan}', now() + interval '9 days')`,
    [NEW_YORK.backendCityKey],
  );
  rememberAnswers();
});

/**
 * Caches backend responses, because many questions send the same requests. The responses stay the same while the data
 * does.
 */
function rememberAnswers() {
  const answers = new Map<string, Promise<[body: string, status: number]>>();
  const ask = fetch;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
    const key = JSON.stringify([address, request?.body]);
    if (!key.includes('/rest/v1/')) return ask(address, request);
    const answer =
      answers.get(key) ?? ask(address, request).then(async (sent) => [await sent.text(), sent.status]);
    answers.set(key, answer);
    const [body, status] = await answer;
    return new Response(body, { status });
  });
}

/** Searches like the search screen. */
async function search(query: string): Promise<GlobalSearchResult[]> {
  const intent = parseSceneSearchIntent(query);
  const { parsed } = intent;
  const location = resolveSceneSearchLocation(parsed, NEW_YORK);
  const { here, there } = buildInventoryRequests(NEW_YORK, location, null);
  const cityKey = location.backendCityKey ?? NEW_YORK.backendCityKey;
  const [wanted, own, listings] = await Promise.all([
    there && getDiscoveryFoundation(there),
    getDiscoveryFoundation(here),
    getCityListings(null, cityKey),
  ]);
  const events = uniqueBy(
    [
      ...(wanted?.events ?? []),
      ...own.events,
      ...(listings.ok ? listings.data : []).map((listing) =>
        mapHospitalityEventToDiscoveryEvent(listing, { cityKey }),
      ),
    ],
    ({ id }) => id,
  );
  const localHitCount = runGlobalSearch({ events, query }).results.length;
  const bundle = await resolveGlobalSearchNetworkBundle(
    {
      query,
      cityKey: location.backendCityKey,
      cityName: location.cityName,
      localHitCount,
      eventQuery: resolveBackendEventSearchTerm({ parsed, query, localHitCount }),
      eventTimeFilter: parsed.timeFilter,
      viewerId: null,
      intent: parsed.intent,
      requestAuth: 'guest',
    },
    buildGlobalSearchProviders({ isCancelled: () => false, parsed, category: null }),
  );
  const { groups, results } = combineSearchResults({ intent, category: null, location, events, bundle });
  const shown = [
    ...groups.flatMap(({ items }) => items.map(({ result }) => result)),
    ...listOtherSections(results, groups, query).flatMap(({ items }) => items),
  ];
  // Leave out vibes, because they only lead to the same events.
  return shown.filter(({ type }) => type !== 'vibe');
}

/** "Saturday, tonight: Late Jazz with Zuri Lake", or "place: Casa Azul". */
function describeAnswer(result: GlobalSearchResult): string {
  const name = describeSearchResult(result, t);
  if (result.type !== 'event') return `${result.type === 'venue' ? 'place' : result.type}: ${name}`;
  const startTime = result.startTime ?? '';
  const day = DAYS[getWeekday(getCalendarDayKey(new Date(startTime), ZONE))];
  return `${day}${isTonight({ startTime }, new Date(), ZONE) ? ', tonight' : ''}: ${name}`;
}

describe.each([
  ['noon', 12],
  ['11 PM', 23],
])('at %s', (_time, hour) => {
  let showBackendClock: () => void;
  beforeAll(async () => {
    await invalidateCacheAsync('');
    showBackendClock = hideBackendClock();
    jest.useFakeTimers({
      now: atHour(hour),
      doNotFake: [
        'setTimeout',
        'clearTimeout',
        'setInterval',
        'clearInterval',
        'setImmediate',
        'clearImmediate',
        'nextTick',
        'queueMicrotask',
        'performance',
        'hrtime',
      ],
    });
  });
  afterAll(() => {
    jest.useRealTimers();
    showBackendClock();
  });

  test.each(['en', 'es', 'fr', 'pt'] as const)(
    'ordinary questions in "%s" are answered',
    async (language) => {
      const failures: Record<string, string[]> = {};
      await mapWithConcurrency(QUESTIONS[language], 8, async ([question, { best, fine = best }]) => {
        const [first = 'nothing', ...others] = (await search(question)).slice(0, 5).map(describeAnswer);
        const isAnswered =
          best.test(first) && others.every((answer) => best.test(answer) || fine.test(answer));
        if (!isAnswered) failures[question] = [first, ...others];
      });
      expect(failures).toEqual({});
    },
  );
});

test('a search for people with a certain origin finds nothing, but an event whose title names that origin is found by its full title', async () => {
  const title = 'Latinas in Tech Mixer';
  await backend.sql(
    `insert into watch_events (title, city_key, starts_at) values ($1, $2, now() + interval '20 days')`,
    [title, NEW_YORK.backendCityKey],
  );
  expect((await search(title)).map(describeAnswer)).toEqual([expect.stringContaining(title)]);
  expect(await search('find latinas')).toEqual([]);
});
