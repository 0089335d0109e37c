-- Merges two listings of the same event. Staff set `duplicate_of_event_id` of one listing to the id of the other, which
-- remains.

-- Compares the venues' names only if a position is missing, because two listings seldom spell a name alike.
create function private.is_same_place(p_one public.watch_events, p_other public.watch_events) returns boolean
language plpgsql stable set search_path = '' as $$
declare
  v_one public.event_exact_locations;
  v_other public.event_exact_locations;
begin
  select * into v_one from public.event_exact_locations where event_id = p_one.id;
  select * into v_other from public.event_exact_locations where event_id = p_other.id;
  return coalesce(p_one.watch_place_id = p_other.watch_place_id, false) or coalesce(
    extensions.earth_distance(
      extensions.ll_to_earth(coalesce(v_one.lat, p_one.lat), coalesce(v_one.lng, p_one.lng)),
      extensions.ll_to_earth(coalesce(v_other.lat, p_other.lat), coalesce(v_other.lng, p_other.lng))) <= 250,
    lower(coalesce(v_one.venue_name, p_one.venue_name)) = lower(coalesce(v_other.venue_name, p_other.venue_name)),
    true);
end $$;

create function private.find_merger_news(p_merged public.watch_events, p_standing public.watch_events) returns text
language plpgsql stable set search_path = '' as $$
begin
  if not p_standing.takes_place then
    return case when coalesce(p_merged.effective_ends_at >= now(), true) then nullif(p_standing.status, p_merged.status) end;
  end if;
  return case when private.is_event_open(p_standing) then nullif(concat_ws('_',
    case when not p_merged.takes_place or p_merged.starts_at is distinct from p_standing.starts_at then 'time' end,
    case when not private.is_same_place(p_merged, p_standing) then 'place' end), '') end;
end $$;

-- A task that moves members from the merged listing to the one that remains, with their RSVPs, saved events and meetup
-- plans. Members are notified only if the two listings differ in time, place or status.
create function private.join_merged_event(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_standing_id uuid := (
    select standing.id
    from public.watch_events merged join public.watch_events standing on standing.id = merged.duplicate_of_event_id
    -- Don't check the merged listing's `is_public`, because that listing may be hidden by now.
    where merged.id = p_event_id and merged.visibility = 'public' and standing.is_public
      and standing.duplicate_of_event_id is null
      and not merged.guest_approval_required and not standing.guest_approval_required);
  v_members uuid[];
  v_moved uuid[];
  v_merged public.watch_events;
  v_standing public.watch_events;
  v_news private.event_news;
begin
  if v_standing_id is null then
    return null;
  end if;
  v_members := array(
    select user_id from public.event_rsvps where event_id = p_event_id and private.is_let_in(approval_status)
    union select user_id from public.event_saves where event_id = p_event_id
    union select user_id from public.event_room_plans where event_id = p_event_id
    limit 100);

  -- To avoid a deadlock, lock the RSVPs before the events. A member who changes an RSVP locks them in the same order.
  perform from public.event_rsvps where event_id in (p_event_id, v_standing_id) and user_id = any (v_members)
  order by id for update;
  perform from public.watch_events where id in (p_event_id, v_standing_id) order by id for no key update;

  delete from public.event_rsvps r
  where event_id = p_event_id and user_id = any (v_members) and private.is_let_in(approval_status)
    and exists (select from public.event_rsvps where event_id = v_standing_id and user_id = r.user_id);
  -- Move the points for the RSVP too, so that nobody earns them twice.
  update public.fan_score_ledger scored set subject_key = v_standing_id
  where action_type = 'rsvp' and subject_key = p_event_id::text and user_id = any (v_members)
    and not exists (
      select from public.fan_score_ledger
      where user_id = scored.user_id and action_type = 'rsvp' and subject_key = v_standing_id::text);
  with moved as (
    update public.event_rsvps set event_id = v_standing_id
    where event_id = p_event_id and user_id = any (v_members) and private.is_let_in(approval_status)
    returning user_id, status)
  select array_agg(user_id) filter (where status <> 'not_going') into v_moved from moved;
  delete from public.watch_event_participations where watch_event_id = p_event_id and user_id = any (v_members);

  insert into public.event_saves (user_id, event_id, created_at)
  select user_id, v_standing_id, created_at from public.event_saves
  where event_id = p_event_id and user_id = any (v_members)
  on conflict do nothing;
  delete from public.event_saves where event_id = p_event_id and user_id = any (v_members);
  update public.event_room_plans set event_id = v_standing_id where event_id = p_event_id and user_id = any (v_members);

  update public.watch_events set (going_count, maybe_count, taken_places) = (
    select
      count(*) filter (where status = 'going' and private.is_let_in(approval_status)),
      count(*) filter (where status = 'maybe' and private.is_let_in(approval_status)),
      coalesce(sum(private.places_taken_by(r)), 0)
    from public.event_rsvps r where event_id = watch_events.id)
  where id in (p_event_id, v_standing_id);

  select * into v_merged from public.watch_events where id = p_event_id;
  select * into v_standing from public.watch_events where id = v_standing_id;
  v_news.id := gen_random_uuid();
  v_news.kind := private.find_merger_news(v_merged, v_standing);
  v_news.actor_id := v_standing.created_by;
  -- The members know the event by the name of the merged listing.
  v_standing.display_title := coalesce(v_merged.display_title, v_merged.title);
  if v_news.kind is not null then
    perform private.notify_of_event_news(member_id, v_news, v_standing) from unnest(v_moved) as member_id;
  end if;
  return case when cardinality(v_members) = 100 then p_event_id end;
end $$;
revoke execute on function private.is_same_place, private.find_merger_news, private.join_merged_event
from anon, authenticated;

-- Only queues the task. `start_work` would also run its first step, which could wait for members who are changing the
-- same rows.
create function private.follow_merge() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.queued_work (task, subject_id) values ('join_merged_event', new.id);
  return null;
end $$;

create trigger follow_merge after update of duplicate_of_event_id on public.watch_events
  for each row when (
    new.duplicate_of_event_id is not null and new.duplicate_of_event_id is distinct from old.duplicate_of_event_id)
  execute function private.follow_merge();

-- A member whose screen was open before the merger can still save the merged listing, send an RSVP or post a plan. This
-- queues the task again, to move these rows too.
create function private.requeue_merged_event() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.queued_work (task, subject_id)
  select 'join_merged_event', id from public.watch_events where id = new.event_id and duplicate_of_event_id is not null;
  return null;
end $$;

create trigger requeue_merged_event after insert or update of status on public.event_rsvps
  for each row execute function private.requeue_merged_event();
create trigger requeue_merged_event after insert on public.event_saves
  for each row execute function private.requeue_merged_event();
create trigger requeue_merged_event after insert on public.event_room_plans
  for each row execute function private.requeue_merged_event();
