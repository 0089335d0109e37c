-- Reminders of events and matches that are about to start.

-- Events --------------------------------------------------------------------------------------

-- The start time is part of the notification's key, so that an event that was moved gets a new reminder. Guests get none
-- if they and the creator have blocked each other, because the creator could ring their phones with each new time.
create function private.remind_of_event(p_user_id uuid, p_event public.watch_events) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_key text := concat_ws(':', 'match_reminder', p_event.id, extract(epoch from p_event.starts_at)::bigint);
  v_minutes integer := greatest(1, round(extract(epoch from p_event.starts_at - now()) / 60));
  -- Count minutes in the last hour, because "1 hour" would make people late. Round hours up, because the push says "in
  -- less than 3 hours". This stays true if the phone was off, and gets the push later.
  v_in_hours boolean := v_minutes >= 60;
  v_count integer := case when v_in_hours then ceil(v_minutes / 60.0) else v_minutes end;
begin
  if private.is_blocked(p_user_id, p_event.created_by) or exists (
    select from public.user_notifications where user_id = p_user_id and metadata ->> 'notification_key' = v_key
      and not metadata ? 'withdrawn')
  then
    return false;
  end if;
  if p_event.created_by is distinct from p_user_id then
    p_event := private.with_approved_title(p_event);
  end if;
  return private.notify_member(
    p_user_id, v_key, 'match_reminder', 'Event reminder',
    format(
      '%s starts in about %s %s%s', coalesce(p_event.display_title, p_event.title), v_count,
      case when v_in_hours then 'hour' else 'minute' end, case when v_count > 1 then 's' else '' end),
    'event', p_event.id::text,
    private.event_facts(p_event) || '{"pipeline_type": "event_starting_soon", "is_personal": true}'
      || private.told(
        case when v_in_hours then 'reminder' else 'reminderMinutes' end, 'event_reminders_enabled',
        private.about_event(p_event) || jsonb_build_object('count', v_count), false),
    p_is_news => false) is not null;
end $$;

create function private.is_about_to_start(p_event public.watch_events) returns boolean
language sql stable set search_path = '' as $$
  select p_event.starts_at > now() and p_event.starts_at <= now() + interval '24 hours' and private.is_event_open(p_event);
$$;

create function private.remind_event_people(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_event public.watch_events;
  v_people uuid[];
begin
  select * into v_event from public.watch_events e where id = p_event_id and private.is_about_to_start(e);
  v_people := private.next_event_people(v_event.id, p_after);
  perform private.remind_of_event(member_id, v_event)
  from unnest(v_people) as member_id
  where not exists (
    select from public.event_rsvps
    where event_id = p_event_id and user_id = member_id
      and (status not in ('going', 'maybe') or not private.is_let_in(approval_status)));
  return v_people[200];
end $$;

create function public.request_my_event_start_reminders() returns integer
language sql security definer set search_path = '' as $$
  select count(*) filter (where private.remind_of_event(auth.uid(), e))::integer
  from public.watch_events e
  where private.is_about_to_start(e) and e.id in (
    select event_id from public.event_rsvps
    where user_id = auth.uid() and status in ('going', 'maybe') and private.is_let_in(approval_status)
    union all
    select event_id from public.event_hosts host where user_id = auth.uid() and private.is_host_notified(host)
    union all
    select id from public.watch_events
    where created_by = auth.uid() and starts_at between now() and now() + interval '24 hours');
$$;

-- Matches -------------------------------------------------------------------------------------

create function private.remind_of_match(p_user_id uuid, p_match public.matches) returns boolean
language sql set search_path = '' as $$
  select private.notify_member(
    p_user_id, notice.key, 'match_reminder', 'Match starting soon', 'A match you follow kicks off soon.', null, null,
    jsonb_build_object(
      'pipeline_type', 'team_match_soon', 'event_starts_at', p_match.kickoff_at, 'city_key', p_match.city_key,
      'deep_link', coalesce(
        'oravine://match/wc2026-' || case p_match.source_name
          when 'openfootball/worldcup.json' then lpad(p_match.match_number::text, 3, '0') end,
        'oravine://world-cup'))
      || private.told(
        'match', 'team_match_reminders_enabled',
        jsonb_build_object('home', p_match.team1_name, 'away', p_match.team2_name), false),
    p_is_news => false) is not null
  from (select concat_ws(':', 'team_match_soon', p_match.id, extract(epoch from p_match.kickoff_at)::bigint)) notice (key)
  where not exists (
    select from public.user_notifications where user_id = p_user_id and metadata ->> 'notification_key' = notice.key);
$$;

create function private.match_codes(p_match public.matches) returns text[]
language sql stable set search_path = '' as $$
  select coalesce(array_agg(code), '{}') from public.teams
  where id in (p_match.team_a_id, p_match.team_b_id) and code is not null;
$$;

-- Members can switch alerts off for all matches, for football or for a single team. `p_teams` has the followed teams
-- and these settings.
create function private.wants_match(p_teams text[], p_codes text[]) returns boolean
language sql immutable set search_path = '' as $$
  select not p_teams && array[
    'pref:matchAlertsAndUpdates:0',
    'sport-pref:football_soccer:events:0:alerts:0', 'sport-pref:football_soccer:events:1:alerts:0'
  ] and exists (
    select from unnest(p_codes) as code
    where code = any (p_teams) and not exists (
      select from unnest(p_teams) as entry where entry like 'team-pref:' || code || ':alerts:%:reminders:0'));
$$;

create function private.remind_team_fans(p_match_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_match public.matches;
  v_codes text[];
  v_fans uuid[];
begin
  select * into v_match from public.matches where id = p_match_id and kickoff_at > now() and status = 'scheduled';
  v_codes := private.match_codes(v_match);
  v_fans := array(
    select user_id from public.fan_passports
    where world_cup_teams && v_codes and user_id > p_after and private.wants_match(world_cup_teams, v_codes)
    order by user_id limit 200);
  perform private.remind_of_match(fan_id, v_match) from unnest(v_fans) as fan_id;
  return v_fans[200];
end $$;

create function public.request_my_team_match_reminders() returns integer
language sql security definer set search_path = '' as $$
  select count(*) filter (where private.remind_of_match(auth.uid(), m))::integer
  from public.matches m
  join public.fan_passports f on f.user_id = auth.uid() and private.wants_match(f.world_cup_teams, private.match_codes(m))
  where m.kickoff_at > now() and m.kickoff_at <= now() + interval '24 hours' and m.status = 'scheduled';
$$;

-- The job -------------------------------------------------------------------------------------

-- The starts for which a task was already queued. People are reminded a day before the start. Two hours before it
-- (`is_close`), a second task reminds those who have joined since.
create table private.reminded_starts (
  subject_id uuid not null,
  starts_at timestamptz not null,
  is_close boolean not null,
  primary key (subject_id, starts_at, is_close)
);
alter table private.reminded_starts enable row level security;
insert into private.kept_rows values ('private.reminded_starts', '1 day', 'starts_at');

create function private.remind_of_starts() returns void
language plpgsql set search_path = '' as $$
declare
  v_start record;
begin
  for v_start in
    select task, id, starts_at, starts_at <= now() + interval '2 hours' as is_close
    from (
      select 'remind_event_people' as task, id, starts_at from public.watch_events e
      where starts_at > now() and starts_at <= now() + interval '24 hours' and private.is_about_to_start(e)
        and (created_by is not null or going_count + maybe_count > 0)
      union all
      select 'remind_team_fans', id, kickoff_at from public.matches
      where kickoff_at > now() and kickoff_at <= now() + interval '24 hours' and status = 'scheduled'
    ) soon
    where not exists (
      select from private.reminded_starts r
      where r.subject_id = soon.id and r.starts_at = soon.starts_at
        and r.is_close = (soon.starts_at <= now() + interval '2 hours'))
    order by starts_at limit 200
  loop
    insert into private.reminded_starts values (v_start.id, v_start.starts_at, v_start.is_close);
    perform private.start_work(v_start.task, v_start.id);
  end loop;
end $$;

select cron.schedule('remind-of-starts', '*/5 * * * *', 'select private.remind_of_starts()');

-- Clients may not call these functions, because they write to other members' inboxes.
revoke execute on function
  private.remind_of_event, private.remind_event_people, private.remind_of_match, private.remind_team_fans,
  private.remind_of_starts
from anon, authenticated;
