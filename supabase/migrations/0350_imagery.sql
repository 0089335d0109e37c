-- Pictures for events. Anyone may see the pictures, and only the service role may write them.

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('event-images', 'event-images', true, 10485760, array['image/jpeg', 'image/png', 'image/webp']);

-- A row with the tag 'fallback_catalog' replaces the app's built-in picture whose key is the row's slug. This needs no
-- new release of the app.
create table public.event_images (
  id uuid primary key default gen_random_uuid(),
  slug text not null unique check (btrim(slug) <> ''),
  public_url text not null check (public_url ~* '^https?://\S+$'),
  tags text[] not null default '{}',
  created_at timestamptz not null default now()
);
create index event_images_tags_idx on public.event_images using gin (tags);

alter table public.event_images enable row level security;
revoke all on public.event_images from anon, authenticated;
grant select on public.event_images to anon, authenticated;
create policy "Anyone reads artwork" on public.event_images for select to anon, authenticated using (true);
