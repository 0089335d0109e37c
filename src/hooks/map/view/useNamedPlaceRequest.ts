import { useState } from 'react';

import { isNamedPlaceRequestQuery } from '@/domain/places/requests/namedPlaceQuery';
import { PLACE_REQUEST_TYPES } from '@/domain/places/requests/placeRequest';
import { showPlaceRequestResultAlert } from '@/services/places/placeRequestAlert';
import { submitUnifiedPlaceRequest } from '@/services/places/placeRequests';

/** Asks for a place that the search did not find. Only a text that names one place can be sent. */
export function useNamedPlaceRequest(
  query: string,
  city: { cityKey: string; cityName: string },
  onSent: () => void,
) {
  const [isRequesting, setIsRequesting] = useState(false);

  async function requestPlace() {
    if (isRequesting) return;
    setIsRequesting(true);
    const result = await submitUnifiedPlaceRequest({
      ...city,
      requestType: PLACE_REQUEST_TYPES.mapboxPlaceRequest,
      name: query,
      submittedVia: 'search_request_cta',
    });
    setIsRequesting(false);
    showPlaceRequestResultAlert(result);
    if (result.ok) onSent();
  }

  return { canRequest: city.cityKey !== '' && isNamedPlaceRequestQuery(query), isRequesting, requestPlace };
}
