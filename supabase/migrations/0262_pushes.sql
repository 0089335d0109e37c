-- Push notifications: the members' settings, their devices, and the queue.

-- Preferences ---------------------------------------------------------------------------------

-- A member's settings as the app stores them, and the switches that
-- decide about pushes. Members without a row get all kinds of pushes.
create table public.user_notification_preferences (
  user_id uuid primary key references auth.users (id) on delete cascade,
  settings jsonb not null default '{}' check (jsonb_typeof(settings) = 'object' and octet_length(settings::text) <= 4000),
  push_enabled boolean not null default true,
  email_enabled boolean not null default false,
  world_cup_alerts_enabled boolean not null default true,
  major_event_alerts_enabled boolean not null default true,
  team_match_reminders_enabled boolean not null default true,
  event_reminders_enabled boolean not null default true,
  nearby_live_enabled boolean not null default true,
  rsvp_activity_enabled boolean not null default true,
  followers_enabled boolean not null default true,
  messages_enabled boolean not null default true,
  comments_reactions_enabled boolean not null default true,
  app_updates_enabled boolean not null default true,
  updated_at timestamptz not null default now()
);
create trigger set_updated_at before insert or update on public.user_notification_preferences
  for each row execute function private.set_updated_at();

alter table public.user_notification_preferences enable row level security;
revoke all on public.user_notification_preferences from anon, authenticated;
grant select, insert, update on public.user_notification_preferences to authenticated;

create policy "Members manage their own preferences" on public.user_notification_preferences for all to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

-- All settings that the app may store. Some of them belong to a switch, which decides about pushes. Each switch is a
-- column of `user_notification_preferences`, and is off if one of its settings is off.
-- Never delete a setting from this table, because older versions of the app still send it.
create table private.notification_settings (
  setting text primary key,
  push_switch text
);
alter table private.notification_settings enable row level security;
insert into private.notification_settings values
  ('worldCupAlerts', 'world_cup_alerts_enabled'),
  ('worldCupMatchAlerts', 'world_cup_alerts_enabled'),
  ('majorEventAlerts', 'major_event_alerts_enabled'),
  ('teamMatchReminders', 'team_match_reminders_enabled'),
  ('eventReminders', 'event_reminders_enabled'),
  ('reminders', 'event_reminders_enabled'),
  ('nearbyLiveScenes', 'nearby_live_enabled'),
  ('rsvpActivity', 'rsvp_activity_enabled'),
  ('followers', 'followers_enabled'),
  ('dmMessages', 'messages_enabled'),
  ('commentsReactions', 'comments_reactions_enabled'),
  ('appUpdates', 'app_updates_enabled');
insert into private.notification_settings (setting) values
  ('invites'), ('savedEventUpdates'), ('superBowlAlerts'), ('socialActivity'), ('travelCityAlerts'),
  ('travelCityOnlyMode'), ('followingActivity'), ('pulseAlerts'), ('ownedEventAlerts'), ('verificationUpdates'),
  ('promotionalAlerts'), ('holidayAlerts'), ('quietHoursEnabled'), ('quietHoursStartMinutes'), ('quietHoursEndMinutes');

create function private.follow_notification_settings() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  return jsonb_populate_record(new, (
    select coalesce(jsonb_object_agg(push_switch, is_on), '{}') from (
      select push_switch, bool_and((new.settings ->> setting)::boolean) as is_on
      from private.notification_settings
      where push_switch is not null and new.settings ->> setting is not null
      group by push_switch) switches));
end $$;
create trigger follow_notification_settings before insert or update of settings on public.user_notification_preferences
  for each row execute function private.follow_notification_settings();

create function public.change_my_notification_settings(p_changes jsonb, p_push_enabled boolean default null)
returns jsonb
language sql security definer set search_path = '' as $$
  select private.refuse_unknown_settings(p_changes, array(select setting from private.notification_settings));
  insert into public.user_notification_preferences as stored (user_id, settings, push_enabled)
  values ((select auth.uid()), p_changes, coalesce(p_push_enabled, true))
  on conflict (user_id) do update set
    settings = stored.settings || excluded.settings,
    push_enabled = coalesce(p_push_enabled, stored.push_enabled)
  returning settings;
$$;

-- Devices -------------------------------------------------------------------------------------

create table public.notification_devices (
  id uuid primary key default gen_random_uuid(),
  -- The member who registered the device last.
  user_id uuid not null references auth.users (id) on delete cascade,
  expo_push_token text not null unique check (char_length(expo_push_token) between 1 and 200),
  platform text not null check (platform in ('ios', 'android')),
  app_version text check (char_length(app_version) <= 40),
  build_number text check (char_length(build_number) <= 40),
  device_id_hash text check (char_length(device_id_hash) <= 128),
  is_active boolean not null default true,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index notification_devices_user_idx on public.notification_devices (user_id);
create trigger set_updated_at before update on public.notification_devices
  for each row execute function private.set_updated_at();

alter table public.notification_devices enable row level security;
revoke all on public.notification_devices from anon, authenticated;
grant select, update (is_active) on public.notification_devices to authenticated;
create policy "Members see their own devices" on public.notification_devices for select to authenticated
  using (user_id = (select auth.uid()));
create policy "Members can only deactivate their own devices" on public.notification_devices for update to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()) and not is_active);

create function public.upsert_notification_device(
  p_expo_push_token text, p_platform text, p_app_version text default null, p_build_number text default null,
  p_device_id_hash text default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_id uuid;
begin
  if auth.uid() is null then
    raise exception 'auth_required' using errcode = '42501';
  end if;
  perform private.enforce_rate_limit('register_device', 60, interval '1 hour');
  insert into public.notification_devices (
    user_id, expo_push_token, platform, app_version, build_number, device_id_hash)
  values (auth.uid(), btrim(p_expo_push_token), p_platform, p_app_version, p_build_number, p_device_id_hash)
  on conflict (expo_push_token) do update set
    user_id = excluded.user_id, platform = excluded.platform, app_version = excluded.app_version,
    build_number = excluded.build_number, device_id_hash = excluded.device_id_hash, is_active = true
  returning id into v_id;
  return v_id;
end $$;

-- Stops pushes to a phone that was offline when its member signed out. The phone calls this once it is online. It may
-- have no session then, so it identifies itself by its push token. If another member has registered the phone since,
-- nothing changes.
create function public.retire_notification_device(p_expo_push_token text, p_user_id uuid) returns void
language sql security definer set search_path = '' as $$
  update public.notification_devices set is_active = false
  where expo_push_token = p_expo_push_token and user_id = p_user_id;
$$;
grant execute on function public.retire_notification_device to anon;

-- Sending -------------------------------------------------------------------------------------

-- The start and the end are stored as minutes after midnight, and the quiet hours may include midnight.
create function private.is_quiet_hour(p_user_id uuid, p_settings jsonb) returns boolean
language plpgsql stable set search_path = '' as $$
declare
  v_zone text := (
    select c.time_zone from public.fan_passports f
    join public.discovery_cities c on c.city_key = (private.city_of(f)).key
    where f.user_id = p_user_id);
  v_now time := now() at time zone coalesce(v_zone, 'UTC');
  v_minute integer := extract(hour from v_now) * 60 + extract(minute from v_now);
  v_start numeric := case jsonb_typeof(p_settings -> 'quietHoursStartMinutes')
    when 'number' then p_settings -> 'quietHoursStartMinutes' else '1320' end;
  v_end numeric := case jsonb_typeof(p_settings -> 'quietHoursEndMinutes')
    when 'number' then p_settings -> 'quietHoursEndMinutes' else '480' end;
begin
  return coalesce(p_settings -> 'quietHoursEnabled' = 'true', false) and case when v_start <= v_end
    then v_minute >= v_start and v_minute < v_end
    else v_minute >= v_start or v_minute < v_end end;
end $$;

-- For how many seconds the push may wait for a phone that is off or has no connection. A reminder is useful until the
-- start. A broadcast or an audio room has probably ended after an hour.
create function private.push_lifetime(p_notice public.user_notifications) returns integer
language sql stable set search_path = '' as $$
  select case
    when kind in ('match_reminder', 'team_match_soon')
      then extract(epoch from least((p_notice.metadata ->> 'event_starts_at')::timestamptz - now(), '1 day'))::integer
    when kind in ('go_live_started', 'nearby_live_started', 'audio_room') then 3600
    else 3 * 86400
  end
  from split_part(p_notice.metadata ->> 'notification_key', ':', 1) as kind;
$$;

-- The REST interface cuts off a response after 1,000 rows, and the pushes after that would be lost. So each member's
-- push is sent only to the five devices that were registered last. Otherwise, one member with hundreds of devices could
-- fill the whole response.
-- Pushes that have waited for three hours are dropped. Otherwise, members would get the pushes of several days at once
-- after the job had stood still.
create function public.claim_pushes()
returns table (
  notification_id uuid, token text, language text, title text, body text, told text, params jsonb, deep_link text,
  lifetime integer
)
language plpgsql security definer set search_path = '' as $$
declare
  v_claimed uuid[];
begin
  -- Each turn claims up to 200 pushes. If none of them goes to a device, the next turn claims 200 more.
  for turn in 1..20 loop
    with claimed as (
      update private.pushes p set due_at = null, sent_at = now()
      where p.notification_id = any (array(
        select due.notification_id from private.pushes due
        where due.due_at <= now() order by due.rank, due.due_at limit 200 for update skip locked))
      returning p.notification_id
    )
    select array_agg(claimed.notification_id) into v_claimed from claimed;
    exit when v_claimed is null;

    return query
    select n.id, device.expo_push_token, coalesce(member.preferred_language, 'en'), n.title, n.body,
      n.metadata ->> 'told', n.metadata -> 'i18n_params',
      coalesce(n.metadata ->> 'deep_link', case
        when n.entity_type = 'event' then 'oravine://event/' || n.entity_id
        when n.entity_type = 'user' then 'oravine://profile/' || n.entity_id
        when n.metadata ->> 'notification_key' like 'dm_message:%' then 'oravine://messages/' || n.entity_id
      end),
      private.push_lifetime(stored)
    from public.user_notifications stored
    cross join lateral private.fill_notice_names(stored) n
    join public.profiles member on member.id = n.user_id
    cross join lateral (
      select expo_push_token from public.notification_devices
      where user_id = n.user_id and is_active order by updated_at desc limit 5
    ) device
    left join public.user_notification_preferences wish on wish.user_id = n.user_id
    where stored.id = any (v_claimed) and stored.status = 'unread'
      and stored.created_at > now() - interval '3 hours'
      and private.still_holds(stored) and coalesce(wish.push_enabled, true)
      and coalesce((to_jsonb(wish) ->> (n.metadata ->> 'push_switch'))::boolean, true)
      and not (n.metadata ->> 'campaign' is not distinct from 'curated_roundup'
        and private.is_quiet_hour(n.user_id, wish.settings));
    exit when found;
  end loop;
end $$;

-- For pushes that the push service did not accept.
create function public.return_pushes(p_notification_ids uuid[]) returns void
language sql security definer set search_path = '' as $$
  update private.pushes set due_at = now() + interval '1 minute' where notification_id = any (p_notification_ids);
$$;

-- The tickets of sent pushes. The push service finds out only later that a
-- device no longer exists. The server then asks for the result with the ticket.
create table private.push_tickets (
  id text primary key,
  token text not null,
  created_at timestamptz not null default now()
);
create index push_tickets_age_idx on private.push_tickets (created_at);
alter table private.push_tickets enable row level security;

create function public.keep_push_tickets(p_tickets jsonb) returns void
language sql security definer set search_path = '' as $$
  insert into private.push_tickets (id, token)
  select id, token from jsonb_to_recordset(p_tickets) as ticket (id text, token text)
  on conflict do nothing;
$$;

create function public.take_push_tickets() returns table (id text, token text)
language sql security definer set search_path = '' as $$
  delete from private.push_tickets where id in (
    select id from private.push_tickets where created_at < now() - interval '15 minutes' order by created_at limit 300)
  returning id, token;
$$;

create function public.drop_push_tokens(p_tokens text[]) returns void
language sql set search_path = '' as $$
  update public.notification_devices set is_active = false where expo_push_token = any (p_tokens);
$$;

revoke execute on function
  public.claim_pushes, public.return_pushes, public.keep_push_tickets, public.take_push_tickets, public.drop_push_tokens
from authenticated;

select cron.schedule('send-pushes', '5 seconds', $$
  select private.invoke_function('send-pushes')
  where exists (select from private.pushes where due_at <= now())
    or exists (select from private.push_tickets where created_at < now() - interval '15 minutes')
$$);
