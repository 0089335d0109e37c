-- Sign-in: checks of an email address, the closed beta, and protection against strangers who sign up with somebody
-- else's address or take over an account.

-- Checks of an email address ------------------------------------------------------------------

create function private.email_check_subject(p_email text) returns text
language sql immutable set search_path = '' as $$
  select encode(sha256(convert_to(lower(btrim(p_email)), 'UTF8')), 'hex');
$$;

-- Allows checks of an address for one minute.
-- The checks can't count their calls themselves. A caller can make a check fail and still read the answer in the error
-- message, for example with `select=pgrst_scalar->>0::date`. The failure would roll back the count.
create function public.reserve_email_check(p_email text) returns void
language plpgsql security definer set search_path = '' as $$
begin
  -- All guests of a venue share the address of its Wi-Fi. So this allows as many checks as Auth allows sign-ins.
  perform private.enforce_rate_limit('email_check', 300, interval '10 minutes');
  insert into private.rate_limits (action, subject, hits, resets_at)
  values ('email_check_reserved', private.email_check_subject(p_email), 1, now() + interval '1 minute')
  on conflict (action, subject) do update set resets_at = excluded.resets_at;
end $$;

grant execute on function public.reserve_email_check to anon;

create function private.require_reserved_email_check(p_email text) returns void
language plpgsql set search_path = '' as $$
begin
  if not exists (
    select from private.rate_limits
    where action = 'email_check_reserved' and subject = private.email_check_subject(p_email) and resets_at > now())
  then
    raise exception 'email_check_not_reserved';
  end if;
end $$;

-- False for an address that was never confirmed, because its owner may sign up again.
create function public.does_email_have_account(p_email text) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  perform private.require_reserved_email_check(p_email);
  return exists (
    select from auth.users
    where email = lower(btrim(p_email)) and email_confirmed_at is not null and deleted_at is null);
end $$;

grant execute on function public.does_email_have_account to anon;

-- Closed beta ---------------------------------------------------------------------------------

create table private.beta_testers (
  email text primary key check (email = lower(btrim(email))),
  invited_at timestamptz not null default now()
);

-- The database enforces `invite_only`. The app has a setting of its own, which only makes it tell people earlier that
-- they need an invitation.
create table private.beta_program (
  id boolean primary key default true check (id),
  invite_only boolean not null default false
);

insert into private.beta_program default values;

alter table private.beta_testers enable row level security;
alter table private.beta_program enable row level security;

create function public.is_beta_tester_approved(p_email text) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  perform private.require_reserved_email_check(p_email);
  return exists (select from private.beta_testers where email = lower(btrim(p_email)));
end $$;

grant execute on function public.is_beta_tester_approved to anon;

-- Runs at every sign-in, whether by link, password, phone code, Apple or Google.
create function private.require_beta_invitation() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if (select invite_only from private.beta_program)
    and not exists (select from private.beta_testers where email = lower(new.email))
  then
    raise exception 'beta_invite_only' using errcode = 'insufficient_privilege';
  end if;
  return new;
end $$;

create trigger require_beta_invitation
before insert or update of last_sign_in_at on auth.users
for each row execute function private.require_beta_invitation();

-- Protection against strangers ----------------------------------------------------------------

-- Anybody can sign up with somebody else's address, and give the account a password, a name and other data. The owner
-- who confirms the address later gets none of that except the language and the interests from the waitlist.
-- Otherwise, the app would suggest the stranger's name to the owner. The data is also part of the owner's token, and
-- requests with too long a token are refused.

-- Runs at every write, since Auth reads the data before it confirms an account, and writes it back afterwards.
-- Auth also keeps a copy that becomes part of the owner's session. A device couldn't store a very long one.
create function private.drop_unproven_data() returns trigger
language plpgsql set search_path = '' as $$
begin
  if octet_length(new.raw_user_meta_data::text) > 10000 then
    raise exception 'too_much_data' using errcode = 'string_data_right_truncation';
  end if;
  new.raw_user_meta_data := coalesce((
    select jsonb_object_agg(key, value) from jsonb_each(nullif(new.raw_user_meta_data, 'null'))
    where key in ('interests', 'language') and length(value::text) <= 1000), '{}');
  return new;
end $$;

-- An account from Apple may have neither an email address nor a phone number, so nothing to confirm.
create trigger drop_unproven_data before insert or update of raw_user_meta_data on auth.users
  for each row when (
    new.email_confirmed_at is null and new.phone_confirmed_at is null and (new.email <> '' or new.phone <> ''))
  execute function private.drop_unproven_data();

create function private.drop_unproven_credentials() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.encrypted_password := null;
  delete from auth.identities
  where user_id = new.id and provider not in ('email', 'phone')
    and identity_data ->> 'email_verified' is distinct from 'true';
  return new;
end $$;

-- Accounts keep their password if staff have created and confirmed them.
-- Auth sends no confirmation for them, so `confirmation_sent_at` is null.
-- The column is read as JSON because the local Auth service adds it only after the migrations.
create trigger drop_unproven_credentials before update of email_confirmed_at, phone_confirmed_at on auth.users
  for each row when (
    old.email_confirmed_at is null and old.phone_confirmed_at is null
    and (new.email_confirmed_at is not null or new.phone_confirmed_at is not null)
    and to_jsonb(old) ->> 'confirmation_sent_at' is not null)
  execute function private.drop_unproven_credentials();

-- Any session can ask the hosted Auth service to add a phone number to its account. With a stolen session, a stranger
-- could add their own number and sign in with it from then on. The app never changes a number, so only staff can.
create function private.refuse_phone_change() returns trigger
language plpgsql set search_path = '' as $$
begin
  raise exception 'phone_change_not_offered' using errcode = '42501';
end $$;

-- Auth keeps a member's new number in `phone_change` until it is confirmed. When staff change a number, Auth writes
-- `phone` immediately. `phone_change` is read as JSON because the local Auth service adds it only after the migrations.
create trigger refuse_phone_change before update of phone on auth.users
  for each row when (new.phone is distinct from old.phone and to_jsonb(old) ->> 'phone_change' = new.phone)
  execute function private.refuse_phone_change();

-- The language of emails ----------------------------------------------------------------------

-- Auth can't read profiles, so the templates of its emails read the language from the account's data.
create function private.copy_language_to_account() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update auth.users
  set raw_user_meta_data = coalesce(raw_user_meta_data, '{}') || jsonb_build_object('language', new.preferred_language)
  where id = new.id and raw_user_meta_data ->> 'language' is distinct from new.preferred_language;
  return null;
end $$;

create trigger copy_language_to_account after insert or update of preferred_language on public.profiles
  for each row when (new.preferred_language is not null) execute function private.copy_language_to_account();
