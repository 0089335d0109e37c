-- Removes members from audio rooms and broadcasts that they may no longer join. A media room keeps sending sound and
-- video to everyone in it, even after its event has turned private or its broadcast is only for followers. So a job
-- checks who may stay.

-- The server function `clear-media-rooms` calls this, because only the media server knows who is watching.
create function public.list_live_outsiders(p_session_id uuid, p_viewers uuid[]) returns setof uuid
language sql set search_path = '' as $$
  select viewer_id from unnest(p_viewers) as viewer_id, public.pulse_live_sessions s
  where s.id = p_session_id and viewer_id <> s.created_by and not (
    not private.is_blocked(viewer_id, s.created_by)
    and (s.event_id is null or private.shares_event(s.event_id, s.created_by, viewer_id))
    and (s.visibility = 'public' or (s.visibility = 'followers' and private.is_following(viewer_id, s.created_by))));
$$;
revoke execute on function public.list_live_outsiders from anon, authenticated;

create function private.remove_outsiders() returns void
language sql set search_path = '' as $$
  update public.pulse_audio_rooms set status = 'closed'
  where status = 'open' and not private.can_access_event(event_id, host_id, true);

  with parted as (
    update public.pulse_audio_room_participants s set left_at = now(), hand_raised_at = null
    from public.pulse_audio_rooms r
    where r.id = s.room_id and r.status = 'open' and s.left_at is null
      and not exists (select from public.watch_events where id = r.event_id and is_public)
      and not private.can_access_event(r.event_id, s.user_id, true)
    returning s.user_id, s.room_id)
  select private.remove_from_media_rooms(user_id, array[private.audio_media_room(room_id)]) from parted;

  select private.invoke_function('clear-media-rooms', jsonb_build_object('sessions', jsonb_agg(s.id)))
  from public.pulse_live_sessions s
  where s.status = 'live' and (
    s.visibility <> 'public'
    or (s.event_id is not null and not exists (select from public.watch_events where id = s.event_id and is_public))
    -- Also check after a recent block, because the blocked member can come back with the same token for ten minutes.
    or exists (
      select from public.user_blocks
      where s.created_by in (blocker_id, blocked_id) and created_at > now() - interval '12 minutes'))
  having count(*) > 0;
$$;
revoke execute on function private.remove_outsiders from anon, authenticated;

select cron.schedule('remove-outsiders', '30 seconds', 'select private.remove_outsiders()');
