-- Tidies also after an event that was called off and put away a second time.
create or replace function private.tidy_event_notices(p_event_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' set lock_timeout = '500ms' as $$
declare
  v_event public.watch_events;
  v_is_away boolean;
  v_people uuid[] := array(
    select distinct user_id from public.user_notifications
    where entity_id = p_event_id::text and user_id > p_after order by user_id limit 200);
begin
  select * into v_event from public.watch_events where id = p_event_id;
  v_is_away := coalesce(v_event.status in ('hidden', 'deleted'), true);
  perform private.withdraw_notifications(array(
    select n.id from public.user_notifications n
    where n.entity_id = p_event_id::text and n.user_id = any (v_people) and case
      when n.metadata ->> 'notification_key' like 'match_reminder:%'
        then (n.metadata ->> 'event_starts_at')::timestamptz is distinct from v_event.starts_at
      when n.metadata ? 'comment_id'
        then not exists (select from public.content_comments where id::text = n.metadata ->> 'comment_id')
      when n.metadata ->> 'notification_key' ~ '^event_(requests|rsvps):'
        then not private.hosts_event(p_event_id, 'guests', n.user_id)
      else false end));
  if v_event.is_public is not true then
    -- It may have been called off and put away before. Only the latest of these stays.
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
    perform private.withdraw_notifications(array(
      select n.id from public.user_notifications n
      where n.entity_id = p_event_id::text and n.user_id = any (v_people)
        and (v_is_away or not private.can_see_event(p_event_id, n.user_id))));
  end if;
  -- The others may hold no longer, or again. Devices that show the list hear of a row that was written, and read anew.
  update public.user_notifications set status = status
  where entity_id = p_event_id::text and user_id = any (v_people) and status <> 'dismissed';
  return v_people[200];
end $$;
