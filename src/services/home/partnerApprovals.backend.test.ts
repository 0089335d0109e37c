import { randomUUID } from 'node:crypto';

import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import {
  fetchApprovedCityPartners,
  fetchApprovedPartnerEventAttribution,
  fetchApprovedPartnerIdentity,
} from './partnerApprovals';

const { backend } = setUpApp();
const approved = () => ({ approval_status: 'approved', approved_at: hoursFromNow(-1) });

async function insertPartner(name: string, changes = {}) {
  const id = randomUUID();
  const spotlight = {
    spotlight_enabled: true,
    spotlight_city_key: 'miami',
    spotlight_image_url: 'https://x.test/a.jpg',
  };
  await backend
    .service()
    .from('public_entities')
    .insert({ id, name, entity_type: 'venue', status: 'active' })
    .throwOnError();
  await backend
    .service()
    .from('partner_entity_approvals')
    .insert({ public_entity_id: id, ...approved(), ...spotlight, ...changes })
    .throwOnError();
  return id;
}

test('only current approvals count, and no member can grant one', async () => {
  const partner = await insertPartner('Casa Luz');
  const early = await insertPartner('Too Early', { approved_at: hoursFromNow(1) });
  await insertPartner('Plain Link', { spotlight_image_url: 'http://x.test/a.jpg' });
  const eventId = await insertEvent(backend);
  const attribution = { event_id: eventId, public_entity_id: partner, ...approved() };

  expect(await fetchApprovedCityPartners(' Miami ')).toMatchObject([
    { name: 'Casa Luz', publicEntityId: partner },
  ]);
  expect(await Promise.all([partner, early].map(fetchApprovedPartnerIdentity))).toEqual([true, false]);

  const { client } = await backend.createMember();
  await client.from('partner_event_attribution_approvals').insert(attribution);
  expect(await fetchApprovedPartnerEventAttribution(eventId, partner)).toBe(false);
  await backend.service().from('partner_event_attribution_approvals').insert(attribution).throwOnError();
  expect(await fetchApprovedPartnerEventAttribution(eventId, partner)).toBe(true);
});
