-- The roles and schemas of a new hosted project, which grants nothing by default.
create role anon nologin noinherit;
create role authenticated nologin noinherit;
create role service_role nologin noinherit bypassrls;
create role authenticator login noinherit;
create role supabase_auth_admin login noinherit;
-- Migrations run as this role. As on a hosted project, it is no superuser.
create role postgres login createrole createdb bypassrls;

grant anon, authenticated, service_role to authenticator, postgres;
-- Migrations set how the REST interface behaves through the settings of its login role.
grant authenticator to postgres with admin true, inherit false, set false;
grant set on parameter "pgrst.db_pre_request" to postgres;
alter database postgres owner to postgres;
alter database postgres set search_path = "$user", public, extensions;
-- The service key's role has no limit of its own, so its requests keep the login role's.
alter role authenticator set statement_timeout = '8s';
alter role anon set statement_timeout = '3s';
alter role authenticated set statement_timeout = '8s';

create schema extensions authorization postgres;
grant usage on schema public, extensions to anon, authenticated, service_role, supabase_auth_admin;

create extension pgcrypto with schema extensions;
create extension "uuid-ossp" with schema extensions;
-- A hosted project lets migrations install these two; plain Postgres wants a superuser.
create extension cube with schema extensions;
create extension earthdistance with schema extensions;
