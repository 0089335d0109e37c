-- Notifications of new and changed events. Guests are notified of a change immediately, and followers after the change
-- has passed review.

create index user_notifications_entity_idx on public.user_notifications (entity_id, user_id) where entity_id is not null;

-- The start and the place that an event's guests know. While the event is postponed or cancelled, `starts_at` is null, so
-- that the guests are notified when the event takes place after all. If the place also changes in the meantime, the same
-- notification says so.
create table private.told_events (
  event_id uuid primary key references public.watch_events (id) on delete cascade,
  starts_at timestamptz,
  place_hash text,
  -- The last approved name. Null until a change to the approved event needs a review.
  title text
);
alter table private.told_events enable row level security;

create table private.event_news (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.watch_events (id) on delete cascade,
  kind text not null check (kind in ('time', 'place', 'time_place', 'cancelled', 'postponed', 'announcement')),
  awaits_review boolean not null default false,
  -- The event's visibility before it was hidden or deleted, because the app then also makes the event private. At a
  -- private event, guests who still wait for approval don't count, but they must be notified too.
  visibility_before text,
  actor_id uuid references auth.users (id) on delete cascade,
  comment_id uuid unique references public.content_comments (id) on delete cascade,
  created_at timestamptz not null default now()
);
create index event_news_event_idx on private.event_news (event_id, created_at desc);
create index event_news_actor_idx on private.event_news (actor_id);
alter table private.event_news enable row level security;

-- Notifying guests ----------------------------------------------------------------------------

-- Notifies a member of a change, but only once if the member is both a guest and a follower. Each notification of a new
-- time or place replaces the previous one. So it also names earlier changes that the member hasn't read about.
create function private.notify_of_event_news(
  p_user_id uuid, p_news private.event_news, p_event public.watch_events
) returns void
language plpgsql set search_path = '' as $$
declare
  v_unread jsonb := (
    select metadata -> 'changes' from public.user_notifications
    where user_id = p_user_id and metadata ->> 'notification_key' = 'event_update:' || p_event.id and status = 'unread');
  v_changes text[] := array(
    select change from unnest('{time,place}'::text[]) as change
    where change = any (string_to_array(p_news.kind, '_')) or v_unread ? change);
  v_is_blocked boolean := p_news.comment_id is null and private.is_blocked(p_user_id, p_event.created_by);
begin
  if p_user_id = p_news.actor_id or exists (
    select from public.user_notifications
    where user_id = p_user_id and entity_id = p_event.id::text and metadata ->> 'news_id' = p_news.id::text)
  then
    return;
  end if;
  -- A cancelled event may take place after all, because staff have restored it. Call the slow function only for those who
  -- were told of the cancellation, because an event may have 100,000 guests.
  if p_news.kind not in ('cancelled', 'announcement') then
    perform private.withdraw_notifications(array[id]) from public.user_notifications
    where user_id = p_user_id and metadata ->> 'notification_key' = 'event_cancelled:' || p_event.id;
  end if;
  perform private.notify_member(
    p_user_id, concat_ws(':', 'event_update', p_event.id, p_news.comment_id),
    case p_news.kind when 'cancelled' then 'entity_event_cancelled' else 'entity_event_updated' end,
    null, (select left(body, 300) from public.content_comments where id = p_news.comment_id),
    'event', p_event.id::text,
    private.event_facts(p_event) || private.told(
      'event_' || case when p_news.kind in ('time', 'place', 'time_place') then array_to_string(v_changes, '_')
        else p_news.kind end,
      null, private.about_event(p_event))
      || jsonb_build_object('news_id', p_news.id, 'pipeline_type',
        case p_news.kind when 'place' then 'event_venue_update' when 'announcement' then 'event_organizer_update'
          else 'event_schedule_change' end)
      -- A change concerns the guest's plans, also after a block between guest and creator. So then it names no actor,
      -- because notify_member would skip it.
      || case when v_is_blocked then '{}'
        else jsonb_build_object('actor_user_id', coalesce(p_news.actor_id, p_event.created_by)) end
      || case when p_news.comment_id is null then jsonb_build_object('changes', v_changes)
        else jsonb_build_object('comment_id', p_news.comment_id, 'i18n_body_key', null) end,
    -- A blocked creator could move the event again and again, to make the guest's phone ring.
    p_push_every => case
      when v_is_blocked and not private.consume_rate_limit(
        'notify_despite_block:' || p_user_id, 10, interval '1 day', p_event.created_by::text) then null
      else interval '0' end);
end $$;

create function private.notify_guests(p_news_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_news private.event_news;
  v_event public.watch_events;
  v_people uuid[];
begin
  select * into v_news from private.event_news where id = p_news_id;
  select * into v_event from public.watch_events
  where id = v_news.event_id and (is_released or awaits_change_review or v_news.kind = 'cancelled');
  v_event := private.with_approved_title(v_event);
  v_people := private.next_event_people(
    v_event.id, p_after, v_news.kind = 'announcement', v_news.visibility_before);
  perform private.notify_of_event_news(member_id, v_news, v_event) from unnest(v_people) as member_id;
  return v_people[200];
end $$;

-- Notifying followers -------------------------------------------------------------------------

create index entity_follows_walk_idx on public.entity_follows (public_entity_id, follower_user_id);

create function private.next_event_followers(p_event_id uuid, p_after uuid, p_levels text[])
returns table (user_id uuid, entity_id uuid)
language sql stable set search_path = '' as $$
  select distinct on (f.follower_user_id) f.follower_user_id, f.public_entity_id
  from (select distinct public_entity_id from public.event_entities where event_id = p_event_id) credit
  cross join lateral (
    select follower_user_id, public_entity_id from public.entity_follows
    where public_entity_id = credit.public_entity_id
      and follower_user_id > p_after and notification_level = any (p_levels)
    order by follower_user_id limit 200
  ) f
  order by f.follower_user_id, f.public_entity_id
  limit 200;
$$;

create function private.notify_followers_of_news(p_news_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_news private.event_news;
  v_event public.watch_events;
  v_people uuid[];
begin
  select * into v_news from private.event_news where id = p_news_id;
  select * into v_event from public.watch_events where id = v_news.event_id and is_public;
  v_people := array(
    select user_id from private.next_event_followers(v_event.id, p_after,
      case v_news.kind when 'cancelled' then array['all_updates', 'important_only'] else array['all_updates'] end));
  perform private.notify_of_event_news(member_id, v_news, v_event) from unnest(v_people) as member_id
  where not private.is_blocked(member_id, v_event.created_by);
  return v_people[200];
end $$;

-- New events of entities that have followers. Followers get one notification for all events that an entity adds on the
-- same day. Otherwise, an imported season would fill their inboxes.
create table private.new_entity_events (
  entity_id uuid not null references public.public_entities (id) on delete cascade,
  event_id uuid not null references public.watch_events (id) on delete cascade,
  told_on date not null,
  primary key (entity_id, event_id)
);
create index new_entity_events_event_idx on private.new_entity_events (event_id);
alter table private.new_entity_events enable row level security;
insert into private.kept_rows values ('private.new_entity_events', '1 month', 'told_on');

create function private.entity_deep_link(p_entity public.public_entities) returns jsonb
language sql immutable set search_path = '' as $$
  select jsonb_build_object('deep_link', concat_ws('/', 'oravine://entity', p_entity.entity_type, p_entity.id));
$$;

-- Members who follow several entities of an event are notified of it only once.
create function private.notify_followers_of_events(p_entity_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_levels constant text[] := array['all_updates', 'new_events'];
  v_day date := (select max(told_on) from private.new_entity_events where entity_id = p_entity_id);
  v_key text := concat_ws(':', 'entity_new_event', p_entity_id, v_day);
  v_entity public.public_entities;
  v_followers uuid[];
  v_news record;
  v_event public.watch_events;
  v_count integer;
begin
  select * into v_entity from public.public_entities where id = p_entity_id;
  v_followers := array(
    select follower_user_id from public.entity_follows
    where public_entity_id = p_entity_id and follower_user_id > p_after and notification_level = any (v_levels)
    order by follower_user_id limit 200);

  for v_news in
    select follower_id, known.metadata -> 'event_ids' as known_ids, array_agg(e.id order by e.starts_at, e.id) as event_ids
    from unnest(v_followers) as follower_id
    left join public.user_notifications known on known.user_id = follower_id
      and known.metadata ->> 'notification_key' = v_key and not known.metadata ? 'withdrawn'
    join private.new_entity_events added on added.entity_id = p_entity_id and added.told_on = v_day
    join public.watch_events e on e.id = added.event_id and e.is_listed and e.starts_at > now()
    where follower_id is distinct from e.created_by
      and (known.metadata -> 'event_ids' ? e.id::text) is not true
      and not exists (
        select from public.user_mutes where muter_id = follower_id and muted_id = e.created_by and mute_scenes)
      and not exists (
        select from public.event_entities credit
        join public.entity_follows f on f.public_entity_id = credit.public_entity_id
        where credit.event_id = e.id and credit.public_entity_id < p_entity_id and f.follower_user_id = follower_id
          and f.notification_level = any (v_levels))
    group by follower_id, known.metadata -> 'event_ids'
  loop
    v_count := least(jsonb_array_length(coalesce(v_news.known_ids, '[]')) + cardinality(v_news.event_ids), 100);
    if v_news.known_ids is null then
      select * into v_event from public.watch_events where id = v_news.event_ids[1];
      perform private.notify_member(
        v_news.follower_id, v_key, 'entity_new_event', null, null, 'event', v_event.id::text,
        private.event_facts(v_event)
          || private.told(
            'newEvent', null, private.about_event(v_event) || jsonb_build_object('actor', v_entity.name, 'count', v_count))
          || jsonb_build_object(
            'event_ids', v_news.event_ids[:100], 'public_entity_id', v_entity.id,
            'entity_type', v_entity.entity_type, 'entity_name', v_entity.name)
          || case when v_event.created_by is null then '{}' else jsonb_build_object('actor_user_id', v_event.created_by) end
          || case when v_count = 1 then '{}' else private.entity_deep_link(v_entity) end,
        p_is_news => false);
    else
      update public.user_notifications
      set metadata = metadata || private.entity_deep_link(v_entity) || jsonb_build_object(
        'event_ids', jsonb_path_query_array(v_news.known_ids || to_jsonb(v_news.event_ids), '$[0 to 99]'),
        'i18n_params', metadata -> 'i18n_params' || jsonb_build_object('count', v_count))
      where user_id = v_news.follower_id and metadata ->> 'notification_key' = v_key;
    end if;
  end loop;
  return v_followers[200];
end $$;

-- If followers are still being told about earlier events, the new event joins the same notification.
create function private.announce_event(p_event_id uuid, p_entity_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  if not exists (select from public.entity_follows where public_entity_id = p_entity_id) then
    return;
  end if;
  insert into private.new_entity_events (entity_id, event_id, told_on)
  select p_entity_id, p_event_id, coalesce(max(told_on), current_date)
  from private.new_entity_events
  where entity_id = p_entity_id
    and exists (select from private.queued_work where task = 'notify_followers_of_events' and subject_id = p_entity_id)
  on conflict (entity_id, event_id) do update set told_on = excluded.told_on;
  perform private.start_work('notify_followers_of_events', p_entity_id);
end $$;

create function private.announce_credited_event(p_credit public.event_entities) returns void
language plpgsql set search_path = '' as $$
begin
  if exists (select from public.watch_events where id = p_credit.event_id and is_public and starts_at > now()) then
    perform private.announce_event(p_credit.event_id, p_credit.public_entity_id);
  end if;
end $$;

create trigger tell_followers after insert on public.event_entities
  for each row execute function private.notify('announce_credited_event');

-- Outdated notifications ----------------------------------------------------------------------

-- A task that withdraws an event's outdated notifications:
-- - reminders of a start that has changed
-- - announcements that were deleted
-- - RSVPs and requests, for members who no longer manage the guests
-- - all notifications, for members who can no longer open the event
-- If the event is hidden, deleted or removed, people keep only the notice that it was cancelled, without a link.
create function private.tidy_event_notices(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' set lock_timeout = '500ms' as $$
declare
  v_event public.watch_events;
  v_is_away boolean;
  v_people uuid[] := array(
    select distinct user_id from public.user_notifications
    where entity_id = p_event_id::text and user_id > p_after order by user_id limit 200);
begin
  select * into v_event from public.watch_events where id = p_event_id;
  v_is_away := coalesce(v_event.status in ('hidden', 'deleted', 'removed'), true);
  perform private.withdraw_notifications(array(
    select n.id from public.user_notifications n
    where n.entity_id = p_event_id::text and n.user_id = any (v_people) and case
      when n.metadata ->> 'notification_key' like 'match_reminder:%'
        then (n.metadata ->> 'event_starts_at')::timestamptz is distinct from v_event.starts_at
      when n.metadata ? 'comment_id'
        then not exists (select from public.content_comments where id::text = n.metadata ->> 'comment_id')
      when n.metadata ->> 'notification_key' ~ '^event_(requests|rsvps):'
        then not private.hosts_event(p_event_id, 'guests', n.user_id)
      when n.metadata ->> 'told' = 'coHost'
        then not exists (select from public.event_hosts where event_id = p_event_id and user_id = n.user_id)
      else false end));
  if v_event.is_public is not true then
    -- Give the notice of the cancellation a key of its own. Delete an older notice with that key first, since an event
    -- can be cancelled and hidden more than once.
    delete from public.user_notifications n using public.user_notifications latest
    where n.user_id = any (v_people) and n.metadata ->> 'notification_key' = 'event_cancelled:' || p_event_id
      and latest.user_id = n.user_id and latest.entity_id = p_event_id::text
      and latest.metadata ->> 'told' = 'event_cancelled';
    update public.user_notifications n set
      entity_id = null, entity_type = null,
      metadata = metadata - '{event_id,deep_link}'::text[]
        || jsonb_build_object('notification_key', 'event_cancelled:' || p_event_id)
    where entity_id = p_event_id::text and user_id = any (v_people) and metadata ->> 'told' = 'event_cancelled'
      and (v_is_away or not private.can_see_event(p_event_id, n.user_id));
    -- Keep the notices of changes if staff refuse one, because `still_holds` hides them until the event is approved.
    -- After a block, a guest can't open the event while its change is reviewed. They keep the notice of the change, which
    -- is the only one without an actor.
    perform private.withdraw_notifications(array(
      select n.id from public.user_notifications n
      where n.entity_id = p_event_id::text and n.user_id = any (v_people)
        and (v_is_away or not private.can_see_event(p_event_id, n.user_id))
        and not (n.metadata ? 'news_id' and not v_is_away and (
          not (v_event.is_released or v_event.awaits_change_review)
          or v_event.awaits_change_review and not n.metadata ? 'actor_user_id'))));
  end if;
  -- The other notifications may have to disappear from the inbox or come back. Updating their rows makes devices that
  -- show the inbox reload it.
  update public.user_notifications set status = status
  where entity_id = p_event_id::text and user_id = any (v_people) and status <> 'dismissed';
  return v_people[200];
end $$;

create function private.tidy_after_event(p_event public.watch_events) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.start_work('tidy_event_notices', p_event.id);
end $$;
create function private.tidy_after_host(p_host public.event_hosts) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.start_work('tidy_event_notices', p_host.event_id);
end $$;
create function private.tidy_after_announcement(p_comment public.content_comments) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.start_work('tidy_event_notices', p_comment.content_id);
end $$;

create trigger tidy_notices after delete on public.watch_events
  for each row execute function private.notify('tidy_after_event');
create trigger tidy_notices after delete on public.event_hosts
  for each row execute function private.notify('tidy_after_host');

-- Changes to an event -------------------------------------------------------------------------

-- Stays the same when staff list the venue, so that guests aren't told of a change.
create function private.hash_place(p_event public.watch_events) returns text
language sql stable set search_path = '' as $$
  select md5(concat_ws('|', coalesce(exact.venue_name, p_event.venue_name),
    coalesce(exact.venue_address, p_event.venue_address, p_event.watch_place_id::text)))
  from (values (1)) one left join public.event_exact_locations exact on exact.event_id = p_event.id;
$$;

-- Guests and hosts keep the event while a change is reviewed, so they are notified of the change right away. Hiding,
-- deleting or removing an event counts as cancelling it, unless it was merged into another listing. A refusal by staff
-- doesn't count, because staff may still approve the event.
create function private.find_event_news(p_old public.watch_events, p_new public.watch_events) returns text
language plpgsql stable set search_path = '' as $$
declare
  v_is_ahead boolean := p_old.status = 'postponed' or coalesce(p_old.effective_ends_at >= now(), true);
  v_known private.told_events;
begin
  select * into v_known from private.told_events where event_id = p_new.id;
  if p_new.status in ('cancelled', 'hidden', 'deleted', 'removed') then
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

-- Tells members that the creator has named them as co-hosts, each of them once.
create function private.notify_new_hosts(p_event_id uuid) returns void
language sql set search_path = '' as $$
  select private.notify_member(
    host.user_id, 'event_host:' || e.id, 'system', null, null, 'event', e.id::text,
    private.event_facts(e) || jsonb_build_object('actor_user_id', e.created_by, 'is_personal', true) || private.told(
      'coHost', null, private.about_event(e) || jsonb_build_object('actor', private.name_of(e.created_by))),
    p_is_news => false)
  from public.watch_events e join public.event_hosts host on host.event_id = e.id
  where e.id = p_event_id and host.role = 'host' and host.user_id <> e.created_by
    and private.is_event_open(e) and private.is_host_notified(host);
$$;

create function private.follow_new_host(p_host public.event_hosts) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.notify_new_hosts(p_host.event_id);
end $$;
create trigger tell_host after insert on public.event_hosts
  for each row when (new.role = 'host') execute function private.notify('follow_new_host');

create function private.announce_event_change(p_old public.watch_events, p_new public.watch_events) returns void
language plpgsql set search_path = '' as $$
declare
  v_kind text := private.find_event_news(p_old, p_new);
  v_is_off boolean := p_new.status in ('postponed', 'cancelled', 'hidden', 'deleted', 'removed');
  v_news_id uuid;
begin
  if p_new.is_public and p_old.is_public is not true and p_new.starts_at > now() then
    perform private.announce_event(p_new.id, public_entity_id)
    from (select distinct public_entity_id from public.event_entities where event_id = p_new.id) as credit;
  end if;

  if p_new.review_status <> p_old.review_status and p_new.review_status in ('approved', 'rejected')
    and p_new.status not in ('cancelled', 'hidden', 'deleted', 'removed') then
    perform private.notify_member(
      p_new.created_by, 'event_' || p_new.review_status || ':' || p_new.id,
      case p_new.review_status when 'approved' then 'spot_approved' else 'spot_rejected' end,
      case p_new.review_status when 'approved' then 'Event approved' else 'Event not approved' end,
      'Your event "' || p_new.title || '" ' || case p_new.review_status when 'approved' then 'is now live on Oravine'
        else 'was not approved.' end,
      'event', p_new.id::text,
      private.event_facts(p_new) || '{"is_personal": true}' || private.told(
        case p_new.review_status when 'approved' then 'eventApproved' else 'eventRefused' end, null,
        private.about_event(p_new), false));
    perform private.notify_new_hosts(p_new.id);
  end if;

  if p_new.is_released or p_new.awaits_change_review or v_kind = 'cancelled' then
    insert into private.told_events (event_id, starts_at, place_hash)
    values (p_new.id, case when not v_is_off then p_new.starts_at end, private.hash_place(p_new))
    on conflict (event_id) do update set starts_at = excluded.starts_at,
      place_hash = case when v_is_off then told_events.place_hash else excluded.place_hash end;
  end if;
  if v_kind is not null then
    -- Nobody is told of their own changes. If staff remove or restore an event, there is no actor here, so that the
    -- creator hears of it too.
    insert into private.event_news (event_id, kind, actor_id, awaits_review, visibility_before)
    values (p_new.id, v_kind, case
        when p_new.status <> 'removed' and p_old.status is distinct from 'removed' then p_new.created_by end,
      p_new.awaits_change_review,
      case when p_new.status in ('hidden', 'deleted') and not p_old.awaits_change_review then p_old.visibility end)
    returning id into v_news_id;
    perform private.start_work('notify_guests', v_news_id);
  end if;
  -- Don't tell followers if the event lost its creator, because deleting an account cancels all of the creator's
  -- events.
  if p_new.is_public and (p_new.created_by is not null or p_old.created_by is null) then
    for v_news_id in
      update private.event_news set awaits_review = false
      where event_id = p_new.id and (
        awaits_review
        -- Only guests were told that the event was hidden or removed, so only they are told if it returns.
        or (id = v_news_id and p_old.is_public))
      returning id
    loop
      perform private.start_work('notify_followers_of_news', v_news_id);
    end loop;
  end if;
  if p_old.id is not null
    and (p_new.starts_at, p_new.status, p_new.visibility, p_new.is_released, p_new.awaits_change_review)
      is distinct from (p_old.starts_at, p_old.status, p_old.visibility, p_old.is_released, p_old.awaits_change_review)
  then
    perform private.start_work('tidy_event_notices', p_new.id);
  end if;
end $$;

create trigger follow_news after insert or update of
  starts_at, status, review_status, visibility, deleted_at, watch_place_id, venue_name, venue_address
on public.watch_events for each row execute function private.notify('announce_event_change', 'old', 'new');

create function private.keep_told_title() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.told_events set title = coalesce(old.display_title, old.title) where event_id = old.id;
  return null;
end $$;
create trigger keep_told_title after update on public.watch_events
  for each row when (old.review_status = 'approved' and new.review_status <> 'approved')
  execute function private.keep_told_title();

create function private.note_event_change(p_event public.watch_events) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.notify_member(
    p_event.created_by, 'event_saved:' || p_event.id, 'entity_event_updated', null, null, 'event', p_event.id::text,
    private.event_facts(p_event) || '{"is_personal": true, "pipeline_type": "event_organizer_update"}' || private.told(
      case p_event.review_status when 'approved' then 'eventChanged' else 'eventSubmitted' end, null,
      private.about_event(p_event)),
    p_push_every => null);
end $$;

create trigger note_change after update on public.watch_events
  for each row when (
    new.created_by = auth.uid() and new.status <> 'draft' and private.is_client_write()
    and (new.title, new.description, new.starts_at, new.ends_at, new.venue_name, new.image_url, new.source_payload)
      is distinct from
      (old.title, old.description, old.starts_at, old.ends_at, old.venue_name, old.image_url, old.source_payload))
  execute function private.notify('note_event_change');

-- Announcements -------------------------------------------------------------------------------

create function private.notify_of_announcement(p_comment public.content_comments) returns void
language plpgsql set search_path = '' as $$
declare
  v_news_id uuid;
begin
  insert into private.event_news (event_id, kind, actor_id, comment_id)
  values (p_comment.content_id, 'announcement', p_comment.user_id, p_comment.id) returning id into v_news_id;
  perform private.start_work('notify_guests', v_news_id);
end $$;

create trigger tell_guests after insert on public.content_comments
  for each row when (new.is_host_announcement) execute function private.notify('notify_of_announcement');
create trigger tidy_notices after delete on public.content_comments
  for each row when (old.is_host_announcement) execute function private.notify('tidy_after_announcement');

-- Clients may not call these functions, because they read or write other members' data.
revoke execute on function
  private.find_event_news, private.notify_of_event_news, private.notify_guests, private.next_event_followers,
  private.notify_followers_of_news, private.entity_deep_link, private.notify_followers_of_events,
  private.announce_event, private.tidy_event_notices, private.notify_new_hosts, private.announce_credited_event,
  private.tidy_after_event, private.tidy_after_host, private.tidy_after_announcement, private.follow_new_host,
  private.announce_event_change, private.note_event_change, private.notify_of_announcement
from anon, authenticated;
