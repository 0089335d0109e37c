-- A device may withdraw an event long after it was cut off. By then its creator may have gone on with it on another device,
-- and whoever saved or discussed it knows of it.

create function private.settle_event_publication() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update private.publications set content_ids = null
  where owner_id = old.created_by and id::text = old.source_payload ->> 'client_publish_id';
  return null;
end $$;
-- A later attempt to publish it takes note of the event again.
create trigger settle_publication after update on public.watch_events
  for each row when (private.is_client_write()) execute function private.settle_event_publication();
