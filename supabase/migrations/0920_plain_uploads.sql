set lock_timeout = '2s';

-- Storage checks these policies when an upload begins. A signed link or a resumable upload can end hours later, and would
-- then replace a file that was already sent, reported or approved. The app uploads each file in a single request.
create policy "Members upload each file in a single request" on storage.objects as restrictive for insert to authenticated
  with check (coalesce(storage.operation(), '') !~ 'sign|multipart|tus');
