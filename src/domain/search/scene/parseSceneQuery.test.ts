import { initI18n } from '@i18n/i18n';

import { parseSceneSearchQuery } from './parseSceneQuery';

test.each([
  [
    'reggaeton tonight near me',
    { intent: 'music', timeFilter: 'tonight', locationMode: 'near_me', residualText: '' },
  ],
  ['sports bar', { intent: 'venue_search', categories: ['venue', 'bar', 'sports_bar'] }],
  ['Japan vs Brazil', { intent: 'team_supporter_scene', teamKeys: ['JP', 'BR'] }],
  ['Brazil', { teamKeys: [] }],
  ['watch party in Mexico City', { intent: 'watch_party', teamKeys: [], explicitCityKey: 'mexico-city' }],
  ['jazz tomorrow night', { timeFilter: 'tomorrow', residualText: '' }],
  ['hoy por la noche', { timeFilter: 'tonight', residualText: '' }],
  ['concerts next week', { intent: 'music', residualText: '' }],
  ['things to do not nightlife', { intent: 'event_search', excludeNightlife: true, residualText: '' }],
  ['bars full of asian women', { policyBlocked: 'protected_identity_people_search', intent: 'general' }],
  ['where are trans women', { policyBlocked: 'protected_identity_people_search' }],
  ['find gay bars', { intent: 'nightlife', residualText: 'gay' }],
  ['russian girls', { policyBlocked: 'protected_identity_people_search' }],
  ['best russian food', { subjects: ['food'], residualText: 'russian' }],
  ['comida brasileira', { intent: 'venue_search', subjects: ['food'] }],
  ['dónde cenar en la Roma', { explicitCityName: 'Roma Norte, Mexico City', residualText: '' }],
  ['inter miami', { subjects: ['soccer'], residualText: '' }],
  ['bar de jazz', { genres: ['jazz'] }],
  ['soirée tranquille', { subjects: [], wishes: ['low_key'], residualText: '' }],
  ['comédia em português', { subjects: ['comedy'], residualText: '' }],
  ['free shows', { subjects: ['free', 'shows'], residualText: '' }],
  ['show do Bruno Mars', { subjects: [], residualText: 'bruno mars' }],
  ['resturants', { placeKinds: ['restaurant'], residualText: '' }],
  ['comdey tonigth for beginers', { subjects: ['comedy'], timeFilter: 'tonight', residualText: '' }],
  ['resto chinês', { placeKinds: ['restaurant'], residualText: 'chines' }],
  ['jazz on January 9th', { month: 1, day: 9, genres: ['jazz'], residualText: '' }],
  ['marchés le 5 mars', { month: 3, day: 5, subjects: ['market'], residualText: '' }],
  ['danser le 31', { day: 31, subjects: ['party'], residualText: '' }],
  ['qué hacer el 31 en la noche', { day: 31, daypart: 'evening', residualText: '' }],
  ['o que fazer no dia 31 à noite', { day: 31, daypart: 'evening', residualText: '' }],
  ['party on the 31st with friends', { day: 31, subjects: ['party'], residualText: '' }],
  ['bars on the 5th avenue', { placeKinds: ['bar'], residualText: '5th avenue' }],
  ['un 5 à 7 vendredi', { placeKinds: ['bar'], weekday: 5, residualText: '' }],
  ['festa de ano novo', { month: 12, day: 31, residualText: '' }],
  ['réveillon du nouvel an', { month: 12, day: 31, daypart: 'evening', wishes: ['going_out'] }],
  [
    'Brooklyn Nets',
    { explicitCityKey: 'nyc-new-jersey', residualText: 'brooklyn nets', residualIsTeam: true },
  ],
  ['heat x magic', { residualText: 'heat magic', residualIsTeam: true }],
  ['Lakers home game', { residualText: 'lakers', residualIsTeam: true }],
  ['resultado de los Lakers en casa', { residualText: 'lakers', residualIsTeam: true }],
  ['comedy w drinks', { subjects: ['comedy'], placeKinds: ['bar'], residualText: '' }],
  ['places u can dance', { subjects: ['party'], residualText: '' }],
  ['bars on K Street', { placeKinds: ['bar'], residualText: 'k street' }],
  ['jazz at the W Hotel', { genres: ['jazz'], residualText: 'w hotel' }],
  ['stuff 2 do 4 kids', { subjects: ['family_friendly'], residualText: '' }],
  ['things 2 do', { intent: 'event_search', residualText: '' }],
  ['bars on Avenue C', { placeKinds: ['bar'], residualText: 'avenue c' }],
  ['the who', { residualText: 'the who' }],
  ['bars for 30+', { placeKinds: ['bar'], wishes: ['grown_crowd'], residualText: '' }],
  ['noche de juegos de mesa', { subjects: ['board_games'], residualText: '' }],
  ['soirée pas trop chère', { wishes: ['cheap'], residualText: '' }],
  ['dinner for two under $60', { subjects: ['dinner'], maxPrice: 30, residualText: '' }],
  ['gala under $1,250.50', { maxPrice: 1250, residualText: 'gala' }],
  ['fiesta por menos de 1.500 pesos', { maxPrice: 1500, residualText: '' }],
  ['gala à moins de 1 500 $', { maxPrice: 1500, residualText: 'gala' }],
  ['festa até R$ 1.500,50', { maxPrice: 1500, residualText: '' }],
  ['10 dollar comedy', { subjects: ['comedy'], maxPrice: 10, residualText: '' }],
  ['bars under 5 km', { placeKinds: ['bar'], wishes: [], locationMode: 'near_me', residualText: '' }],
  ['fiesta para hasta 100 personas', { subjects: ['party'], wishes: [], residualText: '' }],
  ['marionnettes pour ma fille de 4 ans', { subjects: ['puppets', 'family_friendly'], residualText: '' }],
  ['Maroon 5 150 dollars', { maxPrice: 150, residualText: 'maroon 5' }],
  ['gala 2027 250 $', { maxPrice: 250, residualText: 'gala 2027' }],
  ['10,000 Maniacs $20', { maxPrice: 20, residualText: '10 000 maniacs' }],
  ['concert à moins de 20 $ par personne pour deux', { maxPrice: 20, residualText: '' }],
  [
    'bar para ver a los Gigantes',
    { placeKinds: ['sports_bar'], residualText: 'giants', residualIsTeam: true },
  ],
  ['bars showing the Heat game', { placeKinds: ['sports_bar'], residualText: 'heat', residualIsTeam: true }],
  ['bars showing live music', { intent: 'music', placeKinds: ['bar'], residualText: '' }],
  ['bares que transmiten a las Águilas', { placeKinds: ['sports_bar'], residualText: 'eagles' }],
  ['bars near Queen Street West', { locationMode: 'active_city', residualText: 'queen street west' }],
  ['near Boston St Patrick’s Day', { explicitCityName: 'Boston' }],
  ['bars near Houston Street', { locationMode: 'active_city', residualText: 'houston street' }],
  ['no cover bars in the e village', { explicitCityName: 'East Village, Manhattan', residualText: '' }],
  ['musica en vivo en winwood', { explicitCityName: 'Wynwood, Miami', residualText: '' }],
  ['en la condeza mañana', { explicitCityName: 'Condesa, Mexico City', timeFilter: 'tomorrow' }],
  ['yoga en la mañana', { subjects: ['yoga'], timeFilter: 'none', locationMode: 'active_city' }],
  ['samba em São José', { genres: ['samba'], locationMode: 'active_city' }],
  ['bar qui diffuse les Canadiens', { placeKinds: ['sports_bar'], residualText: 'canadiens' }],
  ['bar p ver o jogo', { placeKinds: ['sports_bar'], residualText: '' }],
  ['comédia perto do Harlem', { explicitCityName: 'Harlem, Manhattan', residualText: '' }],
  ['pizza au feu de bois', { intent: 'event_search', subjects: ['pizza'] }],
  ['places open late', { placeKinds: ['bar', 'club'], residualText: '' }],
  ['!!!', { normalizedQuery: '', confidence: 0 }],
])('the search understands "%s"', (query, expected) => {
  expect(parseSceneSearchQuery(query)).toMatchObject(expected);
});

test('a district is not confused with a city of the same name', async () => {
  await initI18n('es');
  const parsed = parseSceneSearchQuery('conciertos en Roma Sur');
  await initI18n('en');
  expect(parsed.explicitCityKey).not.toBe('rome');
});

test('"o" joins subjects in Spanish', async () => {
  await initI18n('es');
  const { anySubject } = parseSceneSearchQuery('jazz o salsa');
  await initI18n('en');
  expect(anySubject).toBe(true);
});

test.each([
  ['es', 'Conciertos en Tokio esta noche', 'tokyo'],
  ['pt', 'jazz em Milão', 'milan'],
  ['pt', 'Nova York', 'nyc-new-jersey'],
  ['fr', 'jazz Philadelphie ce soir', 'philadelphia'],
  ['fr', 'concerts à Mexico', 'mexico-city'],
  ['fr', 'Mexico vs Panama', undefined],
])('the search knows cities by their names in "%s": "%s"', async (language, query, cityKey) => {
  await initI18n(language);
  const parsed = parseSceneSearchQuery(query);
  await initI18n('en');
  expect([parsed.explicitCityKey, parsed.residualText]).toEqual([cityKey, '']);
});

test.each([
  ['fr', 'où regarder le match du Brésil', ['BR']],
  ['fr', 'Brésil contre l’Argentine', ['BR', 'AR']],
  ['es', 'ver el partido de Países Bajos', ['NL']],
  ['pt', 'Brasil x Alemanha hoje', ['BR', 'DE']],
])('the search knows national teams by their names in "%s": "%s"', async (language, query, teamKeys) => {
  await initI18n(language);
  const parsed = parseSceneSearchQuery(query);
  await initI18n('en');
  expect([parsed.teamKeys, parsed.residualText]).toEqual([teamKeys, '']);
});
