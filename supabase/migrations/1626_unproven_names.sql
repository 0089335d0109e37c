-- A stranger who asks for an account under somebody else's address can also give it a name, which the app offers to the owner of
-- the address as their own. Or so much data that no request is accepted with the owner's token, which holds them. So these go
-- along with the stranger's password. Only the interests from the waitlist stay.
create or replace function private.drop_unproven_credentials() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.encrypted_password := null;
  delete from auth.identities
  where user_id = new.id and provider not in ('email', 'phone')
    and identity_data ->> 'email_verified' is distinct from 'true';
  new.raw_user_meta_data := coalesce((
    select jsonb_object_agg(key, value) from (
      select * from jsonb_each(new.raw_user_meta_data) where key = 'interests' and length(value::text) <= 1000
      union all
      -- A provider that has checked the address also knows the name.
      select 'full_name', identity_data -> 'full_name' from auth.identities
      where user_id = new.id and identity_data ? 'full_name' and provider not in ('email', 'phone')
    ) as kept), '{}');
  return new;
end $$;
