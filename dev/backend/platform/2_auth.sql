create schema auth authorization supabase_auth_admin;
set role supabase_auth_admin;
grant usage on schema auth to anon, authenticated, service_role, postgres;

create function auth.jwt() returns jsonb language sql stable
  as $$ select nullif(current_setting('request.jwt.claims', true), '')::jsonb $$;
create function auth.uid() returns uuid language sql stable
  as $$ select (nullif(current_setting('request.jwt.claims', true), '')::jsonb ->> 'sub')::uuid $$;
create function auth.role() returns text language sql stable
  as $$ select nullif(current_setting('request.jwt.claims', true), '')::jsonb ->> 'role' $$;
create function auth.email() returns text language sql stable
  as $$ select nullif(current_setting('request.jwt.claims', true), '')::jsonb ->> 'email' $$;

-- These three tables have the same column names as in a hosted project, so migrations may use them. Only
-- `authentication_method` doesn't exist there.
create table auth.users (
  id uuid primary key default gen_random_uuid(),
  aud varchar(255) not null default 'authenticated',
  role varchar(255) not null default 'authenticated',
  email varchar(255) unique,
  phone text unique,
  encrypted_password varchar(255),
  email_confirmed_at timestamptz,
  phone_confirmed_at timestamptz,
  confirmed_at timestamptz generated always as (least(email_confirmed_at, phone_confirmed_at)) stored,
  email_change varchar(255),
  last_sign_in_at timestamptz,
  raw_app_meta_data jsonb not null default '{}',
  raw_user_meta_data jsonb not null default '{}',
  is_anonymous boolean not null default false,
  banned_until timestamptz,
  deleted_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create table auth.identities (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  provider text not null,
  provider_id text not null,
  identity_data jsonb not null default '{}',
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  unique (provider, provider_id)
);
create index on auth.identities (user_id);

create table auth.sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  authentication_method text not null,
  created_at timestamptz not null default now()
);
create index on auth.sessions (user_id);

-- The tables below belong to the local Auth service. Hosted projects have different ones. Secrets are stored only as
-- keyed digests.
create table auth.refresh_tokens (
  digest text primary key,
  session_id uuid not null references auth.sessions on delete cascade,
  used_at timestamptz
);
create index on auth.refresh_tokens (session_id);

create table auth.one_time_codes (
  user_id uuid not null references auth.users on delete cascade,
  purpose text not null,
  sent_to text not null,
  code_digest text not null,
  link_digest text not null unique,
  code_challenge text,
  attempts integer not null default 0,
  sent_at timestamptz not null default now(),
  expires_at timestamptz not null,
  primary key (user_id, purpose, sent_to)
);

create table auth.flow_state (
  code_digest text primary key,
  user_id uuid not null references auth.users on delete cascade,
  code_challenge text not null,
  authentication_method text not null,
  expires_at timestamptz not null
);

grant all on all tables in schema auth to postgres;
reset role;
