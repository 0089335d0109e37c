-- What the bell counts. Badges earned in the same minute are one card in the inbox, and so one here.
create or replace function public.get_unread_notification_count() returns integer
language sql stable set search_path = '' as $$
  select count(distinct case when metadata ->> 'notification_key' like 'badge_earned:%'
    then date_trunc('minute', created_at)::text else id::text end)::integer
  from private.list_my_notices(100)
  where read_at is null
    and case metadata -> 'is_personal'
      when 'true' then true
      when 'false' then false
      else not private.is_ambient_notification(type, metadata)
    end;
$$;
