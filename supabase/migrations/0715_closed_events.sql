-- Closed events are events that aren't public. A host can't make such an event public any more after guests have sent
-- an RSVP or shared something there. The app told them that only the event's guests would see what they share.

-- Closed events that were public before, with the time when they were closed. RSVPs and posts from before that time
-- don't keep the event closed, because everybody could see them. If a closed event has no row here, all of its RSVPs
-- and posts keep it closed.
create table private.closed_events (
  event_id uuid primary key references public.watch_events (id) on delete cascade,
  closed_at timestamptz not null default now()
);
alter table private.closed_events enable row level security;

create function private.event_of(p_type text, p_id uuid) returns uuid
language plpgsql stable security definer set search_path = '' as $$
begin
  return case p_type
    when 'event' then p_id
    when 'pulse_post' then (select event_id from public.pulse_posts where id = p_id)
    when 'pulse_clip' then (select event_id from public.pulse_clips where id = p_id)
    when 'live_session' then (select event_id from public.pulse_live_sessions where id = p_id)
    when 'audio_room' then (select event_id from public.pulse_audio_rooms where id = p_id)
    when 'social_room' then (select parent_event_id from public.social_rooms where id = p_id)
    when 'comment' then (
      select private.event_of(content_type, content_id) from public.content_comments where id = p_id)
  end;
end $$;

create function private.is_for_guests(p_type text, p_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.watch_events where id = private.event_of(p_type, p_id) and visibility <> 'public');
end $$;

-- All RSVPs and check-ins at events, and the members' content that others can see there. Activity is left out, because
-- `private.keep_activity_private` hides it.
create view private.event_traces as
with item (event_id, id) as not materialized (
  select id, id from public.watch_events
  union all select event_id, id from public.pulse_posts
  union all select event_id, id from public.pulse_clips
  union all select event_id, id from public.pulse_live_sessions
  union all select parent_event_id, id from public.social_rooms
)
select event_id, user_id, created_at from public.event_rsvps
union all select event_id, user_id, checked_in_at from public.event_checkins
union all
select event_id, user_id, created_at from public.event_room_plans where deleted_at is null and visibility <> 'private'
union all
select event_id, creator_id, created_at from public.pulse_posts where status <> 'removed' and visibility <> 'private'
union all
select event_id, creator_id, created_at from public.pulse_clips where status <> 'removed' and visibility <> 'private'
union all
select event_id, created_by, created_at from public.pulse_live_sessions
where status <> 'removed' and visibility <> 'private'
union all select event_id, host_id, created_at from public.pulse_audio_rooms
union all
select room.event_id, seat.user_id, seat.joined_at
from public.pulse_audio_rooms room join public.pulse_audio_room_participants seat on seat.room_id = room.id
where room.status = 'open'
union all
select item.event_id, comment.user_id, comment.created_at
from item join public.content_comments comment on comment.content_id = item.id where comment.deleted_at is null
union all
select item.event_id, reaction.user_id, reaction.created_at
from item
join public.content_comments comment on comment.content_id = item.id
join public.content_comment_reactions reaction on reaction.comment_id = comment.id
union all
select item.event_id, repost.user_id, repost.created_at
from item join public.content_reposts repost on repost.original_content_id = item.id;

-- The key of an advisory lock. Making an event public takes an exclusive lock, and each write at a closed event takes a
-- shared one. So a guest can't write while the host makes the event public.
create function private.opening_key(p_event_id uuid) returns bigint
language sql immutable as $$
  select hashtextextended('open-event:' || p_event_id, 0);
$$;

create function private.keep_event_closed() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_closed_at timestamptz;
begin
  if new.visibility <> 'public' then
    insert into private.closed_events (event_id) values (new.id) on conflict do nothing;
    return null;
  end if;

  -- While a guest is writing, they hold the lock. Refuse the host in this case instead of waiting, to avoid a deadlock:
  -- the guest may be waiting for the event's row.
  if pg_try_advisory_xact_lock(private.opening_key(new.id)) then
    delete from private.closed_events where event_id = new.id returning closed_at into v_closed_at;
    if not exists (
      select from private.event_traces
      where event_id = new.id and user_id is distinct from new.created_by
        and created_at > coalesce(v_closed_at, '-infinity'))
    then
      return null;
    end if;
  end if;
  raise exception 'event_has_guests' using errcode = '22023';
end $$;

create trigger keep_closed after update on public.watch_events
  for each row when ((old.visibility = 'public') <> (new.visibility = 'public'))
  execute function private.keep_event_closed();

-- Refuses what a member writes for an event's guests if the event has just been made public. The first argument is the
-- item's type, or the name of the column with the type. The second is the name of the column with the item's id.
-- No table stores when a guest changed a row, such as an RSVP from "not going" to "going". So after such a change, the
-- event's row in `closed_events` is deleted. Older RSVPs and posts then keep the event closed too.
create function private.write_for_guests() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_row jsonb := to_jsonb(new);
  v_event_id uuid := private.event_of(coalesce(v_row ->> tg_argv[0], tg_argv[0]), (v_row ->> tg_argv[1])::uuid);
begin
  perform pg_advisory_xact_lock_shared(private.opening_key(v_event_id));
  if not private.is_for_guests('event', v_event_id) then
    raise exception 'event_was_opened' using errcode = '22023';
  end if;
  if tg_op = 'UPDATE' and not private.created_event(v_event_id) then
    delete from private.closed_events where event_id = v_event_id;
  end if;
  return null;
end $$;

-- The `when` condition calls a stable function, which sees the event as it was at the start of the statement, like the
-- row-level security policies. The trigger's function then sees the event as it is now. Triggers run in the order of
-- their names, so this one runs after those that lock the event's row.
do $$
declare
  v_source record;
begin
  for v_source in
    select * from (values
      ('event_rsvps', 'event', 'event_id'),
      ('event_checkins', 'event', 'event_id'),
      ('event_room_plans', 'event', 'event_id'),
      ('pulse_posts', 'event', 'event_id'),
      ('pulse_clips', 'event', 'event_id'),
      ('pulse_live_sessions', 'event', 'event_id'),
      ('pulse_audio_rooms', 'event', 'event_id'),
      ('pulse_audio_room_participants', 'audio_room', 'room_id'),
      ('content_comments', 'content_type', 'content_id'),
      ('content_comment_reactions', 'comment', 'comment_id'),
      ('content_reposts', 'original_content_type', 'original_content_id')
    ) as source (table_name, type, id_column)
  loop
    execute format(
      'create trigger write_for_guests after insert on public.%I for each row
        when (private.is_for_guests(%s, new.%I)) execute function private.write_for_guests(%L, %L)',
      v_source.table_name,
      case when v_source.type like '%content_type' then 'new.' || v_source.type else quote_literal(v_source.type) end,
      v_source.id_column, v_source.type, v_source.id_column);
  end loop;
end $$;

-- The activity feed names members who sent an RSVP, even after they withdraw it. So activity from the time when the
-- event wasn't public is never shown to others.
create function private.keep_activity_private() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.requested_visibility := 'private';
  return new;
end $$;
create trigger step_1_keep_private before insert or update of created_at on public.pulse_activity
  for each row when (private.is_for_guests('event', new.event_id)) execute function private.keep_activity_private();

-- Also calls `write_for_guests` when members change a row of their own that others can see.
do $$
declare
  v_source record;
begin
  for v_source in
    select * from (values
      ('event_rsvps', 'user_id', 'status, visibility, plus_one_count', $c$new.status <> 'not_going'$c$),
      ('event_checkins', 'user_id', 'checked_in_at', 'true'),
      ('event_room_plans', 'user_id', 'title, body, meeting_label, meeting_at, visibility',
        $c$new.visibility <> 'private' and new.deleted_at is null$c$),
      ('pulse_posts', 'creator_id', 'visibility, hidden_by_owner', $c$new.visibility <> 'private' and not new.hidden_by_owner$c$),
      ('pulse_clips', 'creator_id', 'caption, metadata, visibility, hidden_by_owner',
        $c$new.visibility <> 'private' and not new.hidden_by_owner$c$),
      ('pulse_live_sessions', 'created_by', 'event_id, title, caption, visibility', $c$new.visibility <> 'private'$c$)
    ) as source (table_name, author, columns, shows)
  loop
    execute format(
      'create trigger write_for_guests_again after update of %1$s on public.%2$I for each row
        when (new.%3$I = auth.uid() and %4$s and row(%5$s) is distinct from row(%6$s)
          and private.is_for_guests(''event'', new.event_id))
        execute function private.write_for_guests(''event'', ''event_id'')',
      v_source.columns, v_source.table_name, v_source.author, v_source.shows,
      regexp_replace(v_source.columns, '(\w+)', 'old.\1', 'g'), regexp_replace(v_source.columns, '(\w+)', 'new.\1', 'g'));
  end loop;
end $$;

-- A host can move a broadcast out of a closed event. Delete its reposts then, because members wrote them only for the
-- guests of that event.
create function private.delete_reposts_for_guests() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.content_reposts where original_content_type = 'live_session' and original_content_id = new.id;
  return null;
end $$;
create trigger delete_reposts after update of event_id on public.pulse_live_sessions
  for each row when (old.event_id is distinct from new.event_id and private.is_for_guests('event', old.event_id))
  execute function private.delete_reposts_for_guests();
