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

create or replace function private.take_back_event(p_publication private.publications) returns void
language sql security definer set search_path = '' as $$
  update public.watch_events event set
    status = 'deleted', visibility = 'private', hidden_reason = 'owner_deleted',
    source_payload = source_payload - 'client_publish_id'
  where id = any (p_publication.content_ids) and created_by = p_publication.owner_id
    and source_payload ->> 'client_publish_id' = p_publication.id::text
    and save_count = 0 and comment_count = 0
    and not exists (select from public.event_rsvps where event_id = event.id)
    and not exists (select from public.event_invites where event_id = event.id);
$$;
