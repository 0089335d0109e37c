-- Whoever edits an event holds its row while members are told of it, and so does whoever lets guests in. Those who wait for
-- that row must hold nothing that is needed then, or neither gets on.

-- Changes of a count that met a locked row. Each has a task that adds them.
create table private.late_counts (
  id bigint generated always as identity primary key,
  table_name name not null,
  row_id uuid not null,
  counter name not null,
  change integer not null
);
create index late_counts_row_idx on private.late_counts (row_id);
alter table private.late_counts enable row level security;

create function private.add_to_count(p_table name, p_id uuid, p_counter name, p_change integer) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_is_free boolean;
begin
  execute format('select true from public.%I where id = $1 for no key update skip locked', p_table)
  into v_is_free using p_id;
  -- Behind others that are late, so that none falls below zero.
  if v_is_free and not exists (select from private.late_counts where row_id = p_id) then
    execute format('update public.%1$I set %2$I = greatest(0, %2$I + $1) where id = $2', p_table, p_counter)
    using p_change, p_id;
  else
    insert into private.late_counts (table_name, row_id, counter, change) values (p_table, p_id, p_counter, p_change);
    insert into private.queued_work (task, subject_id) values ('add_late_counts', p_id);
  end if;
end $$;

-- A task.
create function private.add_late_counts(p_row_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_late record;
begin
  for v_late in
    with late as (delete from private.late_counts where row_id = p_row_id returning *)
    select table_name, counter, sum(change) as change from late group by table_name, counter
  loop
    execute format('update public.%1$I set %2$I = greatest(0, %2$I + $1) where id = $2', v_late.table_name, v_late.counter)
    using v_late.change, p_row_id;
  end loop;
  return null;
end $$;

create or replace function private.count_event_rows() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.add_to_count(
    'watch_events', coalesce(new.event_id, old.event_id), tg_argv[0], case tg_op when 'INSERT' then 1 else -1 end);
  return null;
end $$;

create or replace function private.count_content_rows() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_row jsonb := to_jsonb(coalesce(new, old));
  v_table name := case v_row ->> tg_argv[1]
    when 'event' then 'watch_events'
    when 'pulse_post' then 'pulse_posts'
    when 'pulse_clip' then 'pulse_clips'
  end;
begin
  if v_table is not null then
    perform private.add_to_count(
      v_table, (v_row ->> tg_argv[2])::uuid, tg_argv[0], case tg_op when 'INSERT' then 1 else -1 end);
  end if;
  return null;
end $$;

-- Takes the step of a task that changes this event, or leaves it to the job while somebody else has the event.
create function private.work_on_event(p_task text, p_event_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  perform from public.watch_events where id = p_event_id for no key update skip locked;
  if found then
    perform private.take_step(p_task, p_event_id, null);
  else
    insert into private.queued_work (task, subject_id) values (p_task, p_event_id);
  end if;
end $$;

-- A task. Whoever commented while it waited for the event is counted too.
create function private.recount_commenters(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
begin
  perform private.lock_event(p_event_id);
  update public.watch_events e
  set commenter_count = (
    select count(*) from (
      select from public.pulse_activity a
      where a.event_id = e.id and a.activity_type = 'comment' and a.actor_user_id is distinct from e.created_by
        and not exists (select from public.event_hosts h where h.event_id = e.id and h.user_id = a.actor_user_id)
      limit 100) as people)
  where e.id = p_event_id;
  return null;
end $$;

create or replace function private.count_commenters() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.work_on_event('recount_commenters', (to_jsonb(coalesce(new, old)) ->> tg_argv[0])::uuid);
  return null;
end $$;

-- A task.
create function private.drop_departed_hosts(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
begin
  update public.watch_events set source_payload = private.without_departed_hosts(id, source_payload)
  where id = p_event_id;
  return null;
end $$;

create or replace function private.remember_departed_host() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.departed_hosts (event_id, user_id)
  select id, old.user_id from public.watch_events where id = old.event_id
  on conflict do nothing;
  perform private.work_on_event('drop_departed_hosts', old.event_id);
  return null;
end $$;

create or replace function private.end_hosting_on_block() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_event_id uuid;
begin
  for v_event_id in
    delete from public.event_hosts h using public.watch_events e
    where e.id = h.event_id and h.user_id <> e.created_by
      and h.user_id in (new.blocker_id, new.blocked_id) and e.created_by in (new.blocker_id, new.blocked_id)
    returning e.id
  loop
    perform private.work_on_event('drop_departed_hosts', v_event_id);
  end loop;
  return null;
end $$;

revoke execute on function
  private.add_to_count, private.add_late_counts, private.work_on_event, private.recount_commenters,
  private.drop_departed_hosts
from anon, authenticated;

-- These change the inboxes of an event's guests, who may be changing them too, or be waiting for this very request. So only
-- a job takes their steps.
create or replace function private.start_work(p_task text, p_subject_id uuid) returns void
language sql set search_path = '' as $$
  insert into private.queued_work (task, subject_id, after)
  select p_task, p_subject_id, after
  from (values ('00000000-0000-0000-0000-000000000000'::uuid)) as start (first),
    lateral (
      select case when p_task in ('tell_guests', 'tidy_event_notices') then first
        else private.take_step(p_task, p_subject_id, first) end
    ) as step (after)
  where after is not null;
$$;
-- Where they meet a member's own request, it is the job that gives way.
alter function private.tidy_event_notices set lock_timeout = '500ms';
alter function private.part_with_account set lock_timeout = '500ms';

-- The job empties this queue in one go, and a key would have everybody wait for it who saves or answers an event meanwhile.
alter table private.stale_preference_profiles drop constraint stale_preference_profiles_pkey;
create or replace function private.mark_preferences_stale() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.stale_preference_profiles values (coalesce(new.user_id, old.user_id));
  return null;
end $$;

-- Like joining, leaving waits for nobody who joins or leaves at this very moment.
create or replace function private.leave_crowd(p_user_id uuid, p_key text, p_actor_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_known_id uuid;
begin
  update private.notification_crowds set has_left = true
  where user_id = p_user_id and notification_key = p_key and actor_id = p_actor_id and not has_left;
  if not found then
    return;
  end if;
  select id into v_known_id from public.user_notifications
  where user_id = p_user_id and metadata ->> 'notification_key' = p_key;
  perform from public.user_notifications where id = v_known_id for no key update skip locked;
  if found then
    perform private.name_crowd(p_user_id, p_key);
  elsif v_known_id is not null then
    insert into private.queued_work (task, subject_id) values ('count_crowd', v_known_id);
  end if;
end $$;

-- Stores a new event, or with `p_event_id` what was changed on one, together with its hosts and its uploaded cover. Runs as
-- its caller, so that the checks of a member's write apply. Without the number of an attempt, as earlier releases of the app
-- call it, publishing twice under one id answers the same event.
create or replace function public.publish_my_event(
  p_event jsonb, p_enqueue_review boolean default false, p_review_reason text default null,
  p_attempt bigint default null, p_event_id uuid default null, p_host_ids uuid[] default null,
  p_scan_frame_paths text[] default '{}'
) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_publish_id text := p_event #>> '{source_payload, client_publish_id}';
  v_sent uuid[];
  v_old public.watch_events;
  v_event public.watch_events;
  v_id uuid;
begin
  if p_attempt is not null then
    v_sent := private.begin_publication(v_publish_id::uuid, p_attempt);
    if v_sent is not null then
      return v_sent[1];
    end if;
  end if;

  if p_event_id is not null then
    select * into v_old from public.watch_events where id = p_event_id for no key update;
    if not found then
      raise exception 'event_not_editable' using errcode = '42501';
    end if;
  elsif p_attempt is not null then
    select * into v_old from public.watch_events
    where created_by = (select auth.uid()) and source_payload ->> 'client_publish_id' = v_publish_id for no key update;
  end if;
  if v_old.status in ('deleted', 'removed') then
    raise exception 'event_closed' using errcode = '22023';
  end if;

  v_event := case when v_old.id is null then jsonb_populate_record(null::public.watch_events, p_event)
    else private.change_event(v_old, p_event) end;
  if v_event.status is distinct from 'draft' and coalesce(v_old.status, 'draft') = 'draft'
    and coalesce(v_event.ends_at, v_event.starts_at + interval '4 hours') < now()
  then
    raise exception 'event_already_over' using errcode = '22023';
  end if;

  if v_old.id is not null then
    update public.watch_events set
      title = v_event.title, description = v_event.description, status = v_event.status,
      visibility = v_event.visibility, audience_tags = v_event.audience_tags, vibe_tags = v_event.vibe_tags,
      starts_at = v_event.starts_at, ends_at = v_event.ends_at, timezone = v_event.timezone,
      watch_place_id = v_event.watch_place_id, venue_name = v_event.venue_name, city_name = v_event.city_name,
      city_key = v_event.city_key, match_id = v_event.match_id, event_category = v_event.event_category,
      is_world_cup_event = v_event.is_world_cup_event, is_general_event = v_event.is_general_event,
      image_url = v_event.image_url, image_is_fallback = v_event.image_is_fallback,
      fallback_image_key = v_event.fallback_image_key, creator_media_asset_id = v_event.creator_media_asset_id,
      source = v_event.source, source_payload = v_event.source_payload,
      listed_capacity = v_event.listed_capacity, rsvp_closes_at = v_event.rsvp_closes_at,
      plus_ones_allowed = v_event.plus_ones_allowed, guest_approval_required = v_event.guest_approval_required,
      hide_guest_list = v_event.hide_guest_list
    where id = v_old.id returning id into v_id;
  else
    begin
      insert into public.watch_events (
        created_by, title, description, status, visibility, audience_tags, vibe_tags, starts_at, ends_at, timezone,
        watch_place_id, venue_name, city_name, city_key, match_id, event_category, is_world_cup_event, is_general_event,
        image_url, image_is_fallback, fallback_image_key, creator_media_asset_id, source, source_payload,
        listed_capacity, rsvp_closes_at, plus_ones_allowed, guest_approval_required, hide_guest_list)
      values (
        (select auth.uid()), v_event.title, v_event.description, coalesce(v_event.status, 'published'),
        coalesce(v_event.visibility, 'public'), coalesce(v_event.audience_tags, '{}'), coalesce(v_event.vibe_tags, '{}'),
        v_event.starts_at, v_event.ends_at, v_event.timezone,
        v_event.watch_place_id, v_event.venue_name, v_event.city_name, v_event.city_key, v_event.match_id,
        v_event.event_category, coalesce(v_event.is_world_cup_event, false), coalesce(v_event.is_general_event, true),
        v_event.image_url, coalesce(v_event.image_is_fallback, false), v_event.fallback_image_key,
        v_event.creator_media_asset_id, v_event.source, jsonb_strip_nulls(coalesce(v_event.source_payload, '{}')),
        v_event.listed_capacity, v_event.rsvp_closes_at, coalesce(v_event.plus_ones_allowed, false),
        coalesce(v_event.guest_approval_required, false), coalesce(v_event.hide_guest_list, false))
      returning id into v_id;
    exception when unique_violation then
      select id into strict v_id from public.watch_events
      where created_by = (select auth.uid()) and source_payload ->> 'client_publish_id' = v_publish_id;
    end;
  end if;

  if p_enqueue_review and private.created_event(v_id) then
    perform public.enqueue_watch_event_review_system(v_id, p_review_reason);
  end if;
  if p_attempt is null then
    return v_id;
  end if;

  if v_event.status is distinct from 'draft' and private.created_event(v_id) then
    insert into public.event_hosts (event_id, user_id, role) values (v_id, (select auth.uid()), 'owner')
    on conflict do nothing;
    perform private.list_event_hosts(v_id, p_host_ids) where p_host_ids is not null;
  end if;
  if p_event ->> 'creator_media_asset_id' is not null then
    perform public.confirm_creator_media_upload(v_event.creator_media_asset_id, 0, p_scan_frame_paths);
  end if;
  perform private.keep_publication(v_publish_id::uuid, array[v_id]);
  return v_id;
end $$;
