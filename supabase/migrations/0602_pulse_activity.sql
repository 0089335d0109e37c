-- The activity feed of the pulse, and the signal that makes the app reload it.

create table public.pulse_activity (
  id uuid primary key default gen_random_uuid(),
  actor_user_id uuid not null references auth.users (id) on delete cascade,
  activity_type text not null check (activity_type in (
    'rsvp', 'check_in', 'plan_join', 'view', 'share', 'repost', 'comment', 'clip', 'story', 'post',
    'live_started', 'live_clip_added', 'live_ended', 'venue_update', 'creator_update'
  )),
  event_id uuid references public.watch_events (id) on delete cascade,
  place_id uuid references public.watch_places (id) on delete set null,
  clip_id uuid references public.pulse_clips (id) on delete cascade,
  live_session_id uuid,
  city_key text check (char_length(city_key) <= 120),
  -- The visibility that was asked for. The event's and the member's settings can make the actual `visibility` narrower.
  requested_visibility text not null default 'public',
  visibility text not null default 'public' check (visibility in ('public', 'followers_only', 'private')),
  status text not null default 'active' check (status in ('active', 'hidden', 'removed')),
  summary text check (char_length(summary) <= 600),
  metadata jsonb not null default '{}' check (jsonb_typeof(metadata) = 'object'),
  created_at timestamptz not null default now()
);
create index pulse_activity_recent_idx on public.pulse_activity (created_at desc) where activity_type <> 'view';
create index pulse_activity_city_idx on public.pulse_activity (city_key, created_at desc);
create index pulse_activity_actor_idx on public.pulse_activity (actor_user_id, created_at desc);
create index pulse_activity_event_idx on public.pulse_activity (event_id, created_at desc);
create index pulse_activity_event_lines_idx on public.pulse_activity (event_id, id);
create index pulse_activity_place_idx on public.pulse_activity (place_id, created_at desc);
create index pulse_activity_clip_idx on public.pulse_activity (clip_id);

-- A member has at most one row for each event and each of these types.
create function private.is_event_activity(p_activity_type text) returns boolean
language sql immutable as $$
  select p_activity_type in ('rsvp', 'check_in', 'plan_join', 'view', 'share', 'repost', 'comment');
$$;

create unique index pulse_activity_member_event_idx on public.pulse_activity (actor_user_id, event_id, activity_type)
  where private.is_event_activity(activity_type);

-- The texts of an activity --------------------------------------------------------------------

-- Skips a view or share that is already recorded, without an error. If the member may no longer see the recorded row,
-- the insert fails.
create function private.admit_activity() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.enforce_rate_limit('pulse_activity', 600, interval '1 hour');
  if private.is_event_activity(new.activity_type) and new.actor_user_id = auth.uid() and exists (
    select from public.pulse_activity
    where actor_user_id = new.actor_user_id and event_id = new.event_id and activity_type = new.activity_type
  ) then
    return null;
  end if;
  -- Check the size here and not in a table constraint. The metadata also contains the event's title, so a constraint
  -- could prevent the host from choosing a longer title.
  if octet_length(new.metadata::text) > 4000 then
    raise exception 'activity_metadata_too_large' using errcode = '22023';
  end if;
  new.requested_visibility := case when new.activity_type = 'view' then 'private' else new.visibility end;
  new.clip_id := new.metadata ->> 'clip_id';
  new.city_key := new.metadata ->> 'city_key';
  return new;
end $$;

-- Whether the activity is a member's plan to go to an event. Followers see the plans of a member whose privacy is "Events
-- only", which newcomers have.
create function private.is_plan(p_activity_type text) returns boolean
language sql immutable as $$
  select p_activity_type in ('rsvp', 'plan_join');
$$;

-- Sets who may see the activity, and writes its text, and the names of the member, event and place. Texts and names that
-- the app sent are replaced, because they could be false.
create function private.describe_activity() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_event public.watch_events;
  v_actor public.profiles;
  v_name text;
  v_title text;
  v_caption text := (
    select nullif(btrim(caption), '') from public.pulse_clips where id = new.clip_id and new.place_id is null);
begin
  select * into v_event from public.watch_events where id = new.event_id;
  select * into v_actor from public.profiles where id = new.actor_user_id;
  v_name := coalesce(v_actor.display_name, v_actor.username);
  v_title := coalesce(v_event.display_title, v_event.title);

  new.visibility := case
    when new.event_id is not null and v_event.is_public is not true then 'private'
    when private.is_event_activity(new.activity_type) and not case v_actor.privacy_visibility
      when 'public' then true when 'event_only' then private.is_plan(new.activity_type) else false end
      then 'private'
    when new.activity_type in ('rsvp', 'check_in', 'plan_join') and v_event.hide_guest_list then 'private'
    else new.requested_visibility
  end;

  new.city_key := coalesce(v_event.city_key, new.city_key);
  if private.is_event_activity(new.activity_type) then
    new.place_id := v_event.watch_place_id;
    new.summary := case new.activity_type
      when 'view' then 'Event viewed'
      when 'share' then 'Event shared'
      else concat_ws(' ', coalesce(v_name, 'Someone'), case
        when new.activity_type = 'check_in' then 'checked in at'
        when new.activity_type = 'plan_join' then 'joined a plan for'
        when new.activity_type = 'repost' then 'reposted'
        when new.activity_type = 'comment' then 'commented on'
        when new.metadata ->> 'action' = 'cancelled' then 'cancelled RSVP for'
        when new.metadata ->> 'status' = 'maybe' then 'is interested in'
        else 'is going to'
      end, v_title)
    end;
  else
    -- The map's card of a place shows these texts without an author. So an activity at a place contains no words of its
    -- author, such as a clip's caption.
    new.summary := case new.activity_type
      when 'live_started' then 'Live started'
      when 'live_ended' then 'Live ended'
      when 'live_clip_added' then 'New clip added to live session'
      when 'clip' then coalesce(v_caption, 'Posted a Highlight')
      when 'story' then coalesce(v_caption, 'Posted a Scene')
      else new.summary
    end;
  end if;

  -- Removes the other keys from which the app reads a name or a place.
  new.metadata := jsonb_strip_nulls(
    new.metadata - '{actorDisplayName,creator_name,creatorName,eventTitle,location_city}'::text[] || jsonb_build_object(
    'actor_display_name', v_name,
    'event_title', v_title,
    'venue_name', coalesce(v_event.display_venue_name, v_event.venue_name),
    'city', v_event.city_name,
    'neighborhood', v_event.neighborhood,
    'discovery_entity_kind', v_event.discovery_entity_kind,
    'parent_festival_event_id', v_event.parent_festival_event_id));
  return new;
end $$;

create trigger step_1_admit before insert on public.pulse_activity
  for each row when (private.is_client_write()) execute function private.admit_activity();
-- Runs after "step_1_admit", which reads the city from the metadata.
create trigger step_1_keep_known_city before insert or update of city_key, event_id on public.pulse_activity
  for each row when (private.is_client_write()) execute function private.keep_known_city();
create trigger step_2_describe before insert or update of requested_visibility, metadata on public.pulse_activity
  for each row execute function private.describe_activity();

create trigger count_views after insert on public.pulse_activity
  for each row when (new.activity_type = 'view') execute function private.count_event_rows('view_count');

-- Old views can be deleted, because the event's `view_count` keeps their number. Views of an event that isn't over
-- stay, so that a member's second view isn't counted again.
insert into private.kept_rows values ('public.pulse_activity', '90 days', 'created_at', $$
  activity_type = 'view' and not exists (select from public.watch_events where id = event_id and effective_ends_at > now())
$$);
create index pulse_activity_views_idx on public.pulse_activity (created_at) where activity_type = 'view';

-- A task that updates the names, places and visibility in all activity about an event or by a member.
create function private.refresh_activity_of(p_subject_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_lines uuid[] := array(
    (select id from public.pulse_activity where event_id = p_subject_id and id > p_after order by id limit 100)
    union all
    (select id from public.pulse_activity where actor_user_id = p_subject_id and id > p_after order by id limit 100));
begin
  -- Skip locked rows, because the request that has the lock updates the row anyway. That request may be waiting for
  -- another row of this batch, so waiting for it could cause a deadlock.
  update public.pulse_activity set metadata = metadata
  where id in (select id from public.pulse_activity where id = any (v_lines) for no key update skip locked);
  return v_lines[100];
end $$;

-- Only queues the task and doesn't run its first step here, to avoid a deadlock. For example, a request that changes an
-- event has locked the event, and guests who have locked their own activity may be waiting for the event.
create function private.refresh_activity() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.queued_work (task, subject_id) values ('refresh_activity_of', new.id);
  return null;
end $$;

create trigger refresh_activity after update on public.watch_events for each row
  when (
    (old.is_public, old.hide_guest_list, old.title, old.display_title, old.watch_place_id, old.city_key,
      old.venue_name, old.display_venue_name)
    is distinct from
    (new.is_public, new.hide_guest_list, new.title, new.display_title, new.watch_place_id, new.city_key,
      new.venue_name, new.display_venue_name))
  execute function private.refresh_activity();

create trigger refresh_activity after update on public.profiles for each row
  when (
    (old.privacy_visibility, old.display_name, old.username)
    is distinct from (new.privacy_visibility, new.display_name, new.username))
  execute function private.refresh_activity();

-- Activity that the server records ------------------------------------------------------------

-- A row that a moderator has hidden stays hidden.
create function private.record_event_activity(
  p_actor_id uuid, p_event_id uuid, p_type text, p_is_private boolean default false, p_metadata jsonb default '{}'
) returns void
language sql set search_path = '' as $$
  insert into public.pulse_activity (actor_user_id, event_id, activity_type, requested_visibility, metadata)
  select p_actor_id, p_event_id, p_type, case when p_is_private then 'private' else 'public' end, p_metadata
  where not private.is_open_listing(p_event_id)
  on conflict (actor_user_id, event_id, activity_type) where private.is_event_activity(activity_type) do update set
    requested_visibility = excluded.requested_visibility, metadata = excluded.metadata, created_at = now();
$$;

create function private.withdraw_event_activity(p_actor_id uuid, p_event_id uuid, p_type text) returns void
language sql set search_path = '' as $$
  delete from public.pulse_activity where actor_user_id = p_actor_id and event_id = p_event_id and activity_type = p_type;
$$;

revoke execute on function private.record_event_activity, private.withdraw_event_activity from anon, authenticated;

create function private.announce_rsvp() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_was text := case when old.status in ('going', 'maybe') and private.is_let_in(old.approval_status) then old.status end;
  v_is text := case when new.status in ('going', 'maybe') and private.is_let_in(new.approval_status) then new.status end;
begin
  if tg_op <> 'DELETE' and new.visibility is distinct from old.visibility then
    update public.pulse_activity
    set requested_visibility = case when new.visibility = 'private' then 'private' else 'public' end
    where actor_user_id = new.user_id and event_id = new.event_id and activity_type in ('rsvp', 'check_in');
  end if;

  if v_is is not distinct from v_was then
    return null;
  elsif v_is is not null then
    perform private.record_event_activity(
      new.user_id, new.event_id, 'rsvp', new.visibility = 'private', jsonb_build_object('action', v_is, 'status', v_is));
  elsif new.status = 'not_going' or (tg_op = 'DELETE' and old.user_id = auth.uid()) then
    update public.pulse_activity set metadata = '{"action": "cancelled"}', created_at = now()
    where actor_user_id = old.user_id and event_id = old.event_id and activity_type = 'rsvp';
  else
    -- The member didn't withdraw. For example, a host refused them. So delete the row, because it must not say that
    -- they cancelled.
    perform private.withdraw_event_activity(old.user_id, old.event_id, 'rsvp');
  end if;
  return null;
end $$;

create trigger announce after insert or update or delete on public.event_rsvps
  for each row execute function private.announce_rsvp();

-- A member can check in without an RSVP. The app then reads "going" from the metadata.
create function private.announce_check_in() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'DELETE' then
    perform private.withdraw_event_activity(old.user_id, old.event_id, 'check_in');
  else
    perform private.record_event_activity(
      new.user_id, new.event_id, 'check_in', new.visibility = 'private', '{"status": "going"}');
  end if;
  return null;
end $$;

create trigger announce after insert or update of checked_in_at or delete on public.event_checkins
  for each row execute function private.announce_check_in();

-- Row-level security --------------------------------------------------------------------------

alter table public.pulse_activity enable row level security;
revoke all on public.pulse_activity from anon, authenticated;
grant select on public.pulse_activity to anon, authenticated;
grant
  insert (actor_user_id, activity_type, event_id, place_id, live_session_id, visibility, status, summary, metadata),
  update (status)
on public.pulse_activity to authenticated;

-- Whether the caller may read another member's activity. The `visibility` column is outdated until refresh_activity_of
-- has updated every row of a busy event or member. This check hides the rows immediately when the event or the member
-- becomes private.
create function private.is_activity_open(p_activity_type text, p_event_id uuid, p_actor_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    p_event_id is null or (
      select is_public and not (hide_guest_list and p_activity_type in ('rsvp', 'check_in', 'plan_join'))
      from public.watch_events where id = p_event_id)
  ) and (
    not private.is_event_activity(p_activity_type)
    or (
      select privacy_visibility = 'public' or (
        privacy_visibility = 'event_only' and private.is_plan(p_activity_type)
        and private.is_following((select auth.uid()), p_actor_id))
      from public.profiles where id = p_actor_id));
end $$;

-- False for an activity that names a venue which its event hides. An older row can still name the venue until
-- refresh_activity_of has updated it.
create function private.keeps_place_hidden(p_event_id uuid, p_venue_name text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return p_event_id is null or p_venue_name is null or (
    select not is_location_hidden or p_venue_name = coalesce(display_venue_name, venue_name, '')
    from public.watch_events where id = p_event_id);
end $$;

create policy "Activity that names a hidden venue is not visible" on public.pulse_activity
  as restrictive for select to anon, authenticated
  using (private.keeps_place_hidden(event_id, metadata ->> 'venue_name'));

-- Members see their own activity only while they may see its event, because it contains the event's current name and
-- place.
create policy "Activity is visible to its audience" on public.pulse_activity for select to anon, authenticated
  using (
    (actor_user_id = (select auth.uid()) and (event_id is null or private.can_see_event(event_id)))
    or (
      visibility <> 'private'
      and (
        (select private.is_staff())
        or (status = 'active' and (activity_type <> 'check_in' or (select auth.uid()) is not null)))
      and private.is_activity_open(activity_type, event_id, actor_user_id)
      and (
        (select private.is_staff())
        or (
          private.is_in_audience(actor_user_id, visibility, null)
          and (clip_id is null or (select true from public.pulse_clips c where c.id = clip_id))))));
create policy "Members record their own views, shares and media" on public.pulse_activity for insert to authenticated
  with check (
    actor_user_id = (select auth.uid()) and status = 'active'
    and (event_id is null or private.can_see_event(event_id))
    and (clip_id is null or (select c.creator_id = (select auth.uid()) from public.pulse_clips c where c.id = clip_id))
    and case
      when activity_type in ('view', 'share') then event_id is not null
      when activity_type in ('clip', 'story') then clip_id is not null
      else activity_type in ('live_started', 'live_clip_added', 'live_ended') and live_session_id is not null
    end);
create policy "Moderators hide and restore activity" on public.pulse_activity for update to authenticated
  using ((select private.is_staff()));

-- Live changes --------------------------------------------------------------------------------

-- While a pulse screen is open, it subscribes to the rows of its metro area. A row says only that something has changed,
-- because the screen reloads the whole feed anyway.
create table public.pulse_city_changes (
  city_key text primary key,
  changed_at timestamptz not null default clock_timestamp()
);
insert into public.pulse_city_changes select city_key from public.discovery_cities;

alter table public.pulse_city_changes enable row level security;
revoke all on public.pulse_city_changes from anon, authenticated;
grant select on public.pulse_city_changes to anon, authenticated;
create policy "Anyone reads when a city last changed" on public.pulse_city_changes for select to anon, authenticated
  using (true);

-- Cities that still need a signal, usually because the last one is less than ten seconds old. A job sends it.
create table private.untold_pulse_changes (
  id bigint generated always as identity primary key,
  city_key text not null
);
alter table private.untold_pulse_changes enable row level security;

-- Sends a signal at most every ten seconds, because everybody who has Pulse open in the city gets it. A hosted project
-- limits its live messages per second. Beyond that limit, chats and notifications get no messages either.
create function private.tell_pulse_city() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_city_key text := coalesce(new.city_key, old.city_key);
begin
  if v_city_key is null or 'private' = all (array_remove(array[old.visibility, new.visibility], null)) then
    return null;
  end if;

  update public.pulse_city_changes set changed_at = clock_timestamp()
  where city_key = (
    select city_key from public.pulse_city_changes
    where city_key = v_city_key and changed_at < clock_timestamp() - interval '10 seconds'
    for update skip locked);
  if not found then
    insert into private.untold_pulse_changes (city_key) values (v_city_key);
  end if;
  return null;
end $$;

select cron.schedule('tell-pulse-cities', '10 seconds', $$
  with untold as (delete from private.untold_pulse_changes where true returning city_key)
  insert into public.pulse_city_changes (city_key) select distinct city_key from untold
  on conflict (city_key) do update set changed_at = excluded.changed_at
$$);

create trigger tell_city after insert or delete or update of status, requested_visibility, created_at
  on public.pulse_activity for each row execute function private.tell_pulse_city();
create trigger tell_city after insert or delete or update of status, moderation_status, visibility, hidden_by_owner
  on public.pulse_posts for each row execute function private.tell_pulse_city();
create trigger tell_city after insert or delete or update of status, moderation_status, visibility, hidden_by_owner
  on public.pulse_clips for each row execute function private.tell_pulse_city();

-- An event's activity disappears when the event becomes private, and returns when the event becomes public.
create trigger tell_city after update on public.watch_events
  for each row when (old.is_public <> new.is_public) execute function private.tell_pulse_city();

alter publication supabase_realtime add table public.pulse_city_changes;
