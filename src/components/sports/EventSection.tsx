import { useState } from 'react';

import { GhostButton } from '@design/buttons/GhostButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { EventRows } from './EventRows';

const FIRST_EVENTS = 12;

interface EventSectionProps {
  title: string;
  events: readonly DiscoveryEvent[];
  /** Names the list in logs. */
  source: string;
  testID: string;
}

/** A busy city has far more than anyone reads at once. */
export function EventSection({ title, events, source, testID }: EventSectionProps) {
  const { t } = useAppTranslation();
  const [count, setCount] = useState(FIRST_EVENTS);
  if (events.length === 0) return null;
  return (
    <PageSection title={title} testID={testID}>
      <EventRows events={events.slice(0, count)} source={source} />
      {events.length > count && (
        <GhostButton label={t('matchday.showMore')} onPress={() => setCount(count + FIRST_EVENTS)} />
      )}
    </PageSection>
  );
}
