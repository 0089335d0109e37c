-- Anybody can ask the hosted Auth service for an account under somebody else's address or number, with a password of their
-- own. Auth keeps that account, and its password, when the owner of the address joins later and confirms it. It does the same
-- with an identity of a provider that hasn't checked the address. So both are removed when an account is first confirmed.
create function private.drop_unproven_credentials() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.encrypted_password := null;
  delete from auth.identities
  where user_id = new.id and provider not in ('email', 'phone')
    and identity_data ->> 'email_verified' is distinct from 'true';
  return new;
end $$;

-- Auth sends no confirmation when staff make an account and confirm it themselves, so such an account keeps its password.
-- The column is read as JSON because the local Auth service adds it only after the migrations.
create trigger drop_unproven_credentials before update of email_confirmed_at, phone_confirmed_at on auth.users
  for each row when (
    old.email_confirmed_at is null and old.phone_confirmed_at is null
    and (new.email_confirmed_at is not null or new.phone_confirmed_at is not null)
    and to_jsonb(old) ->> 'confirmation_sent_at' is not null)
  execute function private.drop_unproven_credentials();
