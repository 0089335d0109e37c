/*
 * Collects what a venue's page says about the place and scores how well the venue fits an event.
 * The card is read first, because it holds the place id that the operators and lists are looked up
 * by. The details reject when a read fails, whereas the fit returns its failure as a result that
 * the caller must check.
 */
import type { BackendClient } from '@/core/backend/client';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { readNumber, readOneOf, readRecord } from '@/core/values/read';
import { isCuratedListUnderEditorialReview } from '@/domain/curated/editorialHolds';
import {
  VENUE_AGE_POLICIES,
  VENUE_SPACE_TYPES,
  type VenueDiscoveryDetails,
  type VenueFitCriteria,
  type VenueFitResult,
  type VenueListSummary,
  type VenueOperator,
} from '@/domain/entities/venueDiscovery';

import { readOrReject } from './readOrEmpty';

const MAX_LISTS = 20;

/**
 * Both sides must pass: the relationship has to be approved and the operator active. Because of
 * the inner join, an inactive operator removes the whole row instead of leaving it with an empty
 * operator.
 */
async function fetchOperators(client: BackendClient, watchPlaceId: string): Promise<VenueOperator[]> {
  const { data } = await client
    .from('venue_operator_relationships')
    .select(
      'relationship_type, display_label, operator:public_entities!inner(id, entity_type, name, is_verified)',
    )
    .match({ watch_place_id: watchPlaceId, status: 'approved' })
    .eq('operator.status', 'active')
    .throwOnError();
  return data.map(({ operator, relationship_type, display_label }) => ({
    entityId: operator.id,
    entityType: operator.entity_type,
    name: operator.name,
    relationshipType: relationship_type,
    displayLabel: display_label,
    isVerified: operator.is_verified,
  }));
}

async function fetchVenueLists(client: BackendClient, watchPlaceId: string): Promise<VenueListSummary[]> {
  const { data } = await client
    .from('curated_list_venue_items')
    .select('list:curated_lists!inner(id, title, curator:public_entities!inner(name))')
    .eq('watch_place_id', watchPlaceId)
    .not('list.published_at', 'is', null)
    .limit(MAX_LISTS)
    .throwOnError();
  // This filter runs after the limit, so 20 rows with 3 lists under review give 17, and no further
  // rows are fetched to fill the gap.
  return data
    .filter(({ list }) => !isCuratedListUnderEditorialReview(list.id))
    .map(({ list: { id, title, curator } }) => ({ id, title, curatorName: curator.name }));
}

/**
 * Null means that there is no client, no card for the entity, or no place on the card.
 */
export function fetchVenueDiscoveryDetails(entityId: string): Promise<VenueDiscoveryDetails | null> {
  return readOrReject(null, async (client) => {
    const { data: card } = await client
      .from('venue_discovery_cards')
      .select(
        'watch_place_id, capacity, age_policy, space_type, genre_tags, typical_scene_tags, accessibility_tags, historical_event_count, top_event_categories, top_vibes, busiest_days',
      )
      .eq('public_entity_id', entityId)
      .maybeSingle()
      .throwOnError();
    if (!card?.watch_place_id) return null;
    // The two reads don't depend on each other, but if either fails the whole call rejects.
    const [operators, lists] = await Promise.all([
      fetchOperators(client, card.watch_place_id),
      fetchVenueLists(client, card.watch_place_id),
    ]);
    // Missing tags and statistics become empty lists and a missing event count becomes 0. A
    // missing capacity isn't turned into 0, which would read as a real figure.
    return {
      watchPlaceId: card.watch_place_id,
      facts: {
        capacity: card.capacity,
        agePolicy: readOneOf(card.age_policy, VENUE_AGE_POLICIES),
        spaceType: readOneOf(card.space_type, VENUE_SPACE_TYPES),
        genreTags: card.genre_tags ?? [],
        typicalSceneTags: card.typical_scene_tags ?? [],
        accessibilityTags: card.accessibility_tags ?? [],
      },
      intelligence: {
        historicalEventCount: card.historical_event_count ?? 0,
        topEventCategories: card.top_event_categories ?? [],
        topVibes: card.top_vibes ?? [],
        busiestDays: card.busiest_days ?? [],
      },
      operators,
      lists,
    };
  });
}

/**
 * Success with null means that the venue couldn't be rated, which callers must tell apart from a
 * failure.
 */
export async function calculateVenueFit(
  watchPlaceId: string,
  { genres, expectedAttendance, agePolicy, spaceType }: VenueFitCriteria,
): Promise<BackendResult<VenueFitResult | null>> {
  const read = beginRead({ feature: 'entities', action: 'calculateVenueFit' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  // Genres are trimmed and blank ones dropped, so ' jazz ' and '' are sent as just 'jazz'.
  const { data, error } = await client.rpc('get_venue_fit', {
    p_watch_place_id: watchPlaceId,
    p_genres: genres.map((genre) => genre.trim()).filter(Boolean),
    p_capacity: expectedAttendance,
    p_age_policy: agePolicy,
    p_space_type: spaceType,
  });
  if (error) return fail.fromDatabase(error);
  // The function may return no row. Then `row` is undefined and the number of signals falls back
  // to 0.
  const [row] = data;
  const evaluatedSignals = readNumber(readRecord(row?.reasons).evaluatedSignals) ?? 0;
  // A score that rests on no signals says nothing about the venue, so it is withheld even if the
  // row has one.
  return createBackendSuccess(row && evaluatedSignals > 0 ? { score: row.score, evaluatedSignals } : null);
}
