-- Organizations and venues approved as partners, and the events that may name them. Only the server writes these.

create table public.partner_entity_approvals (
  public_entity_id uuid primary key references public.public_entities (id) on delete cascade,
  approval_status text not null default 'pending' check (approval_status in ('pending', 'approved', 'revoked')),
  approved_at timestamptz,
  spotlight_enabled boolean not null default false,
  spotlight_city_key text,
  spotlight_image_url text
);
create index partner_entity_approvals_spotlight_idx on public.partner_entity_approvals (spotlight_city_key)
  where spotlight_enabled;

create table public.partner_event_attribution_approvals (
  event_id uuid not null references public.watch_events (id) on delete cascade,
  public_entity_id uuid not null references public.public_entities (id) on delete cascade,
  approval_status text not null default 'pending' check (approval_status in ('pending', 'approved', 'revoked')),
  approved_at timestamptz,
  primary key (event_id, public_entity_id)
);
create index partner_event_attribution_entity_idx on public.partner_event_attribution_approvals (public_entity_id);

alter table public.partner_entity_approvals enable row level security;
alter table public.partner_event_attribution_approvals enable row level security;
revoke all on public.partner_entity_approvals, public.partner_event_attribution_approvals from anon, authenticated;
grant select on public.partner_entity_approvals, public.partner_event_attribution_approvals to anon, authenticated;

create policy "Anyone reads approvals that are in effect" on public.partner_entity_approvals
  for select to anon, authenticated
  using (approval_status = 'approved' and approved_at <= now());
create policy "Attributions in effect are visible if their event is" on public.partner_event_attribution_approvals
  for select to anon, authenticated
  using (approval_status = 'approved' and approved_at <= now() and private.can_see_event(event_id));
