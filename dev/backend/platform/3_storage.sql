-- In a hosted project, another role owns this schema, and migrations can only add policies to it. Plain Postgres lets only
-- the owner of a table add policies, so the migration role owns the schema here. `storage_is_protected` refuses the rest.
create schema storage authorization postgres;
set role postgres;
grant usage on schema storage to anon, authenticated, service_role;

create table storage.buckets (
  id text primary key,
  name text not null unique,
  public boolean not null default false,
  file_size_limit bigint,
  allowed_mime_types text[],
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create table storage.objects (
  id uuid primary key default gen_random_uuid(),
  bucket_id text not null references storage.buckets,
  name text not null,
  owner uuid,
  owner_id text,
  version text,
  metadata jsonb,
  user_metadata jsonb,
  path_tokens text[] generated always as (string_to_array(name, '/')) stored,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  last_accessed_at timestamptz not null default now(),
  unique (bucket_id, name)
);
create index idx_objects_bucket_id_name on storage.objects (bucket_id, name collate "C");

-- Deleting a row would leave its file behind, so only the Storage service deletes rows.
create function storage.protect_delete() returns trigger language plpgsql as $$
begin
  if coalesce(current_setting('storage.allow_delete_query', true), '') <> 'true' then
    raise exception 'Direct deletion from storage tables is not allowed. Use the Storage API instead.'
      using errcode = 'insufficient_privilege';
  end if;
  return null;
end $$;
create trigger protect_objects_delete before delete on storage.objects
  for each statement execute function storage.protect_delete();
create trigger protect_buckets_delete before delete on storage.buckets
  for each statement execute function storage.protect_delete();

alter table storage.buckets enable row level security;
alter table storage.objects enable row level security;
grant all on storage.buckets, storage.objects to anon, authenticated, service_role;

create function storage.operation() returns text language sql stable
  as $$ select current_setting('storage.operation', true) $$;
create function storage.foldername(name text) returns text[] language sql immutable
  as $$ select trim_array(string_to_array(name, '/'), 1) $$;
create function storage.filename(name text) returns text language sql immutable
  as $$ select split_part(name, '/', -1) $$;
create function storage.extension(name text) returns text language sql immutable
  as $$ select split_part(split_part(name, '/', -1), '.', -1) $$;

reset role;

create function storage.protect_schema() returns event_trigger language plpgsql as $$
begin
  if current_user = 'postgres' and exists (
    select from pg_event_trigger_ddl_commands()
    where object_identity ~ '(^| on )storage\.' and command_tag !~ 'POLICY')
  then
    raise exception 'In a hosted project, migrations can only add policies to the schema "storage".'
      using errcode = 'insufficient_privilege';
  end if;
end $$;
create event trigger storage_is_protected on ddl_command_end execute function storage.protect_schema();
