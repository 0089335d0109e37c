-- Taking a picture down needs no review, and takes along whatever still waits for one.
create or replace function public.clear_my_profile_cover() returns void
language sql security definer set search_path = '' as $$
  update public.profiles set cover_url = null where id = (select auth.uid());
  update public.media_upload_moderation_events set review_status = 'failed'
  where uploader_user_id = (select auth.uid()) and profile_slot = 'cover' and review_status in ('pending', 'approved');
$$;
