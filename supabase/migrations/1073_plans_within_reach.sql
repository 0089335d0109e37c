-- Writes what the author last chose onto a plan that an earlier attempt stored. Its chat and whoever asked to join stay.
-- Like a new plan, it takes access to the event.
create or replace function private.rewrite_plan(p_plan public.event_room_plans) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  perform private.check_words(words) from unnest(array[p_plan.title, p_plan.body, p_plan.meeting_label]) as words;
  update public.event_room_plans set
    plan_type = p_plan.plan_type, title = p_plan.title, body = p_plan.body, meeting_label = p_plan.meeting_label,
    meeting_at = p_plan.meeting_at, max_group_size = p_plan.max_group_size, visibility = p_plan.visibility,
    -- Has it announced again.
    deleted_at = null
  where id = p_plan.id and user_id = auth.uid() and event_id = p_plan.event_id and deleted_at is null
    and private.can_access_event(event_id);
  if found then
    perform realtime.send('{}', 'changed', 'event-plans:' || p_plan.event_id, true);
  end if;
  return found;
end $$;
