-- A notification names people, events and groups as they are called when it is read or pushed. A rename then changes no
-- row of anybody's inbox.

create function private.renamed(p_text text, p_old text, p_new text) returns text
language sql immutable set search_path = '' as $$
  select case when p_old <> '' and starts_with(p_text, p_old) then p_new || substr(p_text, char_length(p_old) + 1)
    else p_text end;
$$;

create function private.word_notice(p_notice public.user_notifications) returns public.user_notifications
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
    -- A name that waits for review is told to nobody.
    select * into v_event from public.watch_events where id = (v_data ->> 'event_id')::uuid and is_released;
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

-- The caller's inbox, the newest first. Years of reminders that are over may lie in it, so it looks back only so far.
create function private.list_my_notices(p_limit integer) returns setof public.user_notifications
language sql stable set search_path = '' as $$
  select (notice).*
  from (
    select notice from public.user_notifications notice
    where user_id = (select auth.uid()) and status <> 'dismissed'
    order by created_at desc limit 500
  ) recent
  where private.still_holds(notice)
  limit least(p_limit, 100);
$$;

create or replace function public.get_my_notifications(p_limit integer default 100) returns setof public.user_notifications
language sql stable set search_path = '' as $$
  select worded.* from private.list_my_notices(p_limit) notice cross join lateral private.word_notice(notice) worded
  order by worded.created_at desc;
$$;

-- What the bell counts.
create or replace function public.get_unread_notification_count() returns integer
language sql stable set search_path = '' as $$
  select count(*)::integer
  from private.list_my_notices(100)
  where read_at is null
    and case metadata -> 'is_personal'
      when 'true' then true
      when 'false' then false
      else not private.is_ambient_notification(type, metadata)
    end;
$$;

-- Takes a few hundred of the pushes that are due, each for one device. What was read, dismissed or switched off meanwhile is left out.
create or replace function public.claim_pushes()
returns table (
  notification_id uuid, token text, language text, title text, body text, told text, params jsonb, deep_link text
)
language plpgsql security definer set search_path = '' as $$
declare
  v_claimed uuid[];
begin
  -- A crowd may have few devices, and others wait behind it.
  for turn in 1..20 loop
    with claimed as (
      update private.pushes p set due_at = null, sent_at = now()
      where p.notification_id = any (array(
        select due.notification_id from private.pushes due
        where due.due_at <= now() order by due.rank, due.due_at limit 200 for update skip locked))
      returning p.notification_id
    )
    select array_agg(claimed.notification_id) into v_claimed from claimed;
    exit when v_claimed is null;

    return query
    select n.id, device.expo_push_token, coalesce(member.preferred_language, 'en'), n.title, n.body,
      n.metadata ->> 'told', n.metadata -> 'i18n_params',
      coalesce(n.metadata ->> 'deep_link', case
        when n.entity_type = 'event' then 'oravine://event/' || n.entity_id
        when n.metadata ->> 'notification_key' like 'dm_message:%' then 'oravine://messages/' || n.entity_id
      end)
    from public.user_notifications stored
    cross join lateral private.word_notice(stored) n
    join public.profiles member on member.id = n.user_id
    join public.notification_devices device on device.user_id = n.user_id and device.is_active
    left join public.user_notification_preferences wish on wish.user_id = n.user_id
    where stored.id = any (v_claimed) and stored.status = 'unread' and private.still_holds(stored) and coalesce(wish.push_enabled, true)
      and coalesce((to_jsonb(wish) ->> (n.metadata ->> 'push_switch'))::boolean, true)
      and not (n.metadata ->> 'campaign' is not distinct from 'curated_roundup'
        and private.is_quiet_hour(n.user_id, wish.settings));
    exit when found;
  end loop;
end $$;

-- What a push says ----------------------------------------------------------------------------

-- A conversation has at most 50 members, so this is bounded.
create or replace function private.deliver_message() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.refresh_last_message(new.conversation_id);
  perform private.raise_conversation(new.conversation_id);

  perform private.notify_member(
    p.user_id, 'dm_message:' || new.conversation_id, 'system',
    coalesce((
      select coalesce(nullif(btrim(display_name), ''), username) from public.profiles where id = new.sender_id),
      'Someone') || ' sent you a message',
    null, 'conversation', new.conversation_id::text,
    jsonb_build_object('conversation_id', new.conversation_id, 'actor_user_id', new.sender_id)
      -- A group's is told with its name.
      || case c.kind
        when 'direct' then private.told(
          'message', 'messages_enabled', jsonb_build_object('actor', private.name_of(new.sender_id)), false)
        else private.told('groupMessage', 'messages_enabled', jsonb_build_object(
          'actor', private.name_of(new.sender_id), 'target', c.group_name)) || '{"i18n_body_key": null}'
        end)
  from public.dm_conversation_participants p join public.dm_conversations c on c.id = p.conversation_id
  where p.conversation_id = new.conversation_id and p.user_id <> new.sender_id
    and coalesce(p.last_read_at, '-infinity') < new.created_at
    and not exists (
      select from private.muted_groups m where m.conversation_id = p.conversation_id and m.user_id = p.user_id);
  return null;
end $$;

-- The app joins those of one minute into one card, so only the first is pushed. Its name is the app's text for the id.
create or replace function private.tell_of_badge() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_badge text := coalesce((
    select name from (values
      ('pulse-getting-started', 'Getting Started'), ('pulse-early-explorer', 'Early Explorer'),
      ('pulse-scene-builder', 'Scene Builder'), ('pulse-legend', 'Pulse Legend'),
      ('scene-first-timer', 'First Timer'), ('scene-goer', 'Scene Goer'), ('scene-regular', 'Scene Regular'),
      ('scene-veteran', 'Scene Veteran'), ('host-first', 'First Host'), ('host-event', 'Event Host'),
      ('host-curator', 'Community Curator'), ('checkin-spotter', 'Scene Spotter'),
      ('checkin-regular', 'Check-in Regular'), ('checkin-on-the-ground', 'On the Ground')
    ) as badge (id, name) where id = new.badge_id), new.badge_id);
begin
  perform private.notify_member(
    new.user_id, 'badge_earned:' || new.badge_id, 'system', 'New badges', 'You earned ' || v_badge || '.',
    'system', new.badge_id,
    private.told('badge', null, jsonb_build_object('badge', v_badge, 'badge_id', new.badge_id), false)
      || '{"pipeline_type": "badge_earned", "is_personal": true, "deep_link": "oravine://badges"}',
    p_is_news => false,
    p_push_every => case when not exists (
      select from public.user_notifications
      where user_id = new.user_id and metadata ->> 'pipeline_type' = 'badge_earned' and created_at > now() - interval '1 minute'
    ) then interval '0' end);
  return null;
exception when others then
  raise warning 'Telling members failed: %', sqlerrm;
  return null;
end $$;
