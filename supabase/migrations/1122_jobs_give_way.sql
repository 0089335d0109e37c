-- A task that meets a row which somebody else is changing lets the others go first, and has its turn again a moment later.

create or replace procedure private.continue_work() language plpgsql as $$
declare
  v_ends_at timestamptz := clock_timestamp() + interval '1 minute';
  v_work private.queued_work;
begin
  while clock_timestamp() < v_ends_at loop
    select * into v_work from private.queued_work
    where next_turn_at <= clock_timestamp()
    order by rank, next_turn_at limit 1 for update skip locked;
    exit when not found;

    begin
      v_work.after := case
        -- The same task was started again since, and does this one's work too.
        when exists (
          select from private.queued_work
          where task = v_work.task and subject_id = v_work.subject_id and id > v_work.id) then null
        else private.take_step(v_work.task, v_work.subject_id, v_work.after)
      end;
      update private.queued_work set after = v_work.after, next_turn_at = clock_timestamp(), failures = 0
      where id = v_work.id;
      delete from private.queued_work where id = v_work.id and after is null;
    exception
      when lock_not_available then
        update private.queued_work set next_turn_at = clock_timestamp() + interval '2 seconds' where id = v_work.id;
      when others then
        raise warning '% for % failed: %', v_work.task, v_work.subject_id, sqlerrm;
        update private.queued_work
        set failures = failures + 1, next_turn_at = clock_timestamp() + least(failures + 1, 60) * interval '1 minute'
        where id = v_work.id;
    end;
    commit;
  end loop;
end $$;

alter function private.add_late_counts set lock_timeout = '500ms';
alter function private.recount_commenters set lock_timeout = '500ms';
alter function private.drop_departed_hosts set lock_timeout = '500ms';
