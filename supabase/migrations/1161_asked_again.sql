-- Who asks again to work for an organizer, as after a lost answer, is heard by what they wrote last. Staff who are looking at
-- the first request decide nothing by it then.
create function private.replace_open_claim() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.organizer_claims
  where organizer_id = new.organizer_id and claimant_user_id = new.claimant_user_id and status = 'pending';
  return new;
end $$;

-- Ahead of `hide_note`, which stores the words of the new one.
create trigger ask_again before insert on public.organizer_claims
  for each row when (new.claimant_user_id = auth.uid()) execute function private.replace_open_claim();
