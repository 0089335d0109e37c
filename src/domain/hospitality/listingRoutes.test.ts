/*
 * Checks that an id survives the round trip through a deep link or a share URL with a query and
 * hash, while other input gives null.
 */
import { buildHospitalityEventDeepLink, buildHospitalityEventShareUrl } from '@/domain/share/shareUrls';

import { parseHospitalityEventDeepLink } from './listingRoutes';

const ID = '3f2b8c1e-7a4d-4e9b-8c55-0d6f1a2b3c4d';

test.each([
  [buildHospitalityEventDeepLink(ID), ID],
  [`${buildHospitalityEventShareUrl(ID)}?from=chat#top`, ID],
  [buildHospitalityEventDeepLink('brunch'), null],
  [`oravine://event/${ID}`, null],
])('the listing behind %s is %s', (link, id) => {
  expect(parseHospitalityEventDeepLink(link)).toBe(id);
});
