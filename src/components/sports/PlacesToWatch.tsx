/*
 * Lists places under a title, with an error line above them if the caller passes onRetry.
 * Depending on its id, a row either opens the place's page or just shows a note.
 */
import { useRouter } from 'expo-router';

import { InlineError } from '@design/states/InlineError';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { isUuid } from '@/core/text/uuid';
import { localizeAddress } from '@/domain/geography/localizedCityNames';
import type { WatchPlace } from '@/domain/places/watchPlace';

interface PlacesToWatchProps {
  title: string;
  places: readonly Pick<WatchPlace, 'id' | 'name' | 'addressDisplay' | 'cityName' | 'spotDescription'>[];
  /** Set if the places could not be loaded. */
  onRetry?: () => void;
  testID?: string;
}

export function PlacesToWatch({ title, places, onRetry, testID }: PlacesToWatchProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  // onRetry doubles as the sign of a failed load. An empty list without it hides the section,
  // while an empty list with it still shows the title and the error.
  if (places.length === 0 && !onRetry) return null;
  // Places whose id is a UUID link to the place page. The others can't be pressed and show their
  // spotDescription instead. The subtitle prefers the address and falls back to the city name.
  return (
    <PageSection title={title} testID={testID}>
      <InlineError message={onRetry && t('errors.couldNotLoad')} onRetry={onRetry} />
      {places.length > 0 && (
        <ListGroup>
          {places.map(({ id, name, addressDisplay, cityName, spotDescription }) => (
            <ListRow
              key={id}
              icon="beer-outline"
              title={name}
              subtitle={localizeAddress(addressDisplay ?? cityName ?? '', null, t)}
              {...(isUuid(id)
                ? { onPress: () => router.push({ pathname: '/place/[id]', params: { id } }) }
                : { note: spotDescription ?? undefined })}
            />
          ))}
        </ListGroup>
      )}
    </PageSection>
  );
}
