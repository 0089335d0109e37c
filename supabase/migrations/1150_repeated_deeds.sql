-- A view or share that the member's line already tells of changes nothing, and is no error. A line that they may no
-- longer see is refused as before.
create or replace function private.admit_activity() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.enforce_rate_limit('pulse_activity', 600, interval '1 hour');
  if private.is_event_deed(new.activity_type) and new.actor_user_id = auth.uid() and exists (
    select from public.pulse_activity
    where actor_user_id = new.actor_user_id and event_id = new.event_id and activity_type = new.activity_type
  ) then
    return null;
  end if;
  -- Not a constraint: a line filled to the limit would then keep the host from giving the event a longer title.
  if octet_length(new.metadata::text) > 4000 then
    raise exception 'activity_metadata_too_large' using errcode = '22023';
  end if;
  new.requested_visibility := case when new.activity_type = 'view' then 'private' else new.visibility end;
  new.clip_id := new.metadata ->> 'clip_id';
  new.city_key := new.metadata ->> 'city_key';
  return new;
end $$;
