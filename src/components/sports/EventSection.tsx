/*
 * Puts EventRows under a section title and renders nothing for an empty list, so that a title
 * never stands over no rows.
 */
import { PageSection } from '@/components/event-detail/frame/PageSection';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { EventRows } from './EventRows';

interface EventSectionProps {
  title: string;
  events: readonly DiscoveryEvent[];
  source: string;
  testID: string;
}

export function EventSection({ title, events, source, testID }: EventSectionProps) {
  if (events.length === 0) return null;
  return (
    <PageSection title={title} testID={testID}>
      <EventRows events={events} source={source} />
    </PageSection>
  );
}
