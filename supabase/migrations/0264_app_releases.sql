-- The app's releases, and the notification about a new one.

create table public.app_releases (
  id uuid primary key default gen_random_uuid(),
  platform text not null check (platform in ('ios', 'android', 'web', 'all')),
  version text not null,
  build_number text not null,
  git_sha text,
  title text not null check (btrim(title) <> ''),
  body text not null check (btrim(body) <> ''),
  cta_label text,
  cta_route text,
  published_at timestamptz not null default now(),
  min_supported_version text,
  is_active boolean not null default true
);
alter table public.app_releases enable row level security;
revoke all on public.app_releases from anon, authenticated;
grant select on public.app_releases to anon, authenticated;
create policy "Anyone reads published releases" on public.app_releases for select to anon, authenticated
  using (is_active and published_at <= now());

-- The app calls this if the release is newer than itself.
create function public.announce_app_release(p_release_id uuid) returns uuid
language sql security definer set search_path = '' as $$
  select private.notify_member(
    auth.uid(), notice.key, 'system', r.title, r.body, 'system', r.id::text,
    jsonb_build_object(
      'pipeline_type', 'app_update', 'release_id', r.id, 'published_at', r.published_at,
      'cta_label', coalesce(nullif(btrim(r.cta_label), ''),
        case r.platform when 'web' then 'Refresh app' else 'View what’s new' end),
      'deep_link', coalesce(nullif(btrim(r.cta_route), ''), 'oravine://home'),
      'platform', r.platform, 'version', r.version, 'build_number', r.build_number,
      'git_sha', coalesce(r.git_sha, 'unknown'), 'is_personal', true),
    p_is_news => false, p_push_every => null)
  from public.app_releases r
  cross join lateral (
    select concat_ws(':', 'app_update', r.platform, r.version, r.build_number, coalesce(nullif(btrim(r.git_sha), ''), 'unknown'))
  ) as notice (key)
  where r.id = p_release_id and r.is_active and r.published_at <= now()
    and not exists (
      select from public.user_notifications n
      where n.user_id = auth.uid() and n.metadata ->> 'notification_key' = notice.key);
$$;
