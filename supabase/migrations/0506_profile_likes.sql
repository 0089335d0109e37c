-- Likes of profiles.

-- Clients can't read this table. The procedures below show a like only to the member who gave it and to the member who
-- got it.
create table private.profile_likes (
  liker_id uuid not null references auth.users (id) on delete cascade,
  liked_id uuid not null references auth.users (id) on delete cascade,
  created_at timestamptz not null default now(),
  primary key (liker_id, liked_id),
  check (liker_id <> liked_id)
);
create index profile_likes_liked_idx on private.profile_likes (liked_id);

create function public.like_profile(p_target_user_id uuid) returns table (liked boolean, already boolean)
language plpgsql security definer set search_path = '' as $$
begin
  perform private.enforce_rate_limit('like_profile', 60, interval '1 hour');
  if auth.uid() = p_target_user_id or private.is_blocked(auth.uid(), p_target_user_id) or not exists (
    select from public.profiles where id = p_target_user_id and privacy_visibility = 'public'
  ) then
    raise exception 'profile_not_likeable' using errcode = '42501';
  end if;
  insert into private.profile_likes (liker_id, liked_id) values (auth.uid(), p_target_user_id) on conflict do nothing;
  return query select true, not found;
end $$;

create function public.get_profile_like_state(p_target_user_id uuid)
returns table (liked_by_viewer boolean, liked_viewer boolean)
language sql stable security definer set search_path = '' as $$
  select
    exists (select from private.profile_likes where liker_id = auth.uid() and liked_id = p_target_user_id),
    exists (select from private.profile_likes where liker_id = p_target_user_id and liked_id = auth.uid())
      and not private.is_blocked(auth.uid(), p_target_user_id);
$$;
