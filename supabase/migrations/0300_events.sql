-- Events, their hosts, credits and saves, and who may see what of them.

create table public.watch_events (
  id uuid primary key default gen_random_uuid(),
  -- Null for an imported listing.
  created_by uuid references auth.users (id) on delete cascade,
  title text not null check (char_length(title) between 1 and 300),
  display_title text,
  description text check (char_length(description) <= 10000),

  starts_at timestamptz,
  ends_at timestamptz,
  previous_starts_at timestamptz,
  -- Derived: the end, or four hours after the start; never more than a day unless it is a festival. An event that is
  -- declared over has ended by then.
  effective_ends_at timestamptz,
  timezone text,

  status text not null default 'published' check (status in (
    'draft', 'pending_review', 'published', 'scheduled', 'live', 'rescheduled', 'postponed', 'sold_out', 'full',
    'ended', 'completed', 'archived', 'cancelled', 'hidden', 'deleted', 'removed'
  )),
  review_status text not null default 'approved' check (review_status in (
    'approved', 'needs_review', 'needs_city_review', 'user_submitted', 'pending_review', 'quarantined', 'rejected'
  )),
  -- 'event_only' is an unlisted event.
  visibility text not null default 'public' check (visibility in ('public', 'event_only', 'private')),
  hidden_reason text,
  deleted_at timestamptz,
  duplicate_of_event_id uuid references public.watch_events (id) on delete set null,
  dedupe_status text not null default 'active' check (dedupe_status in ('active', 'merged', 'archived')),
  -- Was released, and waits while a change is reviewed. Meanwhile it is open to its hosts and to who holds a place.
  awaits_change_review boolean not null default false,
  -- Past review, and neither a draft nor withdrawn: open to its audience.
  is_released boolean not null generated always as (
    review_status = 'approved' and deleted_at is null
    and status not in ('draft', 'pending_review', 'hidden', 'deleted', 'removed')
  ) stored,
  -- Released to everyone. Feed, map and search queries filter on this to reach their indexes.
  is_public boolean not null generated always as (
    visibility = 'public' and review_status = 'approved' and deleted_at is null
    and status not in ('draft', 'pending_review', 'hidden', 'deleted', 'removed')
  ) stored,
  -- Not called off. With an end that is ahead, an event is on or still to come: see is_event_open.
  takes_place boolean not null generated always as (status not in ('cancelled', 'postponed')) stored,
  -- Public, takes place, and is no copy of another listing. Whatever lists or counts events for everyone asks for this,
  -- and nearly always for an end that is ahead.
  is_listed boolean not null generated always as (
    visibility = 'public' and review_status = 'approved' and deleted_at is null
    and duplicate_of_event_id is null and dedupe_status = 'active'
    and status not in ('draft', 'pending_review', 'hidden', 'deleted', 'removed', 'cancelled', 'postponed')
  ) stored,

  watch_place_id uuid references public.watch_places (id) on delete set null,
  venue_name text check (char_length(venue_name) <= 300),
  display_venue_name text,
  source_venue_name text,
  venue_address text,
  neighborhood text,
  city_name text check (char_length(city_name) <= 120),
  city_key text check (char_length(city_key) <= 120),
  country_code text,
  metro_key text,
  admin1_key text,
  borough_key text,
  neighborhood_key text,
  -- The place's position when the event has a place, so that box queries need no join.
  lat double precision,
  lng double precision,
  location_source text,
  location_confidence double precision check (location_confidence between 0 and 1),
  -- The columns above are then only approximate, and event_exact_locations holds the rest.
  is_location_hidden boolean not null default false,

  event_category text,
  event_subcategory text,
  -- An array type admits nested lists too, and one such row would fail every search that passed over it.
  vibe_tags text[] not null default '{}' check (array_ndims(vibe_tags) = 1),
  feature_tags text[] not null default '{}',
  audience_tags text[] not null default '{}' check (array_ndims(audience_tags) = 1),
  is_world_cup_event boolean not null default false,
  is_general_event boolean not null default true,
  match_id uuid references public.matches (id) on delete set null,
  is_festival_hub boolean not null default false,
  discovery_entity_kind text,
  parent_festival_event_id uuid references public.watch_events (id) on delete set null,

  source text,
  source_name text,
  source_url text,
  source_event_id text,
  external_event_id text,
  source_payload jsonb not null default '{}' check (jsonb_typeof(source_payload) = 'object'),
  organizer_id uuid references public.organizers (id) on delete set null,
  organizer_name text,
  ticket_url text,
  ticket_required boolean,
  ticket_price_text text,

  image_url text,
  image_is_fallback boolean not null default false,
  image_source text,
  image_status text,
  fallback_image_key text,
  creator_media_asset_id uuid,

  verification_status text not null default 'unverified' check (verification_status in (
    'unverified', 'pending', 'community_confirmed', 'verified_host', 'venue_verified', 'partner', 'official',
    'official_verified', 'rejected'
  )),
  verification_requested_at timestamptz,
  trust_badge text check (trust_badge in (
    'official_fan_zone', 'partner_spot', 'venue_verified', 'verified_host', 'community_confirmed', 'community_event',
    'user_event', 'verification_pending', 'pending_review'
  )),
  official_source text,
  community_confirmed_at timestamptz,
  official_verified_at timestamptz,
  venue_verified_at timestamptz,
  local_pick boolean not null default false,
  curator_pick boolean not null default false,
  trust_score double precision check (trust_score between 0 and 1),

  listed_capacity integer check (listed_capacity between 1 and 100000),
  rsvp_closes_at timestamptz,
  plus_ones_allowed boolean not null default false,
  guest_approval_required boolean not null default false,
  hide_guest_list boolean not null default false,

  -- Kept by the triggers of the tables that they count.
  going_count integer not null default 0 check (going_count >= 0),
  maybe_count integer not null default 0 check (maybe_count >= 0),
  -- Those who are going, with whom they bring.
  taken_places integer not null default 0 check (taken_places >= 0),
  -- Marked so by its host, or without a free place.
  is_full boolean not null generated always as (status = 'full' or coalesce(taken_places >= listed_capacity, false)) stored,
  checkin_count integer not null default 0 check (checkin_count >= 0),
  save_count integer not null default 0 check (save_count >= 0),
  like_count integer not null default 0 check (like_count >= 0),
  comment_count integer not null default 0 check (comment_count >= 0),
  commenter_count integer not null default 0 check (commenter_count >= 0),
  repost_count integer not null default 0 check (repost_count >= 0),
  view_count integer not null default 0 check (view_count >= 0),

  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
)
-- Lists and counts of events come from an index alone only where a vacuum followed the last change of a page, and every
-- like or view changes one. So it follows each hundredth row, and not each fifth.
with (fillfactor = 90, autovacuum_vacuum_scale_factor = 0.01, autovacuum_vacuum_insert_scale_factor = 0.01);

create index watch_events_city_start_idx on public.watch_events (city_key, starts_at);
create index watch_events_city_end_idx on public.watch_events (city_key, effective_ends_at, starts_at) where is_listed;
create index watch_events_start_idx on public.watch_events (starts_at);
create index watch_events_end_idx on public.watch_events (effective_ends_at) where is_listed;
create index watch_events_box_idx on public.watch_events (lat, lng, effective_ends_at) where is_listed;
create index watch_events_title_trgm_idx on public.watch_events using gin (title extensions.gin_trgm_ops)
  where is_listed;
create index watch_events_city_name_idx on public.watch_events (lower(city_name), starts_at) where is_listed;
create index watch_events_world_cup_idx on public.watch_events (city_key, starts_at, effective_ends_at)
  where is_world_cup_event is true or match_id is not null;
create index watch_events_place_idx on public.watch_events (watch_place_id, starts_at);
create index watch_events_creator_idx on public.watch_events (created_by, starts_at desc);
create index watch_events_match_idx on public.watch_events (match_id);
create index watch_events_organizer_idx on public.watch_events (organizer_id);
create index watch_events_organizer_name_idx on public.watch_events (organizer_name);
create index watch_events_festival_idx on public.watch_events (parent_festival_event_id);
create index watch_events_duplicate_idx on public.watch_events (duplicate_of_event_id);
create index watch_events_source_id_idx on public.watch_events (source_event_id) where source_event_id is not null;
create index watch_events_external_id_idx on public.watch_events (external_event_id)
  where external_event_id is not null;
create index watch_events_source_url_idx on public.watch_events using hash (source_url);
create index watch_events_ticket_url_idx on public.watch_events using hash (ticket_url);
-- A publish that is retried after a lost reply cannot make a second event.
create unique index watch_events_publish_id_idx
  on public.watch_events (created_by, (source_payload ->> 'client_publish_id'))
  where source_payload ->> 'client_publish_id' is not null;

create table public.event_exact_locations (
  -- Deferred, because the row is written just before its event.
  event_id uuid primary key references public.watch_events (id) on delete cascade deferrable initially deferred,
  venue_name text,
  venue_address text,
  lat double precision,
  lng double precision,
  -- The `location` member of the source payload, as the host sent it.
  picked_location jsonb
);

create table public.event_hosts (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.watch_events (id) on delete cascade,
  user_id uuid not null references auth.users (id) on delete cascade,
  role text not null default 'host' check (role in ('owner', 'host', 'promoter')),
  invite_status text not null default 'accepted' check (invite_status in ('pending', 'accepted', 'declined')),
  can_edit_details boolean not null default false,
  can_manage_guests boolean not null default false,
  can_send_blasts boolean not null default false,
  -- Nobody asks whom the creator names, so the host's announcements reach them only from then on.
  has_opened boolean not null default false,
  created_at timestamptz not null default now(),
  unique (event_id, user_id)
);
create index event_hosts_user_idx on public.event_hosts (user_id);

create table public.event_entities (
  event_id uuid not null references public.watch_events (id) on delete cascade,
  public_entity_id uuid not null references public.public_entities (id) on delete cascade,
  role text not null check (role in ('artist', 'venue', 'series', 'curator', 'organizer', 'promoter', 'host')),
  billing_order integer,
  performance_role text,
  attribution_type text,
  organizer_role text,
  primary key (event_id, public_entity_id, role)
);
create index event_entities_entity_idx on public.event_entities (public_entity_id, role);

create table public.event_saves (
  user_id uuid not null references auth.users (id) on delete cascade,
  event_id uuid not null references public.watch_events (id) on delete cascade,
  created_at timestamptz not null default now(),
  primary key (user_id, event_id)
);
create index event_saves_event_idx on public.event_saves (event_id);

-- Still ahead or on, for its audience. Whoever held a place keeps it while a change is reviewed.
-- The app's resolveEventLifecycle draws the same line, and a test holds the two together.
create function private.is_event_open(p_event public.watch_events) returns boolean
language sql stable as $$
  select (p_event.is_released or p_event.awaits_change_review) and p_event.takes_place
    and coalesce(p_event.effective_ends_at >= now(), false);
$$;

-- An event and, once it was merged, the listing that stands for it. What somebody was told of the first also ends with the
-- second.
create function private.listings_of(p_event_id uuid) returns setof public.watch_events
language sql stable as $$
  select * from public.watch_events
  where id in (p_event_id, (select duplicate_of_event_id from public.watch_events where id = p_event_id));
$$;

-- Access. Each function answers for the caller unless somebody else is named, and never null. ---

-- Who hosts an event now: its creator and the co-hosts, whose row goes with a removal or a block. With a right ('edit',
-- 'guests' or 'announce'), only a co-host who was granted it.
create function private.hosts_event(p_event_id uuid, p_right text default null, p_user_id uuid default auth.uid())
returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.created_event(p_event_id, p_user_id)
    or exists (
      select from public.event_hosts
      where event_id = p_event_id and user_id = p_user_id and invite_status = 'accepted'
        and case p_right
          when 'edit' then can_edit_details
          when 'guests' then can_manage_guests
          when 'announce' then can_send_blasts
          else p_right is null and role <> 'promoter'
        end
    );
end $$;

create function private.created_event(p_event_id uuid, p_user_id uuid default auth.uid()) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.watch_events where id = p_event_id and created_by = p_user_id);
end $$;

-- Going or maybe, and let in. Like the next functions, it reads tables of the two migrations that follow.
create function private.attends_event(p_event_id uuid, p_user_id uuid default auth.uid()) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.event_rsvps
    where event_id = p_event_id and user_id = p_user_id
      and status in ('going', 'maybe') and approval_status in ('approved', 'auto_approved'));
end $$;

-- A host refused the member's answer.
create function private.was_turned_away(p_event_id uuid, p_user_id uuid default auth.uid()) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.event_rsvps where event_id = p_event_id and user_id = p_user_id and approval_status = 'denied'
  ) and not private.hosts_event(p_event_id, p_user_id => p_user_id);
end $$;

-- Invited, or let in by a token. An event may turn private after anyone could invite others. So a private event's
-- invites count only from its hosts, and a link counts only while the event is unlisted.
create function private.is_invited(p_event_id uuid, p_visibility text, p_user_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
      select from public.event_invites
      where event_id = p_event_id and invitee_id = p_user_id and status in ('pending', 'accepted')
        and (is_from_host or p_visibility <> 'private'))
    or exists (
      select from private.event_token_redemptions
      where event_id = p_event_id and user_id = p_user_id and (kind = 'email' or p_visibility = 'event_only'));
end $$;

-- Whether an answer holds a place at its event, or waits for one. "Not going" doesn't, and neither does one that waits for
-- the host of a private event: it may be from when the event was public.
create function private.holds_answer(p_status text, p_approval_status text, p_visibility text) returns boolean
language sql immutable as $$
  select p_status <> 'not_going' and p_approval_status <> 'denied'
    and (p_approval_status <> 'pending' or p_visibility <> 'private');
$$;

-- A host or promoter.
create function private.is_on_team(p_event_id uuid, p_user_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.created_event(p_event_id, p_user_id) or exists (
    select from public.event_hosts where event_id = p_event_id and user_id = p_user_id and invite_status <> 'declined');
end $$;

-- On the event's team; or invited or holding an answer, with no block between them and the creator.
create function private.is_event_guest(p_event_id uuid, p_creator_id uuid, p_visibility text, p_user_id uuid)
returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return p_user_id is not null and (private.is_on_team(p_event_id, p_user_id) or (
    (
      exists (
        select from public.event_rsvps
        where event_id = p_event_id and user_id = p_user_id
          and private.holds_answer(status, approval_status, p_visibility))
      or private.is_invited(p_event_id, p_visibility, p_user_id)
    ) and not private.is_blocked(p_creator_id, p_user_id)));
end $$;

-- Keeps an event while a change to it is reviewed, though it has left every list: whoever would keep it if it turned
-- private.
create function private.keeps_reviewed_event(p_event public.watch_events, p_user_id uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return p_event.awaits_change_review and private.is_event_guest(p_event.id, p_event.created_by, 'private', p_user_id);
end $$;

-- A published hospitality listing has a room like an event's, open to everyone. Its table comes in a later migration.
create function private.is_open_listing(p_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.hospitality_events where id = p_id and is_published);
end $$;

-- May take part: the room, RSVPs, comments, media. Not even its creator may before the event first passed review. While a
-- change is reviewed, that is whoever would keep the event if it turned private, or `p_despite_review` everyone as before.
create function private.can_access_event(
  p_event_id uuid, p_user_id uuid default auth.uid(), p_despite_review boolean default false
) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.watch_events e
    where e.id = p_event_id and (e.is_public or (
      (e.is_released or e.awaits_change_review) and (
        (p_despite_review and e.visibility = 'public')
        or (
          private.is_event_guest(
            e.id, e.created_by, case when e.is_released or p_despite_review then e.visibility else 'private' end, p_user_id)
          and not private.was_turned_away(e.id, p_user_id)))))
  ) or private.is_open_listing(p_event_id);
end $$;

-- May read the event's row: whoever may take part, an invited guest who was turned away, and its hosts at any stage.
create function private.can_see_event(p_event_id uuid, p_user_id uuid default auth.uid()) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.watch_events e
    where e.id = p_event_id and case when e.is_released
      then e.is_public or private.is_event_guest(e.id, e.created_by, e.visibility, p_user_id)
      else private.keeps_reviewed_event(e, p_user_id) end
  ) or private.hosts_event(p_event_id, p_user_id => p_user_id) or private.is_open_listing(p_event_id);
end $$;

-- What a member opened or posted at an event reaches others only while both may take part in it. Otherwise it would tell
-- its author about the guests of an event that has turned private since. It goes on while a change to the event is reviewed.
create function private.shares_event(p_event_id uuid, p_author_id uuid, p_user_id uuid default auth.uid()) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.watch_events where id = p_event_id and is_public)
    or (private.can_access_event(p_event_id, p_user_id, true) and private.can_access_event(p_event_id, p_author_id, true));
end $$;

create function public.can_access_event(p_event_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select private.can_access_event(p_event_id);
$$;
grant execute on function public.can_access_event to anon;

-- Whether an address such as "Calle Durango 123, 06700 Ciudad de México" holds the number of a house.
-- It takes out the other numbers of up to four digits first. Five digits are a postcode, unless the name of a street
-- or the actual postcode follows. The app's hasHouseNumber is the same.
create function private.has_house_number(p_address text) returns boolean
language sql immutable set search_path = '' as $$
  select coalesce(
    regexp_replace(
      p_address,
      '\y(?:'
        -- Calle 60, 4e Avenue, 1a Sección
        '(?:calle|c\.|carrera|cra\.?|avenida|eje|ruta|carretera|route|highway|hwy) \d{1,3}'
        '|\d+e (?:av|rue|arr)\S*|\d+[aª] (?:avenida|calle|secc)\S*'
        -- Av. 5 de Mayo, Rue du 8 Mai 1945
        '|\d{1,2}º? de (?:enero|janeiro|fe[bv]\S+ro|mar[zç]o|abril|ma[yi]o|jun[ih]o|jul[ih]o|agosto|\S+br[eo])'
        '|du \d{1,2} \S+(?: \d{4})?'
        -- 1070-051 Lisboa
        '|\d{4}-\d{3}'
      ')(?![a-z0-9])',
      '', 'gi'
    ) ~* (
      '(?:^|[^a-z0-9-])(?:\d{1,4}(?:bis|ter|[a-z])?(?![a-z0-9è])|\d{5,6}(?='
        '\D.*\d{5}|,?[^,]* (?:st|street|ave?|avenue|rd|road|blvd|boul|boulevard|ln|lane|dr|drive|way|pl|place|ct|court|rue'
        '|trl|trail|cir|circle|ter|terrace|pkwy|parkway|loop|cv|cove)\y))'
    ),
    false);
$$;

-- Somewhere that is not a listed place, and is called "12 Oak Lane" or has a house's address, is taken to be a home.
create function private.is_home_address(p_watch_place_id uuid, p_venue_name text, p_address text) returns boolean
language sql immutable set search_path = '' as $$
  select p_watch_place_id is null
    and (coalesce(p_venue_name, '') ~ '^\s*\d{1,6}\s+\S' or private.has_house_number(p_address));
$$;

-- A home or a private event's place is for those who were let in; an unlisted one's for all its guests.
-- Anyone may answer a public event, so a block with its creator is asked about here too.
create function private.can_view_exact_location(p_event_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.hosts_event(p_event_id) or exists (
    select from public.watch_events e
    left join public.event_exact_locations exact on exact.event_id = e.id
    where e.id = p_event_id and private.can_access_event(e.id) and (
      not e.is_location_hidden
      or (private.attends_event(e.id) and not private.is_blocked(e.created_by, (select auth.uid())))
      or (e.visibility = 'event_only' and not private.is_home_address(e.watch_place_id, exact.venue_name, exact.venue_address))
    )
  );
end $$;

-- What members write --------------------------------------------------------------------------

create function private.creator_trust_level(p_user_id uuid) returns text
language sql stable security definer set search_path = '' as $$
  select case (select role from public.profiles where id = p_user_id)
    when 'founder' then 'admin'
    when 'admin' then 'admin'
    when 'promoter' then 'partner'
    when 'venue_owner' then 'venue_owner'
    when 'creator' then 'trusted_creator'
    else 'community'
  end;
$$;

-- Readers take trust, picks, counts and provenance from the payload too, in snake or camel case.
create function private.is_server_payload_key(p_key text) returns boolean
language sql immutable set search_path = '' as $$
  select key ~ '(^|_)(trust|verified|verification|review|pick|pulse|checkins?|count|score|official|featured|badge|curator|organizer|partner)(_|$)'
    or key in (
      'source', 'source_name', 'source_url', 'source_event_id', 'ticketmaster_event', 'eventbrite_event',
      'watch_event_status', 'visibility', 'deleted_at', 'created_by', 'previous_starts_at', 'rsvp_closes_at',
      'is_festival_hub', 'discovery_entity_kind', 'source_type', 'seed', 'spot_type', 'scene_type', 'event_category',
      'cover', 'hero', 'poster_url')
    -- Pictures of imported listings. A member's event has its own in `image_url`.
    or key ~ '(^|_)(image|hero|cover|cover_media)_url$'
  from lower(regexp_replace(p_key, '([a-z0-9])([A-Z])', '\1_\2', 'g')) as key;
$$;

-- Admins and partners publish at once; everyone else waits for review. So does anything that review has not passed.
create function private.decide_publication(p_event public.watch_events, p_was_held_back boolean)
returns public.watch_events
language plpgsql stable set search_path = '' as $$
declare
  v_level text := private.creator_trust_level(p_event.created_by);
  v_at_fan_zone boolean := exists (
    select from public.watch_places
    where id = p_event.watch_place_id
      and (lower(btrim(verification)) in ('official_source', 'official_fan_zone') or verification_status = 'official'));
begin
  p_event.source_payload := p_event.source_payload || jsonb_build_object('creatorTrustLevel', v_level);

  if v_level not in ('admin', 'partner') or p_was_held_back then
    p_event.review_status := 'needs_review';
    p_event.verification_status := 'unverified';
    p_event.trust_badge := 'pending_review';
    p_event.official_source := null;
  elsif v_level = 'admin' and not v_at_fan_zone then
    p_event.review_status := 'approved';
    p_event.verification_status := 'verified_host';
    p_event.trust_badge := 'verified_host';
    p_event.official_source := 'admin';
  else
    p_event.review_status := 'approved';
    p_event.verification_status := 'partner';
    p_event.trust_badge := 'partner_spot';
    p_event.official_source := case v_level when 'admin' then 'partner_venue' else 'partner' end;
  end if;

  -- A status such as "full" or "cancelled" outlasts the review of a change.
  if p_event.status in ('published', 'pending_review') then
    p_event.status := case p_event.review_status when 'approved' then 'published' else 'pending_review' end;
  end if;
  return p_event;
end $$;

-- Publishing sends the review and trust columns, so they are overridden here rather than refused by a grant.
-- The functions that it calls are in the migration of publishing.
create function private.restrain_event_write() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_asks_verification boolean :=
    new.verification_status = 'pending' and old.verification_status in ('unverified', 'rejected');
begin
  if octet_length(new.source_payload::text) > 65536 then
    raise exception 'event_payload_too_large' using errcode = '22023';
  end if;
  new.source_payload := (
    select coalesce(jsonb_object_agg(key, value), '{}')
    from (
      select * from jsonb_each(new.source_payload) where not private.is_server_payload_key(key)
      union all
      select * from jsonb_each(old.source_payload) where private.is_server_payload_key(key)
    ) as members);
  new.source_payload := private.without_departed_hosts(new.id, new.source_payload);
  new.source_payload := private.without_unseen_media(old, new);
  perform private.check_event_form(old, new);

  if tg_op = 'INSERT' then
    perform private.enforce_rate_limit('create_event', 60, interval '1 hour');
    new.source := case when new.source is not null then 'user_created' end;
    new.status := case new.status when 'draft' then 'draft' else 'published' end;
    new.verification_requested_at := null;
    new.updated_at := now();
    new.creator_media_asset_id := coalesce(new.creator_media_asset_id, private.find_shown_cover(new));
    return private.decide_publication(new, false);
  end if;

  if old.created_by is distinct from auth.uid() then
    if (new.status, new.visibility, new.audience_tags) is distinct from (old.status, old.visibility, old.audience_tags) then
      raise exception 'only_creator_decides' using errcode = '42501';
    end if;
    -- The creator's next save makes hosts of the people listed here.
    new.source_payload := new.source_payload - '{coHostPeople, coHosts}'::text[] || (
      select coalesce(jsonb_object_agg(key, value), '{}')
      from jsonb_each(old.source_payload) where key in ('coHostPeople', 'coHosts'));
  end if;
  -- No host can bring back what its guests were told is off, or what another device has deleted. It can still be put away.
  if old.status in ('cancelled', 'removed', 'deleted') and new.status not in ('cancelled', 'hidden', 'deleted') then
    raise exception 'event_closed' using errcode = '22023';
  end if;
  -- It may come from a device that still holds the draft, and would take the event from its guests.
  if new.status = 'draft' and old.status <> 'draft' then
    raise exception 'event_left_draft' using errcode = '22023';
  end if;
  -- No host can undo it.
  if new.status = 'removed' and old.status <> 'removed' and not private.is_staff() then
    raise exception 'only_moderators_remove_event' using errcode = '42501';
  end if;
  if old.status = 'removed' and new.status = 'deleted' then
    new.deleted_at := now();
  end if;
  if old.deleted_at is not null or old.status = 'removed' then
    new.status := old.status;
    new.hidden_reason := old.hidden_reason;
  end if;
  -- Everyone who goes is told of these, however many they are.
  if (old.is_released or old.awaits_change_review)
    and (new.starts_at, new.status, new.watch_place_id, new.venue_name, new.source_payload -> 'location')
      is distinct from (old.starts_at, old.status, old.watch_place_id, old.venue_name, old.source_payload -> 'location')
  then
    perform private.enforce_rate_limit('tell_guests', 30, interval '1 hour');
  end if;

  new.source := case when old.source is null and new.source is not null then 'user_created' else old.source end;
  new.review_status := old.review_status;
  new.official_source := old.official_source;
  new.verification_status := case when v_asks_verification then 'pending' else old.verification_status end;
  new.trust_badge := case when v_asks_verification then 'verification_pending' else old.trust_badge end;
  new.verification_requested_at := case when v_asks_verification then now() else old.verification_requested_at end;

  new := private.change_event_place(old, new);
  -- People may answer until as long before the new start as before the old one.
  if new.status = 'postponed' and new.starts_at > old.starts_at and new.rsvp_closes_at = old.rsvp_closes_at then
    new.rsvp_closes_at := old.rsvp_closes_at + (new.starts_at - old.starts_at);
    new.source_payload := new.source_payload || jsonb_build_object('rsvpDeadline',
      to_char(new.rsvp_closes_at at time zone coalesce(new.timezone, 'UTC'), 'YYYY-MM-DD HH24:MI'));
  end if;
  -- Nobody knows of the date yet, so there is only a new one.
  if new.status = 'postponed' and not (old.is_released or old.awaits_change_review) then
    new.status := old.status;
  end if;
  -- A picture chosen since then replaces an upload that is still being processed.
  if new.image_url is distinct from old.image_url
    and new.creator_media_asset_id is not distinct from old.creator_media_asset_id
  then
    new.creator_media_asset_id := private.find_shown_cover(new);
  end if;
  if new.status = 'pending_review'
    or (new.status = 'published' and (old.status = 'draft' or old.review_status <> 'approved'))
    or (old.review_status in ('approved', 'rejected') and private.reviewed_content(old) <> private.reviewed_content(new))
  then
    -- Only what the creator changes can go live at once.
    new := private.decide_publication(new, old.review_status <> 'approved' or old.created_by is distinct from auth.uid());
    new.awaits_change_review := old.is_released or old.awaits_change_review;
  end if;
  return new;
end $$;

-- What the server derives ---------------------------------------------------------------------

create function private.derive_event_state() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_end timestamptz := case when new.ends_at > new.starts_at then new.ends_at else new.starts_at + interval '4 hours' end;
begin
  -- The app reads the audience tags before the column, so the column is never the wider of the two.
  if 'private' = any (new.audience_tags) then
    new.visibility := 'private';
  elsif 'unlisted' = any (new.audience_tags) and new.visibility = 'public' then
    new.visibility := 'event_only';
  end if;

  new.effective_ends_at := case
    when new.is_festival_hub or new.discovery_entity_kind = 'festival' then v_end
    else least(v_end, new.starts_at + interval '24 hours')
  end;
  if new.status in ('ended', 'completed', 'archived') then
    new.effective_ends_at := least(new.effective_ends_at, old.effective_ends_at, now());
  end if;
  if new.status = 'deleted' then
    new.deleted_at := coalesce(new.deleted_at, now());
  end if;
  -- Approval releases an event that waited for it.
  if old.review_status <> 'approved' and new.review_status = 'approved' then
    new.status := case new.status when 'pending_review' then 'published' else new.status end;
    new.trust_badge := nullif(new.trust_badge, 'pending_review');
  end if;
  new.awaits_change_review := new.awaits_change_review and new.review_status = 'needs_review'
    and new.status not in ('hidden', 'deleted', 'removed');
  if old.is_released and old.starts_at <> new.starts_at then
    new.previous_starts_at := old.starts_at;
  end if;
  if tg_op = 'UPDATE' then
    new.updated_at := now();
  end if;
  return new;
end $$;

-- Puts back what was withheld from the row, except where this write replaces it.
create function private.restore_exact_location(p_old public.watch_events, p_new public.watch_events)
returns public.watch_events
language plpgsql set search_path = '' as $$
declare
  v_exact public.event_exact_locations;
begin
  delete from public.event_exact_locations where event_id = p_old.id returning * into v_exact;
  if not found or p_new.watch_place_id is distinct from p_old.watch_place_id then
    return p_new;
  end if;

  if p_new.venue_name is not distinct from p_old.venue_name then
    p_new.venue_name := v_exact.venue_name;
  end if;
  if (p_new.lat, p_new.lng) is not distinct from (p_old.lat, p_old.lng) then
    p_new.lat := v_exact.lat;
    p_new.lng := v_exact.lng;
  end if;
  p_new.venue_address := coalesce(p_new.venue_address, v_exact.venue_address);
  p_new.source_payload :=
    jsonb_strip_nulls(jsonb_build_object('location', v_exact.picked_location)) || p_new.source_payload;
  return p_new;
end $$;

-- "123" in "Calle Durango 123B", but nothing in "5th Street".
create function private.numbers_in(p_text text) returns text[]
language sql immutable set search_path = '' as $$
  select array(select found[1] from regexp_matches(p_text, '\d+(?!\d|st\M|nd\M|rd\M|th\M)', 'gi') as found);
$$;

-- Positions the event, then moves a hidden address out of the row, which more people may read than may know it.
create function private.place_event() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_picked jsonb;
  v_place public.watch_places;
begin
  if old.is_location_hidden then
    new := private.restore_exact_location(old, new);
  elsif tg_op = 'INSERT' and exists (select from public.watch_events where id = new.id) then
    -- An upsert of a known event, which comes back here as an update or not at all.
    return new;
  end if;

  v_picked := new.source_payload -> 'location';
  if jsonb_typeof(v_picked) = 'object' then
    new.venue_address := coalesce(nullif(btrim(v_picked ->> 'venueAddress'), ''), new.venue_address);
    -- Only a number sorts between two numbers. One far off the globe would overflow the distances of a search.
    if v_picked -> 'venueLat' between '-90' and '90' and v_picked -> 'venueLng' between '-180' and '180' then
      new.lat := v_picked -> 'venueLat';
      new.lng := v_picked -> 'venueLng';
    end if;
  end if;
  new.neighborhood := coalesce(nullif(btrim(new.source_payload ->> 'neighborhood'), ''), new.neighborhood);

  select * into v_place from public.watch_places where id = new.watch_place_id;
  if v_place.lat is not null and v_place.lng is not null then
    new.lat := v_place.lat;
    new.lng := v_place.lng;
  end if;
  new.city_key := coalesce(new.city_key, v_place.city_key);
  new.city_name := coalesce(new.city_name, v_place.city_name);

  -- An imported listing's address is already public at its source.
  new.is_location_hidden := new.visibility <> 'public'
    or (new.created_by is not null and private.is_home_address(new.watch_place_id, new.venue_name, new.venue_address));
  if not new.is_location_hidden then
    return new;
  end if;

  insert into public.event_exact_locations (event_id, venue_name, venue_address, lat, lng, picked_location)
  values (new.id, new.venue_name, new.venue_address, new.lat, new.lng, v_picked);

  -- "Casa Durango 123" tells "Calle Durango 123B" too.
  if new.venue_name ~* '(^\s*\d{1,6}\s+\S)|(\m\d{1,6}\s.*\m(st|street|ave|avenue|rd|road|blvd|boulevard|ln|lane|dr|drive|way|pl|place|ct|court)\M)'
    or private.numbers_in(new.venue_name) && private.numbers_in(new.venue_address)
  then
    new.venue_name := null;
  end if;
  new.display_venue_name := null;
  new.source_venue_name := null;
  new.venue_address := null;
  new.source_payload := new.source_payload - 'location';
  -- Two decimals are about a kilometre: the neighbourhood, not the door.
  new.lat := round(new.lat::numeric, 2);
  new.lng := round(new.lng::numeric, 2);
  return new;
end $$;

-- Triggers fire in the order of their names. The column lists keep count updates from running them.
create trigger step_1_restrain before insert or update on public.watch_events
  for each row when (private.is_client_write()) execute function private.restrain_event_write();
create trigger step_2_derive
  before insert or update of
    title, description, image_url, starts_at, ends_at, status, review_status, visibility, audience_tags,
    is_festival_hub, discovery_entity_kind, source_payload, updated_at
  on public.watch_events for each row execute function private.derive_event_state();
create trigger step_3_place
  before insert or update of
    visibility, audience_tags, watch_place_id, venue_name, display_venue_name, source_venue_name, venue_address,
    lat, lng, source_payload
  on public.watch_events for each row execute function private.place_event();

create function private.move_events_with_place() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.watch_events set lat = new.lat, lng = new.lng where watch_place_id = new.id;
  return null;
end $$;

create trigger move_events after update of lat, lng on public.watch_places
  for each row execute function private.move_events_with_place();

-- For a table with an `event_id`: keeps its number of rows in the event column that the trigger names.
create function private.count_event_rows() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  execute format('update public.watch_events set %1$I = greatest(0, %1$I + $1) where id = $2', tg_argv[0])
  using case tg_op when 'INSERT' then 1 else -1 end, coalesce(new.event_id, old.event_id);
  return null;
end $$;

-- Hosts are sent what guests are, without having asked for it. So nobody makes hosts of a crowd.
create function private.limit_hosts() returns trigger
language plpgsql set search_path = '' as $$
begin
  if (select count(*) from public.event_hosts where event_id = new.event_id) >= 10 then
    raise exception 'too_many_hosts' using errcode = '22023';
  end if;
  perform private.enforce_rate_limit('name_host', 200, interval '1 hour');
  return new;
end $$;

create trigger limit_hosts before insert on public.event_hosts
  for each row when (new.role <> 'owner' and private.is_client_write()) execute function private.limit_hosts();

-- Only the server credits an entity that nobody runs.
create function private.vouch_for_entity() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.public_entities set source_name = null
  where id = new.public_entity_id and source_name = 'member_request';
  return null;
end $$;
create trigger vouch_for_entity after insert on public.event_entities
  for each row execute function private.vouch_for_entity();

create trigger count_saves after insert or delete on public.event_saves
  for each row execute function private.count_event_rows('save_count');

-- Row rules -----------------------------------------------------------------------------------

alter table public.watch_events enable row level security;
alter table public.event_exact_locations enable row level security;
alter table public.event_hosts enable row level security;
alter table public.event_entities enable row level security;
alter table public.event_saves enable row level security;

revoke all on public.watch_events, public.event_exact_locations, public.event_hosts, public.event_entities,
  public.event_saves from anon, authenticated;
grant select on public.watch_events, public.event_exact_locations, public.event_hosts, public.event_entities
  to anon, authenticated;

-- There is no delete: a deleted event keeps its row, with the status 'deleted'.
grant
  insert (
    created_by, title, description, starts_at, ends_at, timezone, status, visibility, audience_tags, vibe_tags,
    watch_place_id, venue_name, city_name, city_key, event_category, is_world_cup_event, is_general_event, match_id,
    image_url, image_is_fallback, fallback_image_key, creator_media_asset_id, source, source_payload,
    review_status, verification_status, trust_badge, official_source,
    listed_capacity, rsvp_closes_at, plus_ones_allowed, guest_approval_required, hide_guest_list
  ),
  update (
    title, description, starts_at, ends_at, timezone, status, visibility, audience_tags, vibe_tags,
    watch_place_id, venue_name, city_name, city_key, event_category, is_world_cup_event, is_general_event, match_id,
    image_url, image_is_fallback, fallback_image_key, creator_media_asset_id, source, source_payload,
    review_status, verification_status, trust_badge, official_source,
    listed_capacity, rsvp_closes_at, plus_ones_allowed, guest_approval_required, hide_guest_list,
    hidden_reason, verification_requested_at, updated_at
  )
on public.watch_events to authenticated;

grant
  insert (event_id, user_id, role, can_edit_details, can_manage_guests, can_send_blasts),
  update (can_edit_details, can_manage_guests, can_send_blasts),
  delete
on public.event_hosts to authenticated;

grant select, insert (user_id, event_id), delete on public.event_saves to authenticated;

create policy "Guests read public events" on public.watch_events for select to anon using (is_public);
create policy "Members read public events, their own and those they are let into" on public.watch_events
  for select to authenticated using (is_public or created_by = (select auth.uid()) or private.can_see_event(id));
create policy "Members create events as themselves" on public.watch_events for insert to authenticated
  with check (created_by = (select auth.uid()));
create policy "Creators and editors change an event" on public.watch_events for update to authenticated
  using (private.hosts_event(id, 'edit')) with check (private.hosts_event(id, 'edit'));

create policy "The exact place is for those let in" on public.event_exact_locations for select to authenticated
  using (private.can_view_exact_location(event_id));

create policy "Hosts show with their event" on public.event_hosts for select to anon, authenticated
  using (user_id = (select auth.uid()) or private.can_see_event(event_id));
create policy "Only the creator names hosts" on public.event_hosts for insert to authenticated
  with check (
    private.created_event(event_id) and (role = 'owner') = (user_id = (select auth.uid())));
create policy "Only the creator grants rights" on public.event_hosts for update to authenticated
  using (private.created_event(event_id)) with check (private.created_event(event_id));
create policy "The creator removes a host, or the host steps down" on public.event_hosts for delete to authenticated
  using (user_id = (select auth.uid()) or private.created_event(event_id));

create policy "Credits show with their event" on public.event_entities for select to anon, authenticated
  using (private.can_see_event(event_id));

create policy "Members keep their own saves" on public.event_saves for all to authenticated
  using (user_id = (select auth.uid()))
  with check (user_id = (select auth.uid()) and private.can_see_event(event_id));

-- Views ---------------------------------------------------------------------------------------

create view public.public_event_cards with (security_invoker) as
select
  id, created_by, title, display_title, description,
  starts_at, ends_at, previous_starts_at, effective_ends_at, timezone,
  is_listed, status, review_status, visibility, deleted_at, duplicate_of_event_id, dedupe_status,
  watch_place_id, venue_name, display_venue_name, source_venue_name, venue_address, neighborhood, city_name, city_key,
  country_code, metro_key, admin1_key, borough_key, neighborhood_key, lat, lng, location_source, location_confidence,
  is_location_hidden,
  event_category, event_subcategory, vibe_tags, feature_tags, audience_tags, is_world_cup_event, is_general_event,
  match_id, is_festival_hub, discovery_entity_kind, parent_festival_event_id,
  source, source_name, source_url, source_event_id, external_event_id, source_payload, organizer_id, organizer_name,
  ticket_url, ticket_required, ticket_price_text,
  image_url, image_is_fallback, image_source, image_status, fallback_image_key,
  verification_status, trust_badge, official_source, community_confirmed_at, official_verified_at, venue_verified_at,
  local_pick, curator_pick, trust_score,
  listed_capacity, rsvp_closes_at, plus_ones_allowed, guest_approval_required, hide_guest_list,
  going_count, maybe_count, checkin_count, save_count, like_count, comment_count, repost_count, view_count,
  created_at, updated_at
from public.watch_events e
where is_public and duplicate_of_event_id is null and dedupe_status = 'active'
  -- A scalar subquery, so that the planner probes one place for each row rather than hashing them all.
  and (watch_place_id is null
    or (select p.submission_status = 'active' from public.watch_places p where p.id = e.watch_place_id));

revoke all on public.public_event_cards from anon, authenticated;
grant select on public.public_event_cards to anon, authenticated;

-- A busy venue has more events than fit in an address, so its profile pages through this instead of a list of ids.
create function public.get_entity_events(p_entity_id uuid) returns setof public.watch_events
language sql stable set search_path = '' as $$
  select * from public.watch_events
  where is_listed
    and id in (select event_id from public.event_entities where public_entity_id = p_entity_id);
$$;
grant execute on function public.get_entity_events to anon;

-- The next events of a city that the app knows only by name. Under row rules, no index compares texts whatever their case.
create function public.get_next_events_in_city(p_city_name text) returns setof public.public_event_cards
language sql stable security definer set search_path = '' as $$
  select * from public.public_event_cards
  where is_listed and lower(city_name) = lower(btrim(p_city_name)) and starts_at >= now()
  order by starts_at limit 60;
$$;
