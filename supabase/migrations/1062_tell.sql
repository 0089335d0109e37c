-- For a trigger that tells members of its row: calls the function of `private` that it names with the row. What fails is
-- only logged, so that it never undoes the act.
create function private.tell() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  execute format('select private.%I($1)', tg_argv[0]) using new;
  return null;
exception when others then
  raise warning '% failed: %', tg_argv[0], sqlerrm;
  return null;
end $$;

-- A like is never taken back, so each is told once.
drop trigger tell_liked on private.profile_likes;
drop function private.tell_of_profile_like();
create function private.tell_of_profile_like(p_like private.profile_likes) returns void
language plpgsql set search_path = '' as $$
declare
  v_liker text := private.name_of(p_like.liker_id);
begin
  perform private.notify_member(
    p_like.liked_id, 'profile_like:' || p_like.liker_id, 'system', v_liker || ' liked your profile.', null,
    'user', p_like.liker_id::text,
    private.told('profileLike', null, jsonb_build_object('actor', v_liker)) || jsonb_build_object(
      'pipeline_type', 'profile_like', 'is_personal', true, 'actor_user_id', p_like.liker_id));
end $$;
create trigger tell_liked after insert on private.profile_likes
  for each row execute function private.tell('tell_of_profile_like');
