-- Guides to a city. They are curators' lists of events and places.

create table public.curated_lists (
  id uuid primary key default gen_random_uuid(),
  curator_entity_id uuid references public.public_entities (id) on delete cascade,
  title text not null check (char_length(btrim(title)) between 1 and 120),
  description text check (char_length(description) <= 2000),
  city_key text references public.discovery_cities,
  -- Null for a draft. The server sets the time, so that neither a wrong clock nor a forged time keeps a list on top.
  published_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),

  -- Only the server writes these columns.
  cover_image_url text,
  source_url text,
  editorial_status text not null default 'open' check (editorial_status in ('open', 'needs_review', 'approved', 'rejected'))
);
create index curated_lists_city_idx on public.curated_lists (city_key, published_at desc);
create index curated_lists_curator_idx on public.curated_lists (curator_entity_id);
create index curated_lists_title_trgm_idx on public.curated_lists using gin (title extensions.gin_trgm_ops)
  where published_at is not null;

create table public.curated_list_items (
  list_id uuid not null references public.curated_lists (id) on delete cascade,
  event_id uuid not null references public.watch_events (id) on delete cascade,
  position integer not null default 0,
  curator_note text check (char_length(curator_note) <= 500),
  source_url text,
  updated_at timestamptz not null default now(),
  primary key (list_id, event_id)
);
create index curated_list_items_event_idx on public.curated_list_items (event_id);

create table public.curated_list_venue_items (
  list_id uuid not null references public.curated_lists (id) on delete cascade,
  watch_place_id uuid not null references public.watch_places (id) on delete cascade,
  position integer not null default 0,
  curator_note text check (char_length(curator_note) <= 500),
  source_url text,
  updated_at timestamptz not null default now(),
  primary key (list_id, watch_place_id)
);
create index curated_list_venue_items_place_idx on public.curated_list_venue_items (watch_place_id);

-- Staff's approval and tags of a published list, for the collections on the home screen.
create table public.curated_list_discovery_metadata (
  list_id uuid primary key references public.curated_lists (id) on delete cascade,
  publisher_type text not null default 'community' check (publisher_type in ('oravine', 'community')),
  editorial_status text not null default 'needs_review'
    check (editorial_status in ('approved', 'needs_review', 'rejected')),
  category_tags text[] not null default '{}',
  genre_tags text[] not null default '{}',
  vibe_tags text[] not null default '{}',
  country_code text
);

-- Links to events that curators didn't find in the app. Staff look at the links, and the server never opens them.
create table public.curator_event_link_submissions (
  id uuid primary key default gen_random_uuid(),
  list_id uuid not null references public.curated_lists (id) on delete cascade,
  source_url text not null check (source_url ~ '^https://\S+$' and char_length(source_url) <= 2048),
  normalized_url text not null check (normalized_url ~ '^https://\S+$' and char_length(normalized_url) <= 2048),
  status text not null default 'pending'
    check (status in ('pending', 'needs_review', 'matched_existing', 'approved_and_ingested', 'rejected')),
  resolved_event_id uuid references public.watch_events (id) on delete set null,
  public_feedback text,
  created_at timestamptz not null default now(),
  unique (list_id, normalized_url)
);
create index curator_event_link_submissions_event_idx on public.curator_event_link_submissions (resolved_event_id);

-- Curators ------------------------------------------------------------------------------------

create function private.curates_entity(p_entity_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.public_entities entity
    join public.entity_roles role on role.public_entity_id = entity.id and role.role = 'curator'
    where entity.id = p_entity_id and entity.claimed_by_user_id = (select auth.uid())
      and entity.status = 'active' and entity.entity_type in ('organization', 'person'));
end $$;

create function private.curates_list(p_list_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.curates_entity((select curator_entity_id from public.curated_lists where id = p_list_id));
end $$;

create function private.is_listable_event(p_event_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.watch_events
    where id = p_event_id and is_listed and effective_ends_at >= now());
$$;

create function private.is_listed_place(p_place_id uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.watch_places where id = p_place_id and is_listed);
$$;

-- Curators' writes ----------------------------------------------------------------------------

-- Deletes the decisions of staff about a list, because they have seen only its old texts. Staff then decide again.
create function private.forget_list_decisions(p_list_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  delete from public.curated_list_discovery_metadata where list_id = p_list_id;
  delete from private.roundup_decisions where list_id = p_list_id;
end $$;
revoke execute on function private.forget_list_decisions from anon, authenticated;

create function private.guard_curated_list() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'INSERT' then
    if (select count(*) from public.curated_lists where curator_entity_id = new.curator_entity_id) >= 100 then
      raise exception 'too_many_lists' using errcode = '22023';
    end if;
    perform private.enforce_rate_limit('create_curated_list', 30, interval '1 hour');
    new.published_at := null;
  else
    new.curator_entity_id := old.curator_entity_id;
    new.updated_at := now();
    if (new.title, new.description, new.city_key) is distinct from (old.title, old.description, old.city_key) then
      perform private.forget_list_decisions(new.id);
    end if;
    if new.published_at is not null and old.published_at is null then
      if not exists (
          select from public.curated_list_items where list_id = new.id and private.is_listable_event(event_id))
        and not exists (
          select from public.curated_list_venue_items
          where list_id = new.id and private.is_listed_place(watch_place_id)) then
        raise exception 'publish_not_ready' using errcode = '22023';
      end if;
      new.published_at := now();
    elsif new.published_at is not null then
      new.published_at := old.published_at;
    end if;
  end if;
  new.title := private.admit_text(new.title);
  new.description := private.admit_text(new.description);
  return new;
end $$;

create trigger guard_write before insert or update of title, description, city_key, published_at, curator_entity_id
  on public.curated_lists
  for each row when (private.is_client_write()) execute function private.guard_curated_list();

create function private.guard_curated_item() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'UPDATE'
    and (to_jsonb(old) ->> 'list_id', coalesce(to_jsonb(old) ->> 'event_id', to_jsonb(old) ->> 'watch_place_id'))
    is distinct from (to_jsonb(new) ->> 'list_id', coalesce(to_jsonb(new) ->> 'event_id', to_jsonb(new) ->> 'watch_place_id')) then
    raise exception 'item_cannot_move' using errcode = '42501';
  end if;
  if tg_op = 'INSERT' then
    perform private.enforce_rate_limit('add_curated_item', 600, interval '1 hour');
    if tg_table_name = 'curated_list_items' then
      if not private.is_listable_event((to_jsonb(new) ->> 'event_id')::uuid) then
        raise exception 'event_not_listable' using errcode = '22023';
      elsif (
        select count(*) from public.curated_list_items item
        join public.watch_events event on event.id = item.event_id and event.effective_ends_at > now()
        where item.list_id = new.list_id) >= 200 then
        raise exception 'list_is_full' using errcode = '22023';
      end if;
    elsif not private.is_listed_place((to_jsonb(new) ->> 'watch_place_id')::uuid) then
      raise exception 'place_not_listed' using errcode = '22023';
    elsif (select count(*) from public.curated_list_venue_items where list_id = new.list_id) >= 200 then
      raise exception 'list_is_full' using errcode = '22023';
    end if;
  end if;
  new.curator_note := private.admit_text(new.curator_note);
  if new.curator_note <> '' and new.curator_note is distinct from old.curator_note then
    perform private.forget_list_decisions(new.list_id);
  end if;
  new.updated_at := now();
  return new;
end $$;

create trigger guard_write before insert or update on public.curated_list_items
  for each row when (private.is_client_write()) execute function private.guard_curated_item();
create trigger guard_write before insert or update on public.curated_list_venue_items
  for each row when (private.is_client_write()) execute function private.guard_curated_item();
create trigger limit_rate before insert on public.curator_event_link_submissions
  for each row when (private.is_client_write()) execute function private.limit_hourly_inserts('submit_curator_link', 60);

-- Row-level security --------------------------------------------------------------------------

alter table public.curated_lists enable row level security;
alter table public.curated_list_items enable row level security;
alter table public.curated_list_venue_items enable row level security;
alter table public.curated_list_discovery_metadata enable row level security;
alter table public.curator_event_link_submissions enable row level security;
revoke all on public.curated_lists, public.curated_list_items, public.curated_list_venue_items,
  public.curated_list_discovery_metadata, public.curator_event_link_submissions from anon, authenticated;
grant select on public.curated_lists, public.curated_list_items, public.curated_list_venue_items,
  public.curated_list_discovery_metadata to anon, authenticated;
grant
  insert (id, curator_entity_id, title, description, city_key, published_at),
  update (title, description, city_key, published_at, updated_at),
  delete
on public.curated_lists to authenticated;
grant
  insert (list_id, event_id, position, curator_note, updated_at),
  update (list_id, event_id, position, curator_note, updated_at),
  delete
on public.curated_list_items to authenticated;
grant
  insert (list_id, watch_place_id, position, curator_note, updated_at),
  update (list_id, watch_place_id, position, curator_note, updated_at),
  delete
on public.curated_list_venue_items to authenticated;
grant select, insert (list_id, source_url, normalized_url) on public.curator_event_link_submissions to authenticated;

create policy "Anyone reads published lists, and curators their own" on public.curated_lists
  for select to anon, authenticated
  using ((published_at <= now() and editorial_status <> 'rejected') or private.curates_entity(curator_entity_id));
create policy "Curators make lists" on public.curated_lists for insert to authenticated
  with check (private.curates_entity(curator_entity_id));
create policy "Curators change their lists" on public.curated_lists for update to authenticated
  using (private.curates_entity(curator_entity_id)) with check (private.curates_entity(curator_entity_id));
create policy "Curators delete their lists" on public.curated_lists for delete to authenticated
  using (private.curates_entity(curator_entity_id));

create policy "Items are visible if their list and their event are" on public.curated_list_items
  for select to anon, authenticated
  using ((select true from public.curated_lists where id = list_id) and private.can_see_event(event_id));
create policy "Curators add items" on public.curated_list_items for insert to authenticated
  with check (private.curates_list(list_id));
create policy "Curators change items" on public.curated_list_items for update to authenticated
  using (private.curates_list(list_id)) with check (private.curates_list(list_id));
create policy "Curators remove items" on public.curated_list_items for delete to authenticated
  using (private.curates_list(list_id));

create policy "Places are visible if their list is" on public.curated_list_venue_items for select to anon, authenticated
  using ((select true from public.curated_lists where id = list_id));
create policy "Curators add places" on public.curated_list_venue_items for insert to authenticated
  with check (private.curates_list(list_id));
create policy "Curators change places" on public.curated_list_venue_items for update to authenticated
  using (private.curates_list(list_id)) with check (private.curates_list(list_id));
create policy "Curators remove places" on public.curated_list_venue_items for delete to authenticated
  using (private.curates_list(list_id));

create policy "Anyone reads approved metadata of published lists" on public.curated_list_discovery_metadata
  for select to anon, authenticated
  using (editorial_status = 'approved' and (select published_at is not null from public.curated_lists where id = list_id));

create policy "Curators read the links they sent" on public.curator_event_link_submissions for select to authenticated
  using (private.curates_list(list_id));
create policy "Curators send links" on public.curator_event_link_submissions for insert to authenticated
  with check (private.curates_list(list_id));

-- Counts and cards ----------------------------------------------------------------------------

create function public.get_curator_follower_count(p_entity_id uuid) returns integer
language sql stable security definer set search_path = '' as $$
  select follower_count from public.public_entities where id = p_entity_id and private.curates_entity(id);
$$;

-- For speed, this checks the caller's rights once, and not again for each event.
create function public.get_curator_event_count(p_entity_id uuid) returns integer
language plpgsql stable security definer set search_path = '' as $$
begin
  if not private.curates_entity(p_entity_id) then
    return null;
  end if;
  return (
    select count(distinct event.id) from public.curated_lists list
    join public.curated_list_items item on item.list_id = list.id
    join public.watch_events event on event.id = item.event_id
    where list.curator_entity_id = p_entity_id and list.published_at is not null and list.editorial_status <> 'rejected'
      and event.is_listed and event.effective_ends_at >= now());
end $$;

-- Past events stay in the list, but aren't shown.
create function private.count_shown_items(p_list_id uuid) returns integer
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    select count(*) from public.curated_list_items item
    join public.watch_events event on event.id = item.event_id
    where item.list_id = p_list_id and event.is_listed and event.effective_ends_at >= now()
  ) + (
    select count(*) from public.curated_list_venue_items item
    join public.watch_places place on place.id = item.watch_place_id
    where item.list_id = p_list_id and place.is_listed);
end $$;

-- Whether count_shown_items is above zero. This is faster than counting, because it stops at the first item.
create function private.holds_shown_items(p_list_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.curated_list_venue_items item
    join public.watch_places place on place.id = item.watch_place_id
    where item.list_id = p_list_id and place.is_listed
  ) or exists (
    select from public.curated_list_items item
    join public.watch_events event on event.id = item.event_id
    where item.list_id = p_list_id and event.is_listed and event.effective_ends_at >= now());
end $$;

create view public.curated_list_cards with (security_invoker) as
select list.id, list.title, list.description, list.city_key, list.cover_image_url, list.source_url, list.published_at,
  list.curator_entity_id, curator.name as curator_name, curator.entity_type as curator_entity_type,
  curator.claimed_by_user_id as curator_claimed_by_user_id, private.count_shown_items(list.id) as item_count,
  private.holds_shown_items(list.id) as holds_items, list.editorial_status = 'rejected' as is_hidden
from public.curated_lists list
join public.public_entities curator on curator.id = list.curator_entity_id;
revoke all on public.curated_list_cards from anon, authenticated;
grant select on public.curated_list_cards to anon, authenticated;
