-- Sending a draft again failed with a deadlock while its event was being edited. An edit locks the event and then the
-- publication, so sending a draft does the same.
create or replace function private.lock_publication(p_id uuid) returns private.publications
language plpgsql security definer set search_path = '' as $$
declare
  v_publication private.publications;
begin
  if auth.uid() is null then
    raise exception 'not_authenticated' using errcode = '42501';
  end if;
  perform private.enforce_rate_limit('publication', 600, interval '1 hour');
  perform from public.watch_events
  where created_by = auth.uid() and source_payload ->> 'client_publish_id' = p_id::text for no key update;
  insert into private.publications (owner_id, id, attempt) values (auth.uid(), p_id, 0) on conflict do nothing;
  select * into v_publication from private.publications where owner_id = auth.uid() and id = p_id for update;
  return v_publication;
end $$;
