-- Counts of each city's events tonight and right now, for the globe's "tonight" and "active" layers.

-- An event is "tonight" if it starts between 17:00 and 06:00 on the city's own clock and hasn't ended. At 02:00,
-- for example, both the current night and the coming evening count. A metro's counts include its boroughs and suburbs,
-- because the globe has only one marker for the whole metro.
create function public.ov_get_globe_city_activity_v1()
returns table (city_key text, tonight_count integer, happening_now_count integer)
language sql stable security definer set search_path = '' as $$
  select
    coalesce(city.parent_city_key, city.city_key),
    count(*) filter (
      where event.starts_at >= (evening + interval '17 hours') at time zone city.time_zone
        and extract(hour from event.starts_at at time zone city.time_zone) not between 6 and 16
    )::integer,
    count(*) filter (where event.starts_at <= now())::integer
  from public.discovery_cities city
  cross join lateral date_trunc('day', now() at time zone city.time_zone) as today
  cross join lateral date_trunc('day', now() at time zone city.time_zone - interval '6 hours') as evening
  -- The first part reads the events around now, which covers tonight in every time zone. The second part adds events
  -- that began earlier and last longer than a day, such as festivals.
  join (
    select city_key, starts_at from private.listed_events
    where starts_at between now() - interval '24 hours' and now() + interval '36 hours' and effective_ends_at >= now()
    union all
    select city_key, starts_at from private.listed_events
    where effective_ends_at - starts_at > interval '24 hours' and effective_ends_at >= now()
      and starts_at < now() - interval '24 hours'
  ) as event using (city_key)
  where event.starts_at < (today + interval '30 hours') at time zone city.time_zone
  group by 1;
$$;
grant execute on function public.ov_get_globe_city_activity_v1() to anon;
