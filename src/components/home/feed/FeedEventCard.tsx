import { type ComponentProps, createContext, memo, useContext } from 'react';

import { EventCard } from '@/components/events/card/EventCard';

import { FeedItemErrorBoundary } from './FeedItemErrorBoundary';

type CardProps = ComponentProps<typeof EventCard>;
type CardActions = Pick<CardProps, 'onPress' | 'onBookmark' | 'sceneContext'>;

/** Keep the value stable, or every card re-renders. */
export const FeedCardContext = createContext<CardActions>({ onPress: () => undefined });

export const FeedEventCard = memo(function FeedEventCard(props: Omit<CardProps, keyof CardActions>) {
  const shared = useContext(FeedCardContext);
  return (
    <FeedItemErrorBoundary component="EventCard" entityId={props.event.id}>
      <EventCard {...shared} {...props} />
    </FeedItemErrorBoundary>
  );
});
