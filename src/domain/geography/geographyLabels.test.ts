import { formatProfileLocationForDisplay } from '@/domain/profile/display/locationLabel';

import { sanitizeDiscoveryGeoLabel } from './geographyLabels';

test.each([
  ['  Miami   Beach ', 'Miami Beach', 'Miami Beach'],
  ['NYC / Jersey', 'NYC Metro', 'NYC Metro'],
  ['NYC', 'NYC', ''],
  ['Your city', '', ''],
  ['Unknown place', '', ''],
])('the label "%s" is "%s" on a profile and "%s" in discovery', (label, onProfile, inDiscovery) => {
  expect([formatProfileLocationForDisplay(label), sanitizeDiscoveryGeoLabel(label)]).toEqual([
    onProfile,
    inDiscovery,
  ]);
});
