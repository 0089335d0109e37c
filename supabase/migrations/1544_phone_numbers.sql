-- Any session can ask the hosted Auth service to add a phone number to its account. With a stolen session, a stranger would add
-- their own number and sign in with it from then on. The app never changes a number, so only staff can.
create function private.refuse_phone_change() returns trigger
language plpgsql set search_path = '' as $$
begin
  raise exception 'phone_change_not_offered' using errcode = '42501';
end $$;

-- Auth keeps a member's new number in `phone_change` until it is confirmed. The calls of staff write `phone` at once. The column
-- is read as JSON because the local Auth service adds it only after the migrations.
create trigger refuse_phone_change before update of phone on auth.users
  for each row when (new.phone is distinct from old.phone and to_jsonb(old) ->> 'phone_change' = new.phone)
  execute function private.refuse_phone_change();
