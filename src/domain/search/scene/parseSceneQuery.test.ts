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
  ['find gay bars', { intent: 'nightlife' }],
  ['!!!', { normalizedQuery: '', confidence: 0 }],
])('reads "%s"', (query, expected) => {
  expect(parseSceneSearchQuery(query)).toMatchObject(expected);
});
