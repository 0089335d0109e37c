-- Likes and reposts. Comments use some of these functions too.

-- Items ---------------------------------------------------------------------------------------

-- Runs with the caller's rights, so that the row-level security policies of each table decide.
create function private.can_see_content(p_type text, p_id uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  case p_type
    when 'event' then return private.can_access_event(p_id);
    when 'pulse_post' then return exists (select from public.pulse_posts where id = p_id);
    when 'pulse_clip' then return exists (select from public.pulse_clips where id = p_id);
    when 'live_session' then return exists (select from public.pulse_live_sessions where id = p_id);
    when 'social_room' then return public.resolve_social_room_access(p_id) = 'allowed';
    else return false;
  end case;
end $$;

-- Updates the number of an item's likes, reposts or comments. An update of a row counts like a new row. Trigger
-- arguments:
-- - the column of the item that has this number
-- - the columns of the like, repost or comment that have the item's type and id
create function private.count_content_rows() returns trigger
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
      v_table, (v_row ->> tg_argv[2])::uuid, tg_argv[0], case tg_op when 'DELETE' then -1 else 1 end);
  end if;
  return null;
end $$;

-- Likes and reposts ---------------------------------------------------------------------------

create table public.content_likes (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  content_type text not null check (content_type in ('event', 'pulse_clip', 'pulse_post', 'live_session')),
  content_id uuid not null,
  created_at timestamptz not null default now(),
  unique (user_id, content_type, content_id)
);

create table public.content_reposts (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  original_content_type text not null
    check (original_content_type in ('event', 'pulse_clip', 'pulse_post', 'live_session')),
  original_content_id uuid not null,
  commentary text check (char_length(commentary) <= 500),
  created_at timestamptz not null default now(),
  unique (user_id, original_content_type, original_content_id)
);
create index content_reposts_content_idx on public.content_reposts (original_content_id, created_at desc);

create function private.announce_repost() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.original_content_type = 'event' then
    perform private.record_event_activity(new.user_id, new.original_content_id, 'repost');
  elsif old.original_content_type = 'event' then
    perform private.withdraw_event_activity(old.user_id, old.original_content_id, 'repost');
  end if;
  return null;
end $$;

create trigger announce after insert or delete on public.content_reposts
  for each row execute function private.announce_repost();
-- This trigger locks the liked item's row. A task later counts the likes that arrive during the lock. To keep the lock
-- short, this trigger has a name that sorts last, because Postgres runs triggers in the order of their names.
create trigger update_like_count after insert or delete on public.content_likes
  for each row execute function private.count_content_rows('like_count', 'content_type', 'content_id');
create trigger count_reposts after insert or delete on public.content_reposts
  for each row
  execute function private.count_content_rows('repost_count', 'original_content_type', 'original_content_id');
-- The limit is low, because reposts appear in the activity feed.
create trigger limit_rate before insert on public.content_reposts
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('repost', 60);
create trigger admit_texts before insert on public.content_reposts
  for each row execute function private.admit_texts('commentary');

alter table public.content_likes enable row level security;
alter table public.content_reposts enable row level security;

revoke all on public.content_likes, public.content_reposts from anon, authenticated;
grant select, insert (user_id, content_type, content_id), delete on public.content_likes to authenticated;
grant select on public.content_reposts to anon, authenticated;
grant insert (user_id, original_content_type, original_content_id, commentary), delete
  on public.content_reposts to authenticated;

-- Other members see only the number of likes.
create policy "Members read their own likes" on public.content_likes for select to authenticated
  using (user_id = (select auth.uid()));
create policy "Members like what they can see" on public.content_likes for insert to authenticated
  with check (user_id = (select auth.uid()) and private.can_see_content(content_type, content_id));
create policy "Members remove their own likes" on public.content_likes for delete to authenticated
  using (user_id = (select auth.uid()));

create policy "Reposts are visible if their author and their item are" on public.content_reposts
  for select to anon, authenticated
  using (
    user_id = (select auth.uid())
    or (private.can_view_profile(user_id) and private.can_see_content(original_content_type, original_content_id))
  );
create policy "Members repost what they can see" on public.content_reposts for insert to authenticated
  with check (user_id = (select auth.uid()) and private.can_see_content(original_content_type, original_content_id));
create policy "Members remove their own reposts" on public.content_reposts for delete to authenticated
  using (user_id = (select auth.uid()));
