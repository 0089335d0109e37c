-- A city tells of its news at most every ten seconds. Each word goes to everybody who has Pulse open there, and a hosted
-- project has a limit of live messages per second, beyond which chats and notifications fall silent too. The app reads
-- others' news no more often than every half minute anyway.
create or replace function private.tell_pulse_city() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_city_key text := coalesce(new.city_key, old.city_key);
begin
  if v_city_key is null or 'private' = all (array_remove(array[old.visibility, new.visibility], null)) then
    return null;
  end if;

  update public.pulse_city_changes set changed_at = clock_timestamp()
  where city_key = (
    select city_key from public.pulse_city_changes
    where city_key = v_city_key and changed_at < clock_timestamp() - interval '10 seconds'
    for update skip locked);
  if not found then
    insert into private.untold_pulse_changes (city_key) values (v_city_key);
  end if;
  return null;
end $$;

select cron.schedule('tell-pulse-cities', '10 seconds', $$
  with untold as (delete from private.untold_pulse_changes where true returning city_key)
  insert into public.pulse_city_changes (city_key) select distinct city_key from untold
  on conflict (city_key) do update set changed_at = excluded.changed_at
$$);
