import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { ORGANIZER_NAMES, SAMPLE_MEMBERS } from './world/cast';
import { cycle, organizerId } from './world/sampleWorld';

/** Each organizer is run by a member, and the first of them is a promoter too. */
export const loadProfessionals: SampleStep = async (context) => {
  const owners = ORGANIZER_NAMES.map((name, index) => ({ name, owner: cycle(SAMPLE_MEMBERS, index) }));
  await context.upsert(
    'organizer_memberships',
    owners.map(({ name, owner }) => ({
      id: sampleId(`membership:${name}`),
      organizer_id: organizerId(name),
      user_id: sampleMemberId(owner.handle),
      role: 'owner',
    })),
  );
  await context.upsert(
    'public_entities',
    owners.slice(0, 1).map(({ owner }) => ({
      id: sampleId(`promoter:${owner.handle}`),
      entity_type: 'promoter',
      name: `${owner.name} Presents`,
      claimed_by_user_id: sampleMemberId(owner.handle),
      source_name: 'self_serve_promoter_claim',
    })),
  );
};
