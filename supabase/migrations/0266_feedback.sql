-- Members' feedback to the team.

create table public.user_feedback (
  id uuid primary key default gen_random_uuid(),
  user_id uuid references auth.users (id) on delete cascade,
  feedback_text text not null check (char_length(feedback_text) between 1 and 2000),
  app_version text,
  platform text,
  session_fingerprint text,
  status text not null default 'new' check (status in ('new', 'read')),
  created_at timestamptz not null default now()
);
create index user_feedback_user_idx on public.user_feedback (user_id);
alter table public.user_feedback enable row level security;
revoke all on public.user_feedback from anon, authenticated;

-- If the response gets lost, the app sends the feedback again under the same id. That replaces the text of the first
-- attempt.
create function public.submit_user_feedback(
  p_feedback text, p_app_version text default null, p_platform text default null, p_session_fingerprint text default null,
  p_feedback_id uuid default gen_random_uuid()
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_text text := btrim(p_feedback);
  v_id uuid;
begin
  if auth.uid() is null then
    raise exception 'auth_required' using errcode = '42501';
  elsif coalesce(v_text, '') = '' then
    raise exception 'feedback_required' using errcode = '22023';
  elsif char_length(v_text) > 2000 then
    raise exception 'feedback_too_long' using errcode = '22023';
  elsif not private.consume_rate_limit('feedback', 5, interval '1 hour') then
    raise exception 'feedback_rate_limited' using errcode = '42901';
  end if;
  insert into public.user_feedback as earlier (id, user_id, feedback_text, app_version, platform, session_fingerprint)
  values (
    p_feedback_id, auth.uid(), v_text, left(p_app_version, 40), left(p_platform, 20), left(p_session_fingerprint, 200))
  on conflict (id) do update set feedback_text = excluded.feedback_text where earlier.user_id = auth.uid()
  returning id into v_id;
  return v_id;
end $$;
