-- Two runs may copy one upload at once, since the next starts when the last has not ended. The second has nothing to finish,
-- and must not have the file removed that the first has just shown.
create or replace function private.finish_publication(p_id uuid, p_public_url text)
returns setof public.media_upload_moderation_events
language plpgsql set search_path = '' as $$
declare
  v_upload public.media_upload_moderation_events;
begin
  update public.media_upload_moderation_events upload
  set review_status = case when p_public_url is not null and private.is_submitted_file(upload) then 'published' else 'failed' end,
    media_url = p_public_url
  where id = p_id and review_status in ('pending', 'approved')
  returning * into v_upload;
  if v_upload.review_status = 'published' then
    return next v_upload;
  elsif not exists (
    select from public.media_upload_moderation_events
    where id = p_id and review_status = 'published' and media_url = p_public_url)
  then
    perform private.forget_public_file(p_public_url);
  end if;
end $$;
