/*
 * Adds the details that fill out a few event pages: a series, a curator, billed artists and a host
 * for the showcase, approved organizer credits for three programme events, and ticket passes for
 * the festival. The series and curator entities are stored first, because the credits refer to
 * them by the ids that entityId derives from their names.
 */
import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { ARTIST_NAMES } from './world/cast';
import { entityId, SAMPLE_EVENTS, toKey } from './world/sampleWorld';
import { specialEventId } from './world/specialEvents';

const SERIES = 'Mirrorball Monthly';
const CURATOR = 'Night Owl Digest';
/**
 * Each title is also the source of the pass's id and of the last part of its ticket URL, so a
 * changed title creates another pass.
 */
const PASSES = ['Abono General', 'Abono VIP', 'Individual General'];

export const loadEventPages: SampleStep = async ({ upsert, now }) => {
  // The name matches the database column, so the rows below can use it in shorthand.
  const event_id = specialEventId('showcase');
  await upsert('public_entities', [
    { id: entityId(SERIES), name: SERIES, entity_type: 'event_series' },
    { id: entityId(CURATOR), name: CURATOR, entity_type: 'organization' },
  ]);
  // Billing starts at 1: the first artist gets order 1 as headliner, the next two get 2 and 3 as
  // support. The key includes the role, so one entity can hold several roles at the same event.
  await upsert(
    'event_entities',
    [
      { event_id, public_entity_id: entityId(SERIES), role: 'series' },
      { event_id, public_entity_id: entityId(CURATOR), role: 'curator', attribution_type: 'featured_by' },
      ...ARTIST_NAMES.slice(0, 3).map((name, index) => ({
        event_id,
        public_entity_id: entityId(name),
        role: 'artist',
        billing_order: index + 1,
        performance_role: index === 0 ? 'headliner' : 'support',
      })),
    ],
    { key: ['event_id', 'public_entity_id', 'role'] },
  );
  await upsert('event_hosts', [{ event_id, user_id: sampleMemberId('priya'), role: 'promoter' }], {
    key: ['event_id', 'user_id'],
    once: true,
  });
  await upsert(
    'partner_event_attribution_approvals',
    SAMPLE_EVENTS.slice(0, 3).map(({ id, organizer }) => ({
      event_id: id,
      public_entity_id: entityId(organizer),
      approval_status: 'approved',
      approved_at: now.toISOString(),
    })),
    { key: ['event_id', 'public_entity_id'] },
  );
  // Passes live in the same table as events. The kind "ticket_offer" and the parent id tell them
  // apart and tie them to the festival.
  await upsert(
    'watch_events',
    PASSES.map((title) => ({
      id: sampleId(`pass:${title}`),
      title,
      discovery_entity_kind: 'ticket_offer',
      parent_festival_event_id: specialEventId('festival'),
      ticket_url: `https://tickets.example.com/marea-alta/${toKey(title)}`,
    })),
  );
};
