import { useRouter } from 'expo-router';

import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { isUuid } from '@/core/text/uuid';
import type { WatchPlace } from '@/domain/places/watchPlace';

interface PlacesToWatchProps {
  title: string;
  places: readonly Pick<WatchPlace, 'id' | 'name' | 'addressDisplay' | 'cityName' | 'spotDescription'>[];
  testID?: string;
}

/** Bars and the like, each leading to its page. One that has no page yet says what it is like. */
export function PlacesToWatch({ title, places, testID }: PlacesToWatchProps) {
  const router = useRouter();
  if (places.length === 0) return null;
  return (
    <PageSection title={title} testID={testID}>
      <ListGroup>
        {places.map(({ id, name, addressDisplay, cityName, spotDescription }) => (
          <ListRow
            key={id}
            icon="beer-outline"
            title={name}
            subtitle={addressDisplay ?? cityName}
            {...(isUuid(id)
              ? { onPress: () => router.push({ pathname: '/place/[id]', params: { id } }) }
              : { note: spotDescription ?? undefined })}
          />
        ))}
      </ListGroup>
    </PageSection>
  );
}
