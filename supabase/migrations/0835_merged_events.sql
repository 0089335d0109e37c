-- One happening is sometimes listed twice. Staff then name, in `duplicate_of_event_id`, the listing that stands for both.

-- A task: what members hold of the merged listing counts for the one that stands, and nobody is told. Whoever answered
-- both keeps the answer that they gave to that one. An event that chooses its guests, or that not everybody sees, gives
-- and takes none, and nobody is turned away by the host of the other listing.
create function private.join_merged_event(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_standing_id uuid := (
    select standing.id
    from public.watch_events merged join public.watch_events standing on standing.id = merged.duplicate_of_event_id
    -- The merged one may be hidden by now.
    where merged.id = p_event_id and merged.visibility = 'public' and standing.is_public
      and standing.duplicate_of_event_id is null
      and not merged.guest_approval_required and not standing.guest_approval_required);
  v_members uuid[];
begin
  if v_standing_id is null then
    return null;
  end if;
  v_members := array(
    select user_id from public.event_rsvps where event_id = p_event_id and private.is_let_in(approval_status)
    union select user_id from public.event_saves where event_id = p_event_id
    union select user_id from public.event_room_plans where event_id = p_event_id
    limit 100);

  -- A member who is changing their answer holds it, and waits for the event: so the answers are locked first.
  perform from public.event_rsvps where event_id in (p_event_id, v_standing_id) and user_id = any (v_members)
  order by id for update;
  perform from public.watch_events where id in (p_event_id, v_standing_id) order by id for no key update;

  delete from public.event_rsvps r
  where event_id = p_event_id and user_id = any (v_members) and private.is_let_in(approval_status)
    and exists (select from public.event_rsvps where event_id = v_standing_id and user_id = r.user_id);
  -- The points for an answer are earned once.
  update public.fan_score_ledger scored set subject_key = v_standing_id
  where action_type = 'rsvp' and subject_key = p_event_id::text and user_id = any (v_members)
    and not exists (
      select from public.fan_score_ledger
      where user_id = scored.user_id and action_type = 'rsvp' and subject_key = v_standing_id::text);
  update public.event_rsvps set event_id = v_standing_id
  where event_id = p_event_id and user_id = any (v_members) and private.is_let_in(approval_status);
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
  return case when cardinality(v_members) = 100 then p_event_id end;
end $$;
revoke execute on function private.join_merged_event from anon, authenticated;

-- Leaves even the first step to the job, because it changes what other members may be changing.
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

-- What members answer, save or plan from a screen that still shows the merged listing follows too.
create function private.follow_late_answer() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.queued_work (task, subject_id)
  select 'join_merged_event', id from public.watch_events where id = new.event_id and duplicate_of_event_id is not null;
  return null;
end $$;

create trigger follow_late_answer after insert or update of status on public.event_rsvps
  for each row execute function private.follow_late_answer();
create trigger follow_late_answer after insert on public.event_saves
  for each row execute function private.follow_late_answer();
create trigger follow_late_answer after insert on public.event_room_plans
  for each row execute function private.follow_late_answer();
