-- The base of every area: extensions, default grants, the `private`
-- schema, rate limits, background tasks, and calls of server functions.

create extension if not exists pgcrypto with schema extensions;
create extension if not exists pg_trgm with schema extensions;
create extension if not exists unaccent with schema extensions;
create extension if not exists citext with schema extensions;
create extension if not exists cube with schema extensions;
create extension if not exists earthdistance with schema extensions;

-- The scheduler and the HTTP client for its jobs. Some servers already provide them.
do $$
begin
  if to_regnamespace('cron') is null then
    create extension pg_cron with schema pg_catalog;
  end if;
  if to_regnamespace('net') is null then
    create extension pg_net with schema extensions;
  end if;
end $$;

-- New Supabase projects grant no access to new tables, so grant it here. Row-level security then decides about the
-- rows, and each migration revokes the columns and actions that clients may not use.
alter default privileges in schema public grant all on tables to anon, authenticated, service_role;
alter default privileges in schema public grant all on sequences to anon, authenticated, service_role;
alter default privileges in schema public grant execute on functions to authenticated, service_role;

-- Guests may call a function of the schema `public` only if its migration grants it to `anon`.
alter default privileges revoke execute on functions from public;
alter default privileges in schema public revoke execute on functions from anon;

-- The REST interface doesn't expose this schema. Policies call its functions with the caller's role, so clients need
-- the right to execute them. As a second protection, migrations revoke this right for some functions that write.
create schema private;
grant usage on schema private to anon, authenticated, service_role;
alter default privileges in schema private
  grant execute on functions to anon, authenticated, service_role;

create function private.set_updated_at() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.updated_at := now();
  return new;
end $$;

-- True if a client makes the write itself, through the REST interface or a
-- `security invoker` function. False inside a `security definer` function.
create function private.is_client_write() returns boolean
language sql stable set search_path = '' as $$
  select current_user in ('anon', 'authenticated');
$$;

-- Runs before every REST request.
create function private.check_request() returns void
language plpgsql set search_path = '' as $$
declare
  v_headers jsonb := current_setting('request.headers', true);
begin
  -- An estimated count includes rows that the caller may not read. So it would tell
  -- a stranger how many guests an event has. Exact counts obey row-level security.
  if v_headers ->> 'prefer' ~* 'count=(planned|estimated)' then
    raise exception 'estimated_count_refused' using errcode = 'PT400';
  end if;

  -- Parsing 20 MB would keep the database busy for seconds. The app's own requests are much smaller than this limit.
  -- A chunked body has no `content-length`, so refuse it too.
  if current_user in ('anon', 'authenticated') and (
    (v_headers ->> 'content-length')::numeric > 1000000
    or (v_headers ? 'transfer-encoding' and not v_headers ? 'content-length')
  ) then
    raise exception 'request_too_large' using errcode = 'PT413';
  end if;

  -- Filters in the address of a request apply to a procedure's answer. A member can send a regular expression that never
  -- ends, and the rows that the procedure has locked stay locked until the statement's time is up. So procedures that
  -- write get three seconds instead of eight. Writes to a table take their locks after the filters. Their path is the
  -- table's name. The path of a procedure can be spelt in several ways, such as "/%72pc/".
  if current_user = 'authenticated' and current_setting('transaction_read_only') = 'off'
    and current_setting('request.path', true) !~ '^/\w+$'
    and current_setting('statement_timeout')::interval > interval '3 seconds'
  then
    perform set_config('statement_timeout', '3s', true);
  end if;
end $$;

alter role authenticator set pgrst.db_pre_request = 'private.check_request';
notify pgrst, 'reload config';

-- Rate limits ---------------------------------------------------------------------------------

create table private.rate_limits (
  action text not null,
  subject text not null,
  hits integer not null,
  resets_at timestamptz not null,
  primary key (action, subject)
);
alter table private.rate_limits enable row level security;

-- The member's id, or for a guest the IP address that the gateway saw.
create function private.rate_limit_subject() returns text
language sql stable set search_path = '' as $$
  select coalesce(
    auth.uid()::text,
    request.headers ->> 'cf-connecting-ip',
    nullif(trim(split_part(request.headers ->> 'x-forwarded-for', ',', -1)), ''),
    'guest')
  from (select nullif(current_setting('request.headers', true), '')::jsonb) as request (headers);
$$;

-- Counts an action, and returns how often the subject has done it in the current window.
create function private.count_action(p_action text, p_window interval, p_subject text) returns integer
language sql security definer set search_path = '' as $$
  insert into private.rate_limits as used (action, subject, hits, resets_at)
  values (p_action, p_subject, 1, now() + p_window)
  on conflict (action, subject) do update set
    hits = case when used.resets_at <= now() then 1 else used.hits + 1 end,
    resets_at = case when used.resets_at <= now() then excluded.resets_at else used.resets_at end
  returning hits;
$$;

create function private.consume_rate_limit(
  p_action text, p_max integer, p_window interval, p_subject text default null
) returns boolean
language sql security definer set search_path = '' as $$
  select private.count_action(p_action, p_window, coalesce(p_subject, private.rate_limit_subject())) <= p_max;
$$;

-- The hint is the time at which the window ends. The app tells it to the member.
create function private.enforce_rate_limit(
  p_action text, p_max integer, p_window interval, p_subject text default null
) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_subject text := coalesce(p_subject, private.rate_limit_subject());
begin
  if not private.consume_rate_limit(p_action, p_max, p_window, v_subject) then
    raise exception 'rate_limited' using detail = p_action, hint = (
      select to_json(resets_at) #>> '{}' from private.rate_limits where action = p_action and subject = v_subject);
  end if;
end $$;

create function private.limit_hourly_inserts() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.enforce_rate_limit(tg_argv[0], tg_argv[1]::integer, interval '1 hour');
  return new;
end $$;

-- The app recognizes the refusal by its error code.
create function private.enforce_report_limit(p_action text) returns void
language plpgsql set search_path = '' as $$
begin
  if not private.consume_rate_limit(p_action, 10, interval '10 minutes') then
    raise exception 'too_many_requests' using errcode = '42901';
  end if;
end $$;

create function private.limit_reports() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.enforce_report_limit(tg_argv[0]);
  return new;
end $$;

select cron.schedule(
  'forget-rate-limits', '17 * * * *',
  $$ delete from private.rate_limits where resets_at < now() $$);

-- Background tasks ----------------------------------------------------------------------------

-- Tasks with a lower rank run first. Rank 1 is for tasks that people are waiting for, and 3 for mere suggestions.
create function private.rank_task(p_task text) returns integer
language sql immutable set search_path = '' as $$
  select case
    when p_task in (
      'promote_waitlist', 'notify_guests', 'notify_live_followers', 'notify_audio_room_followers',
      'notify_neighbours_of_live'
    ) then 1
    when p_task in ('notify_followers_of_events', 'announce_roundup') then 3
    else 2
  end;
$$;

-- A queue of tasks that may change any number of rows, such as notifying all followers of a member. The request does at
-- most the first step of a task, and a job does the others.
-- A task is a function private.<task>(subject, after). It handles the next few rows after the id `after`, and returns
-- the id of the last one, or null if none are left.
create table private.queued_work (
  id bigint generated always as identity primary key,
  task text not null,
  rank integer not null generated always as (private.rank_task(task)) stored,
  subject_id uuid not null,
  after uuid default '00000000-0000-0000-0000-000000000000',
  next_turn_at timestamptz not null default clock_timestamp(),
  failures integer not null default 0
);
create index queued_work_turn_idx on private.queued_work (rank, next_turn_at);
create index queued_work_subject_idx on private.queued_work (subject_id, task, id);
alter table private.queued_work enable row level security;

create function private.take_step(p_task text, p_subject_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_after uuid;
begin
  execute format('select private.%I($1, $2)', p_task) into v_after using p_subject_id, p_after;
  return v_after;
end $$;

-- Does the first step of a task and queues the rest. For two tasks, the job does the first step too, to avoid a
-- deadlock. These tasks change the inboxes of an event's guests. A guest who has locked their inbox may be waiting for
-- a row that this request has locked.
create function private.start_work(p_task text, p_subject_id uuid) returns void
language sql set search_path = '' as $$
  insert into private.queued_work (task, subject_id, after)
  select p_task, p_subject_id, after
  from (values ('00000000-0000-0000-0000-000000000000'::uuid)) as start (first),
    lateral (
      select case when p_task in ('notify_guests', 'tidy_event_notices') then first
        else private.take_step(p_task, p_subject_id, first) end
    ) as step (after)
  where after is not null;
$$;

-- Commits after every step, so that no lock is held for long.
create procedure private.continue_work() language plpgsql as $$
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
        -- Drop this task if the same task was queued again later. The later one does all of the work.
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
        -- Somebody is changing one of the rows. Let other tasks run first, and retry.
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

revoke execute on function private.take_step, private.start_work from anon, authenticated;
revoke execute on procedure private.continue_work from anon, authenticated;

select cron.schedule('continue-work', '5 seconds', 'call private.continue_work()');

-- Counts in locked rows -----------------------------------------------------------------------

-- Changes to counts, such as a clip's likes, that couldn't be stored because the row was locked. The task
-- `add_late_counts` adds them later.
create table private.late_counts (
  id bigint generated always as identity primary key,
  table_name name not null,
  row_id uuid not null,
  counter name not null,
  change integer not null
);
create index late_counts_row_idx on private.late_counts (row_id);
alter table private.late_counts enable row level security;

-- Adds to a count without waiting for a lock on its row.
create function private.add_to_count(p_table name, p_id uuid, p_counter name, p_change integer) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_is_free boolean;
  v_is_late integer;
begin
  execute format('select true from public.%I where id = $1 for no key update skip locked', p_table)
  into v_is_free using p_id;
  -- If older changes are still queued, queue this one too. If a decrease were applied too early, it could hit the lower
  -- limit of zero and be lost.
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
revoke execute on function private.add_to_count from anon, authenticated;

create function private.add_late_counts(p_row_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' set lock_timeout = '500ms' as $$
declare
  v_late record;
begin
  for v_late in
    with late as (delete from private.late_counts where row_id = p_row_id returning *)
    select table_name, counter, sum(change) as change from late group by table_name, counter
  loop
    execute format('update public.%1$I set %2$I = greatest(0, %2$I + $1) where id = $2', v_late.table_name, v_late.counter)
    using v_late.change, p_row_id;
  end loop;
  return null;
end $$;
revoke execute on function private.add_late_counts from anon, authenticated;

-- Deleting old rows ---------------------------------------------------------------------------

-- In `p_condition`, $1 is the subject's id. Returns true if there may be more rows to delete.
create function private.delete_some(
  p_table regclass, p_condition text, p_limit integer, p_subject_id uuid default null
) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_count integer;
begin
  execute format('delete from %1$s where ctid = any (array(select ctid from %1$s where %2$s limit $2))', p_table, p_condition)
  using p_subject_id, p_limit;
  get diagnostics v_count = row_count;
  return v_count = p_limit;
end $$;

-- How long to keep the rows of tables that would otherwise grow for ever. Each
-- area adds its own tables. Keep rows for as long as any screen or statistic reads
-- them. Also keep those that prevent a second notification about the same thing.
create table private.kept_rows (
  table_name regclass primary key,
  kept_for interval not null,
  time_column name not null default 'created_at',
  -- Only rows that meet this condition are deleted.
  condition text not null default 'true'
);
alter table private.kept_rows enable row level security;

create procedure private.forget_old_rows() language plpgsql as $$
declare
  v_kept private.kept_rows;
  v_may_be_more boolean;
begin
  for v_kept in select * from private.kept_rows order by table_name loop
    loop
      begin
        v_may_be_more := private.delete_some(
          v_kept.table_name,
          format('%I < now() - %L::interval and (%s)', v_kept.time_column, v_kept.kept_for, v_kept.condition), 2000);
      exception when others then
        raise warning 'Forgetting old rows of % failed: %', v_kept.table_name, sqlerrm;
        v_may_be_more := false;
      end;
      commit;
      exit when not v_may_be_more;
    end loop;
  end loop;
end $$;

revoke execute on function private.delete_some from anon, authenticated;
revoke execute on procedure private.forget_old_rows from anon, authenticated;

select cron.schedule('forget-old-rows', '23 4 * * *', 'call private.forget_old_rows()');

-- The scheduler adds a row for each run of a job, almost 100,000 a day, and never deletes any.
insert into private.kept_rows values ('cron.job_run_details', '1 day', 'start_time');

-- Server functions ----------------------------------------------------------------------------

-- Calls a server function with the service key, after the transaction has committed.
-- The address and the key are the Vault secrets `project_url` and `service_role_key`. Newer service keys are not JWTs.
-- The hosted gateway accepts such a key as the bearer token only if the `apikey` header has it too.
create function private.invoke_function(p_name text, p_body jsonb default '{}') returns void
language sql security definer set search_path = '' as $$
  select net.http_post(
    url := project.decrypted_secret || '/functions/v1/' || p_name,
    body := p_body,
    headers := jsonb_build_object(
      'Content-Type', 'application/json',
      'apikey', service_key.decrypted_secret,
      'Authorization', 'Bearer ' || service_key.decrypted_secret),
    timeout_milliseconds := 60000)
  from vault.decrypted_secrets project, vault.decrypted_secrets service_key
  where project.name = 'project_url' and service_key.name = 'service_role_key';
$$;
revoke execute on function private.invoke_function from anon, authenticated;
