-- Guests hear what becomes of their event, even if their inbox was busy or staff had refused a change. Those who can't open
-- it any more don't read its new name.

-- Notifications that waited in vain for a lock, because another request was changing the member's inbox. A task sends them.
create table private.late_notices (
  id bigint generated always as identity primary key,
  -- No foreign key, which would wait for a lock again.
  user_id uuid not null,
  key text not null,
  type text not null,
  title text,
  body text,
  entity_type text,
  entity_id text,
  metadata jsonb not null,
  is_news boolean not null,
  push_every interval,
  created_at timestamptz not null default now()
);
create index late_notices_key_idx on private.late_notices (user_id, key);
alter table private.late_notices enable row level security;

create or replace function private.notify_member(
  p_user_id uuid, p_key text, p_type text, p_title text, p_body text,
  p_entity_type text default null, p_entity_id text default null, p_metadata jsonb default '{}',
  p_is_news boolean default true, p_push_every interval default '0'
) returns uuid
language plpgsql set search_path = '' set lock_timeout = '500ms' as $$
declare
  v_id uuid;
  v_is_new boolean;
begin
  if private.is_blocked(p_user_id, coalesce(p_metadata ->> 'actor_user_id', p_metadata ->> 'inviter_user_id')::uuid) then
    return null;
  end if;

  insert into public.user_notifications as known (user_id, type, title, body, entity_type, entity_id, metadata)
  select id, p_type, p_title, p_body, p_entity_type, p_entity_id,
    p_metadata || jsonb_build_object('notification_key', p_key)
  from public.profiles
  where id = p_user_id
  on conflict (user_id, (metadata ->> 'notification_key')) do update set
    type = excluded.type, title = excluded.title, body = excluded.body, entity_type = excluded.entity_type,
    entity_id = excluded.entity_id, metadata = excluded.metadata,
    status = case when p_is_news or known.read_at is null then 'unread' else 'read' end,
    read_at = case when not p_is_news then known.read_at end,
    created_at = case when p_is_news then now() else known.created_at end
  where p_is_news or known.metadata ? 'withdrawn'
  returning id, xmax = 0 into v_id, v_is_new;

  if (v_is_new or p_is_news) and p_push_every is not null and v_id is not null then
    insert into private.pushes as known (notification_id, rank, due_at) values (v_id, private.rank_push(p_key), now())
    on conflict (notification_id) do update set due_at = greatest(now(), known.sent_at + p_push_every);
  end if;
  return v_id;
exception
  when lock_not_available then
    -- The member reads a message in its chat anyway.
    if p_key not like 'dm\_message:%' then
      insert into private.late_notices (
        user_id, key, type, title, body, entity_type, entity_id, metadata, is_news, push_every)
      values (
        p_user_id, p_key, p_type, p_title, p_body, p_entity_type, p_entity_id, p_metadata, p_is_news, p_push_every);
      insert into private.queued_work (task, subject_id, next_turn_at)
      values ('tell_late', p_user_id, clock_timestamp() + interval '2 seconds');
    end if;
    return null;
  when others then
    -- What it tells of holds all the same, and so does what others are told.
    raise warning 'Telling % of % failed: %', p_user_id, p_key, sqlerrm;
    return null;
end $$;

-- A task. Skips a notification if a newer one has taken its place.
create function private.tell_late(p_user_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_late private.late_notices;
begin
  for v_late in
    with late as (delete from private.late_notices where user_id = p_user_id returning *)
    select * from late order by id
  loop
    perform private.notify_member(
      v_late.user_id, v_late.key, v_late.type, v_late.title, v_late.body, v_late.entity_type, v_late.entity_id,
      v_late.metadata, v_late.is_news, v_late.push_every)
    where not exists (
      select from public.user_notifications
      where user_id = p_user_id and metadata ->> 'notification_key' = v_late.key and created_at > v_late.created_at);
  end loop;
  return null;
end $$;
revoke execute on function private.tell_late from anon, authenticated;

-- Also takes back a notification that is still to be sent.
create or replace function private.withdraw_notification(p_user_id uuid, p_key text) returns void
language sql set search_path = '' as $$
  delete from private.late_notices where user_id = p_user_id and key = p_key;
  select private.withdraw_notifications(array(
    select id from public.user_notifications where user_id = p_user_id and metadata ->> 'notification_key' = p_key));
$$;

create or replace function private.word_notice(p_notice public.user_notifications) returns public.user_notifications
language plpgsql stable security definer set search_path = '' as $$
declare
  v_data jsonb := p_notice.metadata;
  v_params jsonb := coalesce(v_data -> 'i18n_params', '{}');
  v_actor_id uuid := coalesce(v_data ->> 'actor_user_id', v_data ->> 'inviter_user_id');
  v_actor text := v_params ->> 'actor';
  v_target text := v_params ->> 'target';
  v_entity public.public_entities;
  v_events uuid[];
  v_event public.watch_events;
  v_page text;
begin
  if v_data ->> 'notification_key' like 'entity_new_event:%' then
    -- Those that were called off, hidden or are over no longer count.
    v_events := array(
      select e.id from jsonb_array_elements_text(v_data -> 'event_ids') with ordinality as added (id, place)
      join public.watch_events e on e.id = added.id::uuid
      where e.is_listed and e.effective_ends_at >= now() order by added.place);
    select * into v_entity from public.public_entities where id = (v_data ->> 'public_entity_id')::uuid;
    select * into v_event from public.watch_events where id = v_events[1];
    if v_event.id is null or v_entity.id is null then
      return p_notice;
    end if;
    p_notice.entity_id := v_event.id;
    p_notice.metadata := v_data || private.event_facts(v_event)
      || case when cardinality(v_events) > 1 then private.leads_to_entity(v_entity) else '{}' end
      || jsonb_build_object('entity_name', v_entity.name, 'i18n_params', v_params || private.about_event(v_event)
        || jsonb_build_object('actor', v_entity.name, 'count', cardinality(v_events)));
    return p_notice;
  end if;

  if v_actor is not null and v_actor_id is not null then
    v_params := v_params || jsonb_build_object('actor', private.name_of(v_actor_id));
  end if;
  if v_target is not null and v_data ? 'event_id' then
    -- Nobody is told a name that waits for review, nor the new name of an event that they can't open any more.
    select * into v_event from public.watch_events
    where id = (v_data ->> 'event_id')::uuid and is_released and private.can_see_event(id, p_notice.user_id);
    if found then
      v_params := v_params || private.about_event(v_event);
      v_data := v_data || jsonb_build_object('event_title', v_params -> 'target');
    end if;
  elsif v_target is not null and v_data ? 'conversation_id' then
    v_params := v_params || jsonb_build_object('target', coalesce(
      (select group_name from public.dm_conversations where id = (v_data ->> 'conversation_id')::uuid), v_target));
  end if;
  v_page := case
    when v_data ->> 'notification_key' like 'event_requests:%' then 'guests'
    when v_data ->> 'notification_key' like 'event_update:%' and v_data ? 'comment_id' then 'comments'
  end;
  if v_page is not null then
    v_data := v_data || jsonb_build_object('deep_link', concat_ws('/', 'oravine://event', v_data ->> 'event_id', v_page));
  end if;
  -- Some also bring words of their own, which begin with a name.
  p_notice.title := private.renamed(p_notice.title, v_actor, v_params ->> 'actor');
  p_notice.body := private.renamed(p_notice.body, v_target, v_params ->> 'target');
  p_notice.metadata := v_data || case when v_data ? 'i18n_params' then jsonb_build_object('i18n_params', v_params) else '{}' end;
  return p_notice;
end $$;

-- Calling off ---------------------------------------------------------------------------------

-- The name by which guests know an event whose new name waits for review.
alter table private.told_events add column title text;

create function private.keep_told_title() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.told_events set title = coalesce(old.display_title, old.title) where event_id = old.id;
  return null;
end $$;
create trigger keep_told_title after update on public.watch_events
  for each row when (old.is_released and new.awaits_change_review) execute function private.keep_told_title();

-- Staff may still approve an event that they refused. So its guests hear that it is off only when its host removes it.
create or replace function private.find_event_news(p_old public.watch_events, p_new public.watch_events) returns text
language plpgsql stable set search_path = '' as $$
declare
  v_is_ahead boolean := p_old.status = 'postponed' or coalesce(p_old.effective_ends_at >= now(), true);
  v_known private.told_events;
begin
  select * into v_known from private.told_events where event_id = p_new.id;
  if p_new.status in ('cancelled', 'hidden', 'deleted') then
    return case when (p_old.is_released or p_old.awaits_change_review or v_known.event_id is not null)
      and p_old.status not in ('cancelled', 'hidden', 'deleted', 'removed') and v_is_ahead
      and p_new.duplicate_of_event_id is null then 'cancelled' end;
  elsif not (p_new.is_released or p_new.awaits_change_review) then
    return null;
  elsif p_new.status = 'postponed' then
    return case when p_old.status <> 'postponed' or p_old.starts_at <> p_new.starts_at then 'postponed' end;
  end if;
  return case when v_known.event_id is not null and private.is_event_open(p_new) then nullif(concat_ws('_',
    case when v_known.starts_at is distinct from p_new.starts_at then 'time' end,
    case when v_known.place_hash <> private.hash_place(p_new) then 'place' end), '') end;
end $$;

create or replace function private.tell_guests(p_news_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_news private.event_news;
  v_event public.watch_events;
  v_people uuid[];
begin
  select * into v_news from private.event_news where id = p_news_id;
  select * into v_event from public.watch_events
  where id = v_news.event_id and (is_released or awaits_change_review or v_news.kind = 'cancelled');
  if v_event.review_status <> 'approved' and v_news.kind = 'cancelled' then
    v_event.display_title := (select title from private.told_events where event_id = v_event.id);
  end if;
  v_people := private.next_event_people(
    v_event.id, p_after, v_news.kind = 'announcement', v_news.visibility_before);
  perform private.tell_event_news(member_id, v_news, v_event) from unnest(v_people) as member_id;
  return v_people[200];
end $$;
