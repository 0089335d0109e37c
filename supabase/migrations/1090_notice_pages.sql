-- A notification leads to the page of its event that holds what it tells of: an announcement is read among the comments,
-- and a request is decided in the guest list.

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
