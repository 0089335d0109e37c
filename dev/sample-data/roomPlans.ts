import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { SAMPLE_MEMBERS } from './world/cast';
import { cycle, SAMPLE_EVENTS } from './world/sampleWorld';

/** Only each city's soonest events have plans. */
const PLANNED_COUNT = 8;

const PLANS = [
  {
    plan_type: 'food_before',
    title: 'Tacos before we head over',
    body: 'Grabbing a big table an hour ahead. Come hungry.',
    meeting_label: 'The taquería on the corner',
    max_group_size: 6,
  },
  {
    plan_type: 'going_alone_link',
    title: 'New in town, come say hi',
    body: null,
    meeting_label: 'Left of the main entrance',
    max_group_size: null,
  },
  {
    plan_type: 'rideshare',
    title: 'Splitting a ride home',
    body: 'Heading north once it wraps up.',
    meeting_label: 'Pickup zone out front',
    max_group_size: 4,
  },
];

export const loadRoomPlans: SampleStep = async ({ upsert }) => {
  const plans = SAMPLE_EVENTS.filter(({ index }) => index < PLANNED_COUNT).flatMap(({ id, index, place }) => {
    const locals = SAMPLE_MEMBERS.filter(({ cityKey }) => cityKey === place.city.cityKey);
    if (locals.length < 3) return [];
    return [index, index + 1].map((turn) => ({
      ...cycle(PLANS, turn),
      id: sampleId(`plan:${id}:${turn}`),
      event_id: id,
      user_id: sampleMemberId(cycle(locals, index + turn + 1).handle),
    }));
  });
  await upsert('event_room_plans', plans);
};
