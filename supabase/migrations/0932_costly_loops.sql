set lock_timeout = '2s';

-- These limits are only for loops. Nobody reaches them by hand.

-- Each photo that storage resizes costs money, even if its owner deletes it right after. The app ignores a refusal, and a
-- job deletes the file later.
create function private.may_remove_file() returns boolean
language plpgsql set search_path = '' as $$
begin
  return private.consume_rate_limit('remove_file', 200, interval '1 hour');
end $$;
create policy "Members remove at most 200 files an hour" on storage.objects as restrictive for delete to authenticated
  using (private.may_remove_file());

-- Everybody who has the chat open gets a live message for each read mark.
create trigger limit_rate before update of last_read_at on public.dm_conversation_participants
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('read_chat', 3600);
