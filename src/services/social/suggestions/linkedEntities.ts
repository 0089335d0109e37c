import { isUuid } from '@/core/text/uuid';
import { isPresent, unique, uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isIngestionSourceDisplayName } from '@/domain/events/sources/ingestionSources';
import type { LinkedEntitySuggestion } from '@/domain/social/suggestions/eventSuggestions';
import { readOrEmpty } from '@/services/entities/readOrEmpty';

const VERIFIED_TRUST_SCORE = 0.8;

const byEventCount = (one: LinkedEntitySuggestion, other: LinkedEntitySuggestion) =>
  other.eventCount - one.eventCount;

export function fetchLinkedEntitySuggestions(eventIds: readonly string[]): Promise<LinkedEntitySuggestion[]> {
  return readOrEmpty([], async (client) => {
    if (eventIds.length === 0) return [];
    const { data } = await client
      .from('event_entities')
      .select('entity:public_entities!inner (id, entity_type, name, avatar_url, is_verified)')
      .in('event_id', eventIds)
      .in('role', ['artist', 'organizer'])
      .eq('entity.status', 'active');

    const credits = (data ?? []).map(({ entity }) => entity);
    return uniqueBy(credits, ({ id }) => id)
      .flatMap(({ id, entity_type: entityType, name, avatar_url, is_verified }): LinkedEntitySuggestion[] => {
        if (entityType !== 'artist' && entityType !== 'organizer') return [];
        const eventCount = credits.filter((credit) => credit.id === id).length;
        return [
          {
            entityId: id,
            isPublicEntity: true,
            entityType,
            name: name.trim(),
            avatarUrl: avatar_url,
            isVerified: is_verified,
            eventCount,
          },
        ];
      })
      .sort(byEventCount);
  });
}

export function fetchLocalEventOrganizerSuggestions(
  events: readonly DiscoveryEvent[],
): Promise<LinkedEntitySuggestion[]> {
  return readOrEmpty([], async (client) => {
    const ids = unique(events.map(({ organizerId }) => organizerId).filter(isUuid));
    const names = unique(events.map(({ organizerName }) => organizerName?.trim()).filter(isPresent)).filter(
      (name) => !isIngestionSourceDisplayName(name),
    );

    const read = async (column: 'id' | 'name', values: string[]) => {
      if (values.length === 0) return [];
      const { data } = await client
        .from('organizers')
        .select('id, name, avatar_url, trust_score')
        .in(column, values)
        .eq('submission_status', 'active')
        .is('merged_into_organizer_id', null);
      return data ?? [];
    };
    const rows = (await Promise.all([read('id', ids), read('name', names)])).flat();

    return uniqueBy(rows, ({ id }) => id)
      .map(({ id, name, avatar_url, trust_score }): LinkedEntitySuggestion => {
        const isTheirs = (event: DiscoveryEvent) =>
          event.organizerId === id || event.organizerName?.trim().toLowerCase() === name.trim().toLowerCase();
        return {
          entityId: id,
          isPublicEntity: false,
          entityType: 'organizer',
          name: name.trim(),
          avatarUrl: avatar_url,
          isVerified: (trust_score ?? 0) >= VERIFIED_TRUST_SCORE,
          eventCount: events.filter(isTheirs).length,
        };
      })
      .sort(byEventCount);
  });
}
