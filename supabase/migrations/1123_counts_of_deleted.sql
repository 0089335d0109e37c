-- Nothing is counted on what is being deleted, which takes its likes, saves and guests along.

create or replace function private.add_to_count(p_table name, p_id uuid, p_counter name, p_change integer) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_is_free boolean;
  v_is_late integer;
begin
  execute format('select true from public.%I where id = $1 for no key update skip locked', p_table)
  into v_is_free using p_id;
  -- Behind others that are late, so that none falls below zero.
  if v_is_free and not exists (select from private.late_counts where row_id = p_id) then
    execute format('update public.%1$I set %2$I = greatest(0, %2$I + $1) where id = $2', p_table, p_counter)
    using p_change, p_id;
    return;
  end if;

  execute format(
    'insert into private.late_counts (table_name, row_id, counter, change) select $1, id, $2, $3 from public.%I where id = $4',
    p_table)
  using p_table, p_counter, p_change, p_id;
  get diagnostics v_is_late = row_count;
  insert into private.queued_work (task, subject_id) select 'add_late_counts', p_id where v_is_late > 0;
end $$;

create or replace function private.work_on_event(p_task text, p_event_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  perform from public.watch_events where id = p_event_id for no key update skip locked;
  if found then
    perform private.take_step(p_task, p_event_id, null);
  else
    insert into private.queued_work (task, subject_id) select p_task, id from public.watch_events where id = p_event_id;
  end if;
end $$;
