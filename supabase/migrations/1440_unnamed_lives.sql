-- Followers read who is live in their own language. The name that the app stores for an unnamed broadcast is English.
create or replace function private.notify_live_followers(p_session_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_session public.pulse_live_sessions;
  v_followers uuid[];
begin
  select * into v_session from public.pulse_live_sessions s where id = p_session_id and private.is_news_for_followers(s);
  v_followers := array(
    select distinct user_id from public.user_follows
    where followed_user_id = v_session.created_by and user_id > p_after
    order by user_id limit 200);

  perform private.notify_member(
    follower_id, 'go_live_started:' || v_session.id, 'system', null, nullif(v_session.title, 'Live now'),
    'live_session', v_session.id::text,
    private.told('live', 'nearby_live_enabled', jsonb_build_object('actor', private.name_of(v_session.created_by)))
      || jsonb_build_object(
      'live_session_id', v_session.id, 'actor_user_id', v_session.created_by,
      'deep_link', 'oravine://live/' || v_session.id, 'i18n_body_key', null),
    p_is_news => false)
  from unnest(v_followers) as follower_id
  where not exists (select from public.user_mutes where muter_id = follower_id and muted_id = v_session.created_by);
  return v_followers[200];
end $$;
