-- What a member writes is as short as the app's own fields and lists make it.

-- Profiles ------------------------------------------------------------------------------------

create function private.is_short_list(p_list text[]) returns boolean
language sql immutable set search_path = '' as $$
  select cardinality(p_list) <= 200 and not exists (select from unnest(p_list) as entry where char_length(entry) > 200);
$$;

do $$
declare
  v_column name;
begin
  foreach v_column in array array['interest_cluster_ids', 'interest_clusters', 'languages', 'culture_tags', 'vibe_tags'] loop
    execute format(
      'update public.fan_passports
      set %1$I = array(select left(entry, 200) from unnest(%1$I[:200]) with ordinality as list (entry, place) order by place)
      where not private.is_short_list(%1$I)', v_column);
    execute format(
      'alter table public.fan_passports add constraint %I check (private.is_short_list(%I))',
      'fan_passports_short_' || v_column, v_column);
  end loop;
  foreach v_column in array array[
    'home_city', 'home_city_name', 'home_city_key', 'home_city_label', 'home_state', 'home_country', 'primary_language']
  loop
    execute format(
      'update public.fan_passports set %1$I = left(%1$I, 200) where char_length(%1$I) > 200', v_column);
    execute format(
      'alter table public.fan_passports add constraint %I check (char_length(%I) <= 200)',
      'fan_passports_short_' || v_column, v_column);
  end loop;
end $$;

-- Events --------------------------------------------------------------------------------------

create or replace function private.find_form_faults(p_event public.watch_events) returns text[]
language sql immutable set search_path = '' as $$
  select coalesce(array_agg(name), '{}')
  from (select p_event.source_payload) as sent (payload), lateral (values
    ('title', char_length(btrim(p_event.title)) between 3 and 80),
    ('description', greatest(char_length(p_event.description), char_length(payload ->> 'description')) <= 500),
    ('ends_at', p_event.ends_at >= p_event.starts_at + interval '30 minutes'),
    ('vibe_tags', cardinality(p_event.vibe_tags) <= 12 and '' <> all (p_event.vibe_tags)
      and char_length(array_to_string(p_event.vibe_tags, '')) <= 1000),
    ('audience_tags', p_event.audience_tags <@ array['private', 'unlisted'] and cardinality(p_event.audience_tags) <= 2),
    ('timezone', char_length(p_event.timezone) <= 100),
    ('fallback_image_key', char_length(p_event.fallback_image_key) <= 200),
    ('hidden_reason', char_length(p_event.hidden_reason) <= 500),
    -- A fan zone is official, so the server alone calls an event one.
    ('event_category', p_event.event_category ~ '^[a-z_]{1,40}$'
      and p_event.event_category not in ('fan_zone', 'official_fan_zone')),
    ('image_url', p_event.image_url ~* '^(https?://|asset:)' and char_length(p_event.image_url) <= 2000),
    ('eventLink', payload ->> 'eventLink' ~* '^(https?://\S+)?$'),
    ('playlist', payload ->> 'playlist' ~* '^(https?://\S+)?$'),
    ('eventCapacity', payload ->> 'eventCapacity' ~ '^(0*[1-9]\d{0,4}|0*100000)?$'),
    ('rsvpDeadline', payload ->> 'rsvpDeadline' ~ '^(\d{4}-\d\d-\d\d([ T]([01]\d|2[0-3]):[0-5]\d)?)?$'),
    ('mediaType', payload ->> 'mediaType' in ('image', 'video', 'flyer', 'gif')),
    ('hostNotes', char_length(payload ->> 'hostNotes') <= 1000),
    ('location', char_length(payload ->> 'location') <= 4000)
  ) as field (name, is_fit)
  where not is_fit;
$$;

-- Scenes --------------------------------------------------------------------------------------

-- A city of the registry is called by its own name, whatever the caller calls it.
create or replace function public.set_my_scene_status(
  p_intent text, p_city_key text, p_city_name text, p_genre_tags text[], p_audience text, p_duration_minutes double precision
) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  v_city_name text := coalesce(
    (select display_name from public.discovery_cities where city_key = btrim(p_city_key)), btrim(p_city_name));
begin
  perform private.enforce_rate_limit('scene_status', 60, interval '1 hour');
  perform private.check_words(concat_ws(' | ', v_city_name, array_to_string(p_genre_tags, ' | ')));

  -- It lasts for 15 minutes to 24 hours from now, by the server's clock.
  insert into private.scene_statuses (user_id, intent, city_key, city_name, genre_tags, audience, expires_at)
  values (
    auth.uid(), p_intent, btrim(p_city_key), v_city_name, private.clean_genre_tags(p_genre_tags), p_audience,
    now() + interval '1 minute' * least(greatest(floor(coalesce(p_duration_minutes, 180) + 0.5), 15), 1440))
  on conflict (user_id) do update set
    (intent, city_key, city_name, genre_tags, audience, starts_at, expires_at) = (
      excluded.intent, excluded.city_key, excluded.city_name, excluded.genre_tags, excluded.audience,
      excluded.starts_at, excluded.expires_at);
  return public.get_my_scene_status();
end $$;
