import { isOneOf } from '@/core/values/read';

import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleMemberId } from './runner/sampleIds';
import { ARTIST_NAMES, type ArtistName, BANDS, ORGANIZER_NAMES, SAMPLE_MEMBERS } from './world/cast';
import { listEventFormats } from './world/eventFormats';
import { bandUrl, coverUrl, portraitUrl } from './world/pictures';
import { cycle, entityId, locationColumns, organizerId, SAMPLE_PLACES, toKey } from './world/sampleWorld';
import { VENUE_KINDS } from './world/venueKinds';

const groupPictureUrl = (context: SampleContext, name: ArtistName, index: number) =>
  isOneOf(name, BANDS) ? bandUrl(context, index) : coverUrl(context, 'club', index);

async function loadVenues(context: SampleContext) {
  const places = await Promise.all(
    SAMPLE_PLACES.map(async (place, index) => ({
      ...place,
      imageUrl: await coverUrl(context, VENUE_KINDS[place.kind].theme, index),
      isVerified: index % 3 !== 2,
    })),
  );

  // Store the venues' entities before the places. Otherwise, the backend would create less detailed ones.
  await context.upsert(
    'public_entities',
    places.map(({ id, name, city, imageUrl, isVerified }) => ({
      id,
      entity_type: 'venue',
      name,
      city_name: city.city,
      country_code: city.country,
      avatar_url: imageUrl,
      is_verified: isVerified,
    })),
  );
  await context.upsert(
    'watch_places',
    places.map((place, index) => ({
      ...locationColumns(place),
      id: place.id,
      name: place.name,
      venue_type: VENUE_KINDS[place.kind].venueType,
      place_category: VENUE_KINDS[place.kind].category,
      feature_tags: VENUE_KINDS[place.kind].features,
      address_display: `${place.address}, ${place.district[0]}, ${place.city.city}`,
      website_url: `https://${toKey(place.name)}.example.com`,
      phone: `+1 212 555 01${String(index % 100).padStart(2, '0')}`,
      image_url: place.imageUrl,
      image_source: 'venue',
      verification_status: place.isVerified ? 'verified' : 'unverified',
      verification_level: place.isVerified ? 2 : 1,
      trust_score: place.isVerified ? 0.9 : 0.6,
    })),
  );
}

async function loadOrganizersAndArtists(context: SampleContext) {
  const organizers = await Promise.all(
    ORGANIZER_NAMES.map(async (name, index) => ({
      name,
      avatar_url: await coverUrl(
        context,
        listEventFormats(true).find(({ organizers: [leader] }) => leader === name)?.theme ?? 'city',
        index,
      ),
    })),
  );
  const artists = await Promise.all(
    ARTIST_NAMES.map(async (name, index) => ({
      name,
      avatar_url: (await portraitUrl(context, name)) ?? (await groupPictureUrl(context, name, index)),
    })),
  );

  // Store the organizers' entities before the organizers. Otherwise, the backend would create less detailed ones.
  await context.upsert('public_entities', [
    ...organizers.map((organizer, index) => ({
      ...organizer,
      id: entityId(organizer.name),
      entity_type: 'organizer',
      claimed_by_user_id: sampleMemberId(cycle(SAMPLE_MEMBERS, index).handle),
    })),
    ...artists.map((artist) => ({ ...artist, id: entityId(artist.name), entity_type: 'artist' })),
  ]);
  await context.upsert(
    'organizers',
    organizers.map((organizer) => ({ ...organizer, id: organizerId(organizer.name), trust_score: 0.8 })),
  );
}

export const loadPlaces: SampleStep = async (context) => {
  await Promise.all([loadVenues(context), loadOrganizersAndArtists(context)]);
};
