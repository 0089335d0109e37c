-- The updates that professional profiles publish for their followers.

create table public.promoter_updates (
  id uuid primary key default gen_random_uuid(),
  entity_id uuid not null references public.public_entities (id) on delete cascade,
  author_user_id uuid references auth.users (id) on delete set null,
  body text not null check (char_length(btrim(body)) between 1 and 2000),
  published_at timestamptz default now(),
  created_at timestamptz not null default now()
);
create index promoter_updates_entity_idx on public.promoter_updates (entity_id, published_at desc);
create index promoter_updates_author_idx on public.promoter_updates (author_user_id);

create table public.promoter_update_events (
  update_id uuid not null references public.promoter_updates (id) on delete cascade,
  event_id uuid not null references public.watch_events (id) on delete cascade,
  primary key (update_id, event_id)
);
create index promoter_update_events_event_idx on public.promoter_update_events (event_id);

alter table public.promoter_updates enable row level security;
alter table public.promoter_update_events enable row level security;
revoke all on public.promoter_updates, public.promoter_update_events from anon, authenticated;
grant select on public.promoter_updates, public.promoter_update_events to anon, authenticated;
create policy "Anyone reads published updates" on public.promoter_updates for select to anon, authenticated
  using (
    published_at <= now()
    and (select status <> 'removed' from public.public_entities where id = entity_id));
create policy "Events of updates are visible if the event itself is" on public.promoter_update_events
  for select to anon, authenticated using (private.can_see_event(event_id));

create function public.publish_promoter_update(
  p_entity_id uuid, p_body text, p_event_ids uuid[] default '{}',
  p_publication_id uuid default gen_random_uuid(), p_attempt bigint default 1
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_events uuid[] := coalesce((select array_agg(distinct id order by id) from unnest(p_event_ids) as id), '{}');
  v_sent uuid[];
  v_id uuid;
begin
  if not private.manages_entity(p_entity_id) then
    raise exception 'not_authorized' using errcode = '42501';
  elsif cardinality(v_events) > 20 or exists (
    select from unnest(v_events) as attached (event_id)
    where not exists (
      select from public.event_entities credit join public.watch_events event on event.id = credit.event_id
      where credit.event_id = attached.event_id and credit.public_entity_id = p_entity_id and event.is_released)
  ) then
    raise exception 'event_not_linked_to_entity' using errcode = '22023';
  end if;

  v_sent := private.begin_publication(
    p_publication_id, p_attempt, jsonb_build_array(p_entity_id, btrim(p_body), v_events));
  if v_sent is not null then
    return v_sent[1];
  end if;

  perform private.enforce_rate_limit('publish_promoter_update', 20, interval '1 hour');
  insert into public.promoter_updates (entity_id, author_user_id, body)
  values (p_entity_id, auth.uid(), private.admit_text(btrim(p_body)))
  returning id into v_id;
  insert into public.promoter_update_events select v_id, id from unnest(v_events) as id;
  perform private.keep_publication(p_publication_id, array[v_id]);
  return v_id;
end $$;
