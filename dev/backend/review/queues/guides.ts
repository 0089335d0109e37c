import { COLLECTION_MOODS } from '@/domain/curated/verifiedCollections';

import type { ReviewQueue } from './reviewQueue';

export const GUIDES: Record<string, ReviewQueue> = {
  curatedCollections: {
    title: 'Curated lists for the collections on home',
    waiting: `
      select list.id, list.published_at as since, list.title, list.description, curator.name as curator,
        curator.id as sender, list.city_key as city, list.cover_image_url as picture
      from curated_lists list
      join public_entities curator on curator.id = list.curator_entity_id
      where list.published_at is not null and list.editorial_status = 'open'
        and not exists (select from curated_list_discovery_metadata where list_id = list.id)`,
    decisions: {
      Feature: `
        insert into curated_list_discovery_metadata (list_id, editorial_status, country_code, genre_tags)
        select list.id, 'approved', city.country, array(
          select case topic when 'food_drink' then 'food' when 'arts_culture' then 'arts' else topic end
          from unnest(curator.categories) topic)
        from curated_lists list
        join public_entities curator on curator.id = list.curator_entity_id
        join discovery_cities city on city.city_key = list.city_key
        where list.id = $1`,
      'Leave as it is': `insert into curated_list_discovery_metadata (list_id, editorial_status) values ($1, 'rejected')`,
      'Hide from everyone': `update curated_lists set editorial_status = 'rejected' where id = $1`,
    },
    removals: ['Hide from everyone'],
    note: {
      label: 'Moods',
      choices: COLLECTION_MOODS,
      store: `update curated_list_discovery_metadata set vibe_tags = string_to_array($2, ',') where list_id = $1`,
    },
  },

  roundups: {
    title: 'City roundups to announce to their city',
    waiting: `
      select list.id, list.published_at as since, list.title, list.city_key as city, curator.name as curator,
        curator.id as sender,
        (select count(*) from curated_list_items where list_id = list.id) as events
      from curated_lists list
      left join public_entities curator on curator.id = list.curator_entity_id
      where list.published_at is not null and list.editorial_status <> 'rejected' and private.is_city_roundup(list.title)
        and not exists (select from private.roundup_decisions where list_id = list.id)`,
    decisions: {
      Announce: `insert into private.roundup_decisions (list_id, is_approved) values ($1, true)`,
      'Not this one': `insert into private.roundup_decisions (list_id, is_approved) values ($1, false)`,
    },
  },

  curatorLinks: {
    title: 'Links to events that the catalogue lacks',
    waiting: `
      select link.id, link.created_at as since, link.source_url as title, list.curator_entity_id as sender,
        list.title as list
      from curator_event_link_submissions link
      join curated_lists list on list.id = link.list_id
      where link.status in ('pending', 'needs_review')`,
    decisions: {
      'Match by address': `
        update curator_event_link_submissions link
        set status = 'matched_existing', resolved_event_id = event.id
        from watch_events event
        where link.id = $1 and event.is_public and link.normalized_url in (event.source_url, event.ticket_url)`,
      Refuse: `
        update curator_event_link_submissions set status = 'rejected', public_feedback = 'We could not use this link.'
        where id = $1`,
    },
  },
};
