-- Notifies the members of a city of its new roundups. A roundup is a curated list of events.

-- Staff decide for each published list whether its city is notified.
create table private.roundup_decisions (
  list_id uuid primary key references public.curated_lists (id) on delete cascade,
  is_approved boolean not null,
  decided_at timestamptz not null default now()
);
alter table private.roundup_decisions enable row level security;
grant select, insert on private.roundup_decisions to service_role;

create function private.is_city_roundup(p_title text) returns boolean
language sql immutable set search_path = '' as $$
  select p_title ~* '\y(upcoming|picks|roundup|this week)\y' and p_title !~* '\yrave (girls|picks|roundup)\y';
$$;

-- Lists and members may have different keys for the same city.
create function private.canonical_city(p_key text) returns text
language sql immutable set search_path = '' as $$
  select coalesce('{
    "nyc_jersey": "nyc-new-jersey", "nyc-jersey": "nyc-new-jersey", "nyc-metro": "nyc-new-jersey",
    "staten_island": "staten-island", "jersey-city": "jersey-city-nj-us", "hoboken": "hoboken-nj-us",
    "newark": "newark-nj-us", "union-city": "union-city-nj-us", "pittsburgh-metro": "pittsburgh",
    "denver-co-us": "denver", "orlando-fl-us": "orlando", "tampa-bay-fl-us": "tampa-bay",
    "las-vegas-nv-us": "las-vegas", "salt-lake-city-ut-us": "salt-lake-city", "columbus-oh-us": "columbus",
    "detroit-mi-us": "detroit", "charlotte-nc-us": "charlotte", "new-orleans-la-us": "new-orleans",
    "minneapolis-st-paul": "minneapolis", "twin-cities-metro": "minneapolis", "minneapolis-mn-us": "minneapolis",
    "san-francisco-ca-us": "san-francisco", "los-angeles-ca-us": "los-angeles", "san-diego-ca-us": "san-diego"
  }'::jsonb ->> key, key)
  from nullif(lower(btrim(p_key)), '') as key;
$$;

-- Members in a place such as Hoboken may be stored with the key of the large city nearby. Then the stored name of the
-- place decides.
create function private.roundup_city(p_passport public.fan_passports) returns text
language sql stable set search_path = '' as $$
  select case
    when own.name_key is null
      or (own.key is not null and own.key not in (own.name_key, own.metro_1, own.metro_2)) then own.key
    else own.name_key
  end
  from (
    select private.canonical_city(place.key), nearby.key, nearby.metro_1, nearby.metro_2
    from private.city_of(p_passport) as place
    left join (values
      ('jersey city', 'jersey-city-nj-us', 'nyc-new-jersey', ''), ('hoboken', 'hoboken-nj-us', 'nyc-new-jersey', ''),
      ('newark', 'newark-nj-us', 'nyc-new-jersey', ''), ('union city', 'union-city-nj-us', 'nyc-new-jersey', ''),
      ('santa clara', 'santa-clara', 'bay-area', 'san-francisco'), ('san francisco', 'san-francisco', 'bay-area', '')
    ) as nearby (name, key, metro_1, metro_2) on nearby.name = lower(btrim(place.name))
  ) as own (key, name_key, metro_1, metro_2);
$$;

create function private.announce_roundup(p_list_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_list public.curated_lists;
  v_city text;
  v_people uuid[];
begin
  select * into v_list from public.curated_lists l
  where id = p_list_id and published_at <= now() and private.is_city_roundup(title)
    and exists (select from private.roundup_decisions where list_id = l.id and is_approved)
    and exists (select from public.curated_list_items where list_id = l.id);
  -- The roundups of New York also cover New Jersey.
  v_city := case v_list.city_key when 'nyc-new-jersey' then 'NYC / NJ Metro' else coalesce(
    (select display_name from public.discovery_cities where city_key = private.canonical_city(v_list.city_key)),
    initcap(replace(v_list.city_key, '-', ' '))) end;
  v_people := array(
    select user_id from public.fan_passports f
    where private.roundup_city(f) = private.canonical_city(v_list.city_key) and user_id > p_after
    order by user_id limit 200);

  perform private.notify_member(
    member_id, 'product_update:curated_list:' || v_list.city_key || ':' || v_list.id, 'system',
    'Nuevo roundup · ' || v_city,
    btrim(v_list.title) || E' is here! 🎉\n\nDiscover what''s happening around you this week. Your next scene is waiting.',
    'system', v_list.id::text,
    private.told(
      'roundup', 'app_updates_enabled', jsonb_build_object('city', v_city, 'list', btrim(v_list.title)), false) || jsonb_build_object(
      'pipeline_type', 'product_update', 'campaign', 'curated_roundup', 'city_key', v_list.city_key,
      'curated_list_id', v_list.id, 'deep_link', 'oravine://curated-list/' || v_list.id),
    p_is_news => false)
  from unnest(v_people) as member_id
  where coalesce(
      (select app_updates_enabled from public.user_notification_preferences where user_id = member_id), true)
    and not exists (
      select from public.user_notifications
      where user_id = member_id and metadata ->> 'notification_key' like 'product_update:curated_list:%'
        and created_at > now() - interval '7 days');
  return v_people[200];
end $$;

create function private.follow_roundup_decision(p_decision private.roundup_decisions) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.start_work('announce_roundup', p_decision.list_id);
end $$;

create trigger announce after insert on private.roundup_decisions
  for each row when (new.is_approved) execute function private.notify('follow_roundup_decision');

-- Clients may not call these functions, because they write to other members' inboxes.
revoke execute on function private.announce_roundup, private.follow_roundup_decision from anon, authenticated;
