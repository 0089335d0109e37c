-- The same roles and schemas as in a new hosted project. As there, clients can't access a new table until a
-- migration grants them access.
create role anon nologin noinherit;
create role authenticated nologin noinherit;
create role service_role nologin noinherit bypassrls;
create role authenticator login noinherit;
create role supabase_auth_admin login noinherit;
-- Migrations run as this role. As in a hosted project, it is not a superuser.
create role postgres login createrole createdb bypassrls;

grant anon, authenticated, service_role to authenticator, postgres;
-- Migrations configure the REST interface through the settings of its login role.
grant authenticator to postgres with admin true, inherit false, set false;
grant set on parameter "pgrst.db_pre_request" to postgres;
alter database postgres owner to postgres;
alter database postgres set search_path = "$user", public, extensions;
-- `service_role` has no timeout of its own, so its requests keep the timeout of the login role.
alter role authenticator set statement_timeout = '8s';
alter role anon set statement_timeout = '3s';
alter role authenticated set statement_timeout = '8s';

create schema extensions authorization postgres;
grant usage on schema public, extensions to anon, authenticated, service_role, supabase_auth_admin;

create extension pgcrypto with schema extensions;
create extension "uuid-ossp" with schema extensions;
-- Hosted projects let migrations install `earthdistance`, which needs `cube`. In plain Postgres, only a superuser can
-- install it.
create extension cube with schema extensions;
create extension earthdistance with schema extensions;
