import { lazyScreen } from '@/components/shell/lazyScreen';
import { readOneOf } from '@/core/values/read';
import { EVENT_ROOM_PLAN_TYPES } from '@/domain/event-room/roomPlan';
import { EVENT_ROOM_TABS } from '@/domain/event-room/roomTabs';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const EventCommentsScreen = lazyScreen((screens) => screens.EventCommentsScreen);

export default function EventCommentsRoute() {
  const tab = readOneOf(useRouteParam('tab'), EVENT_ROOM_TABS);
  const prompt = useRouteParam('prompt');
  return (
    <EventCommentsScreen
      eventId={useRouteParam('id') ?? ''}
      title={useRouteParam('title')}
      initialTab={tab}
      initialPlanType={readOneOf(useRouteParam('planType'), EVENT_ROOM_PLAN_TYPES)}
      initialPrompt={tab === 'chat' && prompt === 'cover' ? prompt : undefined}
    />
  );
}
