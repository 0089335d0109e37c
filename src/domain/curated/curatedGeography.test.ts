import { cityKeysForCuratedListDiscovery } from './curatedCityKeys';
import { dedupeCuratedListsForDiscovery } from './importBatchLists';
import { cityKeysForVerifiedCuratedDiscovery, curatedEventMatchesNeighborhood } from './neighborhoodEvidence';

test('a borough shows lists of its whole metro, but verified lists only of the borough itself', () => {
  expect(cityKeysForCuratedListDiscovery(' Brooklyn ')).toEqual(
    expect.arrayContaining(['brooklyn', 'nyc-new-jersey', 'hoboken']),
  );
  expect(cityKeysForVerifiedCuratedDiscovery('brooklyn')).toContain('brooklyn');
  expect(cityKeysForVerifiedCuratedDiscovery('brooklyn')).not.toContain('nyc-new-jersey');
});

test.each([
  [{}, true],
  [{ neighborhoodKey: 'bushwick' }, false],
  [{ boroughKey: 'queens' }, false],
  [{ regionCode: 'VA' }, false],
  [{ cityKey: 'hoboken' }, false],
])('with the change %j, an event in Williamsburg still belongs there: %s', (change, expected) => {
  const event = {
    neighborhoodKey: 'williamsburg',
    boroughKey: 'brooklyn',
    cityKey: 'brooklyn',
    regionCode: 'NY',
  };
  const scope = { localityId: 'brooklyn', neighborhoodId: 'williamsburg' };
  expect(curatedEventMatchesNeighborhood({ ...event, ...change }, scope)).toBe(expected);
});

test('an imported roundup is shown only if there is no other list', () => {
  const [roundup, own] = [{ title: 'NJ/NYC Weekly Roundup Picks' }, { title: 'Rooftops' }];
  expect(dedupeCuratedListsForDiscovery([roundup, own])).toEqual([own]);
  expect(dedupeCuratedListsForDiscovery([roundup])).toEqual([roundup]);
});
