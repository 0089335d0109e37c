-- Limits how many rows one request of a client may change.

-- This runs before each change, because triggers that run after the changes may lock other members' rows.
create function private.limit_rows() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_counter text := 'oravine.changed_' || tg_table_name;
  v_changed integer := coalesce(nullif(current_setting(v_counter, true), ''), '0')::integer + 1;
begin
  if v_changed > tg_argv[0]::integer then
    raise exception 'too_many_rows' using errcode = 'PT413', detail = tg_table_name;
  end if;
  perform set_config(v_counter, v_changed::text, true);
  return coalesce(new, old);
end $$;

do $$
declare
  v_limits jsonb := jsonb_build_object(
    -- Each message notifies up to 49 people, and locks its conversation until the request ends.
    'dm_messages', 1,
    -- The inbox marks up to a hundred notifications as read at a time.
    'user_notifications', 100,
    -- A member can restore all dismissed suggestions with one request. Nobody else waits for these rows.
    'suggestion_dismissals', 10000);
  v_table name;
begin
  for v_table in
    select relname from pg_class
    where relnamespace = 'public'::regnamespace and relkind in ('r', 'p')
      and (
        has_any_column_privilege('anon', oid, 'insert, update') or has_table_privilege('anon', oid, 'delete')
        or has_any_column_privilege('authenticated', oid, 'insert, update')
        or has_table_privilege('authenticated', oid, 'delete'))
  loop
    -- The app's largest batch for any other table has twenty rows.
    execute format(
      'create trigger limit_rows before insert or update or delete on public.%I
        for each row when (private.is_client_write()) execute function private.limit_rows(%s)',
      v_table, coalesce(v_limits ->> v_table, '20'));
  end loop;
end $$;
