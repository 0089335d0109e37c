set lock_timeout = '2s';

-- Storage makes no link to a file with another path. A single one would keep staff from opening their page.
delete from public.media_upload_moderation_events where object_path ~ '(^|/)\.|[^0-9A-Za-z_./-]';
alter table public.media_upload_moderation_events add constraint media_upload_plain_path
  check (object_path !~ '(^|/)\.|[^0-9A-Za-z_./-]');
