-- Search over listed events, public places, and active organizers and artists.

create function private.fold_for_search(p_text text) returns text
language sql stable as $$
  select lower(extensions.unaccent('extensions.unaccent'::regdictionary, coalesce(p_text, '')));
$$;

create view private.searchable as
select 'event' as kind, id, title as name, city_key, city_name, lat, lng, starts_at, effective_ends_at as ends_at,
  concat_ws(' ', venue_name, organizer_name, neighborhood, city_name,
    replace(array_to_string(vibe_tags || feature_tags || event_category, ' '), '_', ' ')) as details
from private.listed_events where effective_ends_at >= now()
union all
select 'venue', id, name, city_key, city_name, lat, lng, null, null,
  concat_ws(' ', address_display, neighborhood, replace(venue_type, '_', ' '))
from public.public_place_cards
union all
select 'organizer', id, name, city_key, city_name, null, null, null, null, null from public.organizers
where submission_status = 'active' and merged_into_organizer_id is null
union all
select 'artist', id, name, null, city_name, null, null, null, null, null from public.public_entities
where entity_type = 'artist' and status = 'active' and merged_into_entity_id is null
  and source_name is distinct from 'member_request';

-- The rows of `private.searchable`, with texts in lower case and without accents. Triggers keep them up to date,
-- because converting every text during each search would take seconds. `title` is the converted name, and `whole` the
-- name with the details.
create table private.search_texts (
  kind text not null,
  id uuid not null,
  name text not null,
  city_key text,
  city_name text,
  lat float8,
  lng float8,
  starts_at timestamptz,
  ends_at timestamptz,
  title text not null,
  whole text not null,
  primary key (kind, id)
);
create index search_texts_whole_idx on private.search_texts using gin (whole extensions.gin_trgm_ops);
create index search_texts_title_idx on private.search_texts (title text_pattern_ops);
create index search_texts_end_idx on private.search_texts (ends_at);
alter table private.search_texts enable row level security;

create function private.index_for_search(p_kind text, p_ids uuid[]) returns void
language sql security definer set search_path = '' as $$
  delete from private.search_texts where kind = p_kind and id = any (p_ids);
  insert into private.search_texts
  -- Many people search for "Joe's" as "joes". The app searches for "joe s". So a text with apostrophes is stored with and
  -- without them.
  select kind, id, name, city_key, city_name, lat, lng, starts_at, ends_at, private.fold_for_search(name),
    concat_ws(' ', whole, nullif(replace(whole, '''', ''), whole))
  from private.searchable, private.fold_for_search(concat_ws(' ', name, details)) as whole
  where kind = p_kind and id = any (p_ids)
  on conflict do nothing;
$$;

-- These trigger functions are `security definer` because the Auth service deletes accounts, and its role has no access
-- to the schema `private`.
create function private.index_added() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.index_for_search(tg_argv[0], array(select id from added));
  return null;
end $$;

create function private.index_changed() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.index_for_search(tg_argv[0], array[old.id]);
  return null;
end $$;

-- Events at a place that isn't active aren't listed. So index them again when the place's status changes.
create function private.index_events_of_place() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.index_for_search('event', array(select id from public.watch_events where watch_place_id = new.id));
  return null;
end $$;
create trigger index_events after update of submission_status on public.watch_places
  for each row when (old.submission_status <> new.submission_status) execute function private.index_events_of_place();

do $$
declare
  source record;
begin
  for source in
    select * from (values
      ('watch_events', 'event', '{title, city_key, city_name, lat, lng, starts_at, effective_ends_at, venue_name,
        organizer_name, neighborhood, vibe_tags, feature_tags, event_category, is_listed,
        watch_place_id}'::text[]),
      ('watch_places', 'venue', '{name, city_key, city_name, lat, lng, address_display, neighborhood, venue_type,
        is_listed}'),
      ('organizers', 'organizer', '{name, city_key, city_name, submission_status, merged_into_organizer_id}'),
      ('public_entities', 'artist', '{name, city_name, entity_type, status, merged_into_entity_id, source_name}')
    ) as sources (table_name, kind, columns)
  loop
    execute format($triggers$
      create trigger index_added after insert on public.%1$I referencing new table as added
        for each statement execute function private.index_added(%2$L);
      create trigger index_changed after update on public.%1$I
        for each row when (%3$s) execute function private.index_changed(%2$L);
      create trigger index_deleted after delete on public.%1$I
        for each row execute function private.index_changed(%2$L);
    $triggers$, source.table_name, source.kind, (
      select string_agg(format('old.%1$I is distinct from new.%1$I', name), ' or ') from unnest(source.columns) as name));
  end loop;
end $$;

insert into private.kept_rows values ('private.search_texts', '0', 'ends_at');

-- The filter `city_keys` applies to events and venues only, because organizers and artists travel.
create function public.search_scene(
  p_query text, p_city text default null, p_filters jsonb default '{}',
  p_lat float8 default null, p_lng float8 default null, p_limit integer default null
) returns table (
  result_type text, id uuid, score float8, title text, city_key text, city_name text,
  lat float8, lng float8, starts_at timestamptz, matched_field text
)
-- For a common word, the planner sometimes prefers a sequential scan, which is much slower than the index.
language plpgsql stable security definer set search_path = '' set plan_cache_mode = force_custom_plan set jit = off
set enable_seqscan = off as $$
#variable_conflict use_column
declare
  v_query text := btrim(regexp_replace(private.fold_for_search(left(p_query, 120)), '\s+', ' ', 'g'));
  v_words text[] := string_to_array(v_query, ' ');
  v_types text[] := case when jsonb_typeof(p_filters -> 'result_types') = 'array'
    then array(select jsonb_array_elements_text(p_filters -> 'result_types') limit 4) else '{event}' end;
  v_keys text[] := case when jsonb_typeof(p_filters -> 'city_keys') = 'array'
    then array(select jsonb_array_elements_text(p_filters -> 'city_keys') limit 48) end;
  v_from timestamptz := greatest(now(), (p_filters ->> 'from')::timestamptz);
  v_to timestamptz := coalesce((p_filters ->> 'to')::timestamptz, 'infinity');
  v_limit integer := private.bounded(p_limit, 48, 1, 100);
  -- The trigram index needs three letters in a row. The longest word that has them usually occurs in the fewest rows.
  v_word text := (
    select word from unnest(v_words) as word where word ~ '[[:alnum:]]{3}' order by length(word) desc limit 1);
  v_pattern text := regexp_replace(coalesce(v_word, v_query), '([\\%_])', '\\\1', 'g') || '%';
begin
  if v_query = '' then
    return;
  end if;
  -- If no word has three letters in a row, search only for names that begin with the query.
  return query
    select kind, id, match + case when lower(city_name) = lower(p_city) then 0.05 else 0 end as rank,
      name, city_key, city_name, lat, lng, starts_at, case when match > 0.5 then 'title' else 'details' end
    from (
      select *, case
        when title = v_query then 1 when starts_with(title, v_query) then 0.9 when strpos(title, v_query) > 0 then 0.8
        else 0.5 end::float8 as match
      from private.search_texts where v_word is not null and whole like '%' || v_pattern
      union all
      select *, case title when v_query then 1 else 0.9 end::float8
      from private.search_texts where v_word is null and title like v_pattern
    ) as matches
    where kind = any (v_types)
      and (cardinality(v_words) = 1 or not exists (select from unnest(v_words) as word where strpos(whole, word) = 0))
      and (ends_at is null or (ends_at >= v_from and starts_at < v_to))
      and (v_keys is null or kind in ('organizer', 'artist') or city_key = any (v_keys))
    order by rank desc, starts_at, point(lat, lng) operator(pg_catalog.<->) point(p_lat, p_lng), name, id
    limit v_limit;
  if found or coalesce(length(v_word), 0) < 4 then
    return;
  end if;

  -- Nothing matched, so the query may be misspelt. Search for similar names.
  return query
    select kind, id, 0.4 * extensions.word_similarity(v_query, title)::float8 as rank, name, city_key, city_name,
      lat, lng, starts_at, 'title'
    from private.search_texts
    where v_query operator(extensions.<%) whole and kind = any (v_types)
      and (ends_at is null or (ends_at >= v_from and starts_at < v_to))
      and (v_keys is null or kind in ('organizer', 'artist') or city_key = any (v_keys))
    order by rank desc, starts_at, name, id limit v_limit;
end $$;

-- Limits how often a client may call the server function `scene-search-embeddings`. `p_caller` is the client's IP
-- address.
create function public.take_similarity_turn(p_caller text) returns boolean
language sql security definer set search_path = '' as $$
  select private.consume_rate_limit('search_similarity', 2000, interval '1 hour', p_caller);
$$;
revoke execute on function public.take_similarity_turn from anon, authenticated;

-- Interest ------------------------------------------------------------------------------------

-- The topics of members' searches, to count how many members are interested in each. A topic is the kind of a search, or
-- a team that the search named. A job deletes the rows after a day.
create table public.search_interest_signals (
  id bigint generated always as identity primary key,
  user_id uuid not null references auth.users (id) on delete cascade,
  -- The words of the query are never stored.
  topic_key text not null check (topic_key ~ '^team:[A-Z]{2}(-[A-Z]{3})?$' or topic_key in (
    'nightlife_tonight', 'watch_party', 'team_watch_scene', 'music_scene', 'venue_discovery', 'city_discovery',
    'happening_now', 'weekend_events', 'recommendation', 'direct_search')),
  city_key text not null,
  created_at timestamptz not null default now()
);
create index search_interest_signals_topic_idx on public.search_interest_signals (topic_key, city_key, created_at);
create index search_interest_signals_user_idx on public.search_interest_signals (user_id);
create index search_interest_signals_created_idx on public.search_interest_signals (created_at);
alter table public.search_interest_signals enable row level security;
revoke all on public.search_interest_signals from anon, authenticated;
grant insert (user_id, topic_key, city_key) on public.search_interest_signals to authenticated;

create policy "Members add their own searches" on public.search_interest_signals for insert to authenticated
  with check (
    user_id = (select auth.uid())
    and (city_key = 'global' or (
      select true from public.discovery_cities city where city.city_key = search_interest_signals.city_key)));
create trigger limit_rate before insert on public.search_interest_signals
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('search_interest', 1000);

insert into private.kept_rows values ('public.search_interest_signals', '1 day');

create function public.get_team_intent_heatmap(
  p_topic_key text, p_city_key text default 'global', p_window_minutes integer default null
) returns integer
language sql stable security definer set search_path = '' as $$
  select count(distinct user_id)::integer from public.search_interest_signals
  where topic_key = p_topic_key and city_key = p_city_key
    and created_at > now() - private.bounded(p_window_minutes, 120, 15, 1440) * interval '1 minute';
$$;

-- Recent clips --------------------------------------------------------------------------------

-- Runs with the caller's rights, so row-level security leaves out clips that the caller may not see.
create function public.get_recent_event_scenes_v1(p_event_ids uuid[])
returns table (event_id uuid, scene_count integer, last_posted_at timestamptz, thumbnails jsonb)
language sql stable set search_path = '' as $$
  select event.id, count(*)::integer, max(clip.created_at), jsonb_path_query_array(
    coalesce(
      jsonb_agg(
        jsonb_build_object('id', clip.id, 'thumbnail_url', clip.picture, 'created_at', clip.created_at)
        order by clip.created_at desc, clip.id) filter (where clip.picture is not null),
      '[]'),
    '$[0 to 5]')
  from (select distinct unnest(p_event_ids[1:40]) as id) as event,
    lateral (
      select c.id, c.created_at, coalesce(
        c.thumbnail_url, case when c.media_url ~* '\.(jpe?g|png|webp|gif)(\?|$)' then c.media_url end) as picture
      from public.pulse_clips c
      where c.event_id = event.id and c.created_at between now() - interval '1 day' and now()
        and c.status = 'active' and c.moderation_status = 'active' and not c.hidden_by_owner
        and (c.expires_at is null or c.expires_at > now())
      order by c.created_at desc limit 100) as clip
  group by event.id;
$$;

grant execute on function public.search_scene, public.get_team_intent_heatmap, public.get_recent_event_scenes_v1 to anon;
