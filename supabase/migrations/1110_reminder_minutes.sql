-- A reminder of an event that starts within the hour counts the minutes: "about 1 hour" would make people late.

create or replace function private.remind_of_event(p_user_id uuid, p_event public.watch_events) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_key text := concat_ws(':', 'match_reminder', p_event.id, extract(epoch from p_event.starts_at)::bigint);
  v_minutes integer := greatest(1, round(extract(epoch from p_event.starts_at - now()) / 60));
  v_in_hours boolean := v_minutes >= 60;
  v_count integer := case when v_in_hours then round(v_minutes / 60.0) else v_minutes end;
begin
  if exists (
    select from public.user_notifications where user_id = p_user_id and metadata ->> 'notification_key' = v_key
      and not metadata ? 'withdrawn')
  then
    return false;
  end if;
  return private.notify_member(
    p_user_id, v_key, 'match_reminder', 'Event reminder',
    format(
      '%s starts in about %s %s%s', p_event.title, v_count, case when v_in_hours then 'hour' else 'minute' end,
      case when v_count > 1 then 's' else '' end),
    'event', p_event.id::text,
    private.event_facts(p_event) || '{"pipeline_type": "event_starting_soon", "is_personal": true}'
      || private.told(
        case when v_in_hours then 'reminder' else 'reminderMinutes' end, 'event_reminders_enabled',
        private.about_event(p_event) || jsonb_build_object('count', v_count), false),
    p_is_news => false) is not null;
end $$;
