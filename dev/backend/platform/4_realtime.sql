create schema realtime;
grant usage on schema realtime to anon, authenticated, service_role, postgres;

create publication supabase_realtime;
alter publication supabase_realtime owner to postgres;

-- Policies on this table decide who may join, read and write a private channel.
create table realtime.messages (
  id uuid primary key default gen_random_uuid(),
  topic text not null,
  extension text not null,
  event text,
  payload jsonb,
  private boolean not null default false,
  inserted_at timestamptz not null default now()
);
alter table realtime.messages owner to postgres;
alter table realtime.messages enable row level security;
grant select, insert, update on realtime.messages to anon, authenticated, service_role;

create function realtime.topic() returns text language sql stable
  as $$ select nullif(current_setting('realtime.topic', true), '') $$;

-- A queue of changes and broadcasts for the gateway. Postgres limits notifications to 8,000 bytes, so they can't carry
-- the entries.
create table realtime.outbox (
  id bigint generated always as identity primary key,
  entry jsonb not null
);

create function realtime.enqueue(entry jsonb) returns void
  language sql security definer set search_path = '' as $$
  insert into realtime.outbox (entry) values (entry);
  select pg_notify('realtime_outbox', '');
$$;
revoke execute on function realtime.enqueue from public;

create function realtime.send(payload jsonb, event text, topic text, private boolean default true)
  returns void language sql security definer set search_path = '' as $$
  select realtime.enqueue(jsonb_build_object(
    'kind', 'broadcast', 'topic', topic, 'event', event, 'payload', payload, 'private', private));
$$;

create function realtime.capture_change() returns trigger
  language plpgsql security definer set search_path = '' as $$
begin
  perform realtime.enqueue(jsonb_build_object(
    'kind', 'change', 'schema', tg_table_schema, 'table', tg_table_name, 'type', tg_op,
    'at', now(), 'record', to_jsonb(new), 'previous', to_jsonb(old)));
  return null;
end $$;

-- Run this after the migrations. Hosted Supabase reads changes from the database's log. Here, triggers record them.
create procedure realtime.watch_published_tables() language plpgsql as $$
declare
  published record;
begin
  for published in select * from pg_publication_tables where pubname = 'supabase_realtime' loop
    execute format(
      'create or replace trigger realtime_capture after insert or update or delete on %I.%I
         for each row execute function realtime.capture_change()',
      published.schemaname, published.tablename);
  end loop;
end $$;
