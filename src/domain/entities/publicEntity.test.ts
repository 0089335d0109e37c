import { formatTaxonomyKeyLabel } from './entityCategories';
import { mapPublicEntityRow } from './publicEntity';

const ROW = { id: 'e1', entity_type: ' venue ', name: 'Blue Bar' };

test('a row keeps only valid values', () => {
  expect(
    mapPublicEntityRow({
      ...ROW,
      opportunity_status: 'Open',
      looking_for: ['dj', 'dj', 'juggler', 4],
      opportunity_types: 'booking',
      opportunity_cities: ['Austin', 'Austin', ' ', 'Dallas'],
      is_claimed: 'true',
    }),
  ).toMatchObject({
    entityType: 'venue',
    opportunityStatus: 'unavailable',
    lookingFor: ['dj'],
    opportunityTypes: [],
    opportunityCities: ['Austin', 'Dallas'],
    isClaimed: false,
  });
});

test.each([{ entity_type: 'club' }, { name: '' }, { id: 7 }])('a row with %j is rejected', (fault) => {
  expect(mapPublicEntityRow({ ...ROW, ...fault })).toBeNull();
});

test('taxonomy keys are shown as labels', () => {
  expect(formatTaxonomyKeyLabel(' live__EDM ')).toBe('Live EDM');
  expect(formatTaxonomyKeyLabel(' ')).toBeNull();
});
