-- A setting that nothing stores is refused, where it used to be lost without a word.

create function private.refuse_unknown_settings(p_changes jsonb, p_known text[]) returns void
language plpgsql immutable set search_path = '' as $$
declare
  v_unknown text := (select string_agg(setting, ', ') from jsonb_object_keys(p_changes) setting where setting <> all (p_known));
begin
  if v_unknown is not null then
    raise exception 'unknown_setting: %', left(v_unknown, 200) using errcode = 'undefined_column';
  end if;
end $$;

-- Privacy -------------------------------------------------------------------------------------

create or replace function public.update_my_privacy_patches(p_profiles jsonb default '{}', p_passport jsonb default '{}')
returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_user uuid := auth.uid();
begin
  perform private.refuse_unknown_settings(p_profiles, array[
    'privacy_visibility', 'social_graph_audience', 'direct_message_audience', 'is_discoverable', 'show_city', 'show_links']);
  perform private.refuse_unknown_settings(p_passport, array['fan_energy_enabled', 'fan_energy_anonymous']);

  insert into public.profiles (id) values (v_user) on conflict do nothing;
  update public.profiles set
    privacy_visibility = coalesce(p_profiles ->> 'privacy_visibility', privacy_visibility),
    social_graph_audience = coalesce(p_profiles ->> 'social_graph_audience', social_graph_audience),
    direct_message_audience = coalesce(p_profiles ->> 'direct_message_audience', direct_message_audience),
    is_discoverable = coalesce((p_profiles ->> 'is_discoverable')::boolean, is_discoverable),
    show_city = coalesce((p_profiles ->> 'show_city')::boolean, show_city),
    show_links = coalesce((p_profiles ->> 'show_links')::boolean, show_links)
  where id = v_user;

  if p_passport <> '{}' then
    insert into public.fan_passports (user_id) values (v_user) on conflict do nothing;
    update public.fan_passports set
      fan_energy_enabled = coalesce((p_passport ->> 'fan_energy_enabled')::boolean, fan_energy_enabled),
      fan_energy_anonymous = coalesce((p_passport ->> 'fan_energy_anonymous')::boolean, fan_energy_anonymous)
    where user_id = v_user;
  end if;
end;
$$;

-- Notifications -------------------------------------------------------------------------------

-- Every setting of the app that an account keeps. Those that decide about pushes name their switch, a column of
-- `user_notification_preferences`, which is on while all of its settings are. Installed apps go on sending a setting
-- that newer ones no longer have, so none is taken away.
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

-- A setting that is missing leaves its switch alone.
create or replace function private.follow_notification_settings() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  return jsonb_populate_record(new, (
    select coalesce(jsonb_object_agg(push_switch, is_on), '{}') from (
      select push_switch, bool_and((new.settings ->> setting)::boolean) as is_on
      from private.notification_settings
      where push_switch is not null and new.settings ->> setting is not null
      group by push_switch) switches));
end $$;

create or replace function public.change_my_notification_settings(p_changes jsonb, p_push_enabled boolean default null)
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
