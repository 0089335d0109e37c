-- Travel mode: the trip that is stored in a member's passport, and the city that the app uses for the member during the
-- trip.

create function private.describe_trip(p_row public.fan_passports, p_stale boolean) returns jsonb
language sql stable set search_path = '' as $$
  select jsonb_build_object(
    'stale', p_stale,
    'enabled', p_row.travel_mode_enabled,
    'destination_city', p_row.travel_city,
    'destination_city_name', p_row.travel_city_name,
    'destination_city_key', p_row.travel_city_key,
    'destination_state', p_row.travel_state,
    'destination_country', p_row.travel_country,
    'destination_time_zone', p_row.travel_timezone,
    'start_date', p_row.travel_start_date,
    'end_date', p_row.travel_until,
    'travel_lat', p_row.travel_lat,
    'travel_lng', p_row.travel_lng,
    'revision', p_row.travel_revision,
    'client_mutation_id', p_row.travel_client_mutation_id
  );
$$;

-- Each trip that is saved gets a higher revision, so that the member's other devices notice the change.
create function public.save_my_travel_mode(p_trip jsonb) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  v_user uuid := auth.uid();
  v_enabled boolean := coalesce((p_trip ->> 'enabled')::boolean, false);
  v_revision integer := coalesce((p_trip ->> 'revision')::integer, 0);
  v_mutation_id text := nullif(btrim(p_trip ->> 'client_mutation_id'), '');
  v_trip jsonb := case when v_enabled then p_trip else '{}' end;
  v_city text := nullif(btrim(v_trip ->> 'city'), '');
  v_start date;
  v_end date;
  v_row public.fan_passports;
begin
  if octet_length(p_trip::text) > 2000 then
    raise exception 'travel_trip_too_large' using errcode = '22023';
  end if;

  begin
    v_start := (v_trip ->> 'start_date')::date;
    v_end := (v_trip ->> 'end_date')::date;
  exception when data_exception then
    raise exception 'travel_dates_invalid' using errcode = '22023';
  end;

  if v_enabled and v_city is null then
    raise exception 'travel_city_required' using errcode = '22023';
  end if;
  if v_enabled and not coalesce(v_end between v_start and v_start + 365 and isfinite(v_end), false) then
    raise exception 'travel_dates_invalid' using errcode = '22023';
  end if;

  insert into public.fan_passports (user_id) values (v_user) on conflict do nothing;
  select * into v_row from public.fan_passports where user_id = v_user for update;

  if v_mutation_id = v_row.travel_client_mutation_id and v_enabled = v_row.travel_mode_enabled then
    return private.describe_trip(v_row, false);
  end if;
  if v_revision < v_row.travel_revision then
    return private.describe_trip(v_row, true);
  end if;

  update public.fan_passports set
    travel_mode_enabled = v_enabled,
    travel_city = v_city,
    travel_city_name = coalesce(v_trip ->> 'city_name', v_city),
    travel_city_key = v_trip ->> 'city_key',
    travel_state = v_trip ->> 'state',
    travel_country = v_trip ->> 'country',
    travel_timezone = v_trip ->> 'time_zone',
    travel_start_date = v_start,
    travel_until = v_end,
    travel_lat = (v_trip ->> 'travel_lat')::double precision,
    travel_lng = (v_trip ->> 'travel_lng')::double precision,
    travel_revision = greatest(v_revision, travel_revision + 1),
    travel_client_mutation_id = v_mutation_id
  where user_id = v_user
  returning * into v_row;

  return private.describe_trip(v_row, false);
end;
$$;

-- A trip counts as soon as it is saved, even before its start date. The app follows the same rule.
create function private.is_travelling(p_passport public.fan_passports) returns boolean
language plpgsql stable set search_path = '' as $$
declare
  v_zone text := coalesce(
    nullif(btrim(p_passport.travel_timezone), ''),
    (select time_zone from public.discovery_cities where city_key = lower(btrim(p_passport.travel_city_key))),
    'UTC');
begin
  if not coalesce(p_passport.travel_mode_enabled, false) then
    return false;
  end if;
  return coalesce(p_passport.travel_until, 'infinity') >= (now() at time zone v_zone)::date;
exception when invalid_parameter_value then
  -- The member's device may have sent a time zone that the database doesn't know.
  return coalesce(p_passport.travel_until, 'infinity') >= current_date;
end $$;

create function private.city_of(p_passport public.fan_passports, out key text, out name text)
language plpgsql stable set search_path = '' as $$
begin
  if btrim(p_passport.travel_city_key) <> '' and private.is_travelling(p_passport) then
    key := p_passport.travel_city_key;
    name := p_passport.travel_city_name;
  else
    key := p_passport.home_city_key;
    name := p_passport.home_city_name;
  end if;
  key := nullif(lower(btrim(key)), '');
end $$;
