import type { SampleStep } from './runner/sampleContext';
import { sampleId, sampleMemberId } from './runner/sampleIds';
import { cycle, type SampleEvent } from './world/sampleWorld';
import { localsOf, TALKED_ABOUT } from './world/talkedAbout';

export const roomPlanId = (event: SampleEvent) => sampleId(`plan:${event.id}`);

export const loadRoomPlans: SampleStep = async ({ upsert }) => {
  await upsert(
    'event_room_plans',
    TALKED_ABOUT.flatMap((event) => {
      const { plan, index } = event;
      if (!plan) return [];
      return {
        id: roomPlanId(event),
        event_id: event.id,
        user_id: sampleMemberId(cycle(localsOf(event), index).handle),
        plan_type: plan.type,
        title: plan.title,
        body: plan.body ?? null,
        meeting_label: plan.where,
        max_group_size: plan.size ?? null,
      };
    }),
  );
};
