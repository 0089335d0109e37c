-- Takes up to 200 notifications that are due, and answers one push for each device. What was read, dismissed or switched off
-- meanwhile is left out. The REST interface cuts an answer after 1,000 rows, and the pushes behind that are lost. So only the five
-- devices that a member used last get a push: otherwise one member with hundreds of devices takes the pushes of others.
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
    cross join lateral (
      select expo_push_token from public.notification_devices
      where user_id = n.user_id and is_active order by updated_at desc limit 5
    ) device
    left join public.user_notification_preferences wish on wish.user_id = n.user_id
    where stored.id = any (v_claimed) and stored.status = 'unread' and private.still_holds(stored) and coalesce(wish.push_enabled, true)
      and coalesce((to_jsonb(wish) ->> (n.metadata ->> 'push_switch'))::boolean, true)
      and not (n.metadata ->> 'campaign' is not distinct from 'curated_roundup'
        and private.is_quiet_hour(n.user_id, wish.settings));
    exit when found;
  end loop;
end $$;
