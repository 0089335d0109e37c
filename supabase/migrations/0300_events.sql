-- Events, with their hosts, credits and saves.

create table public.watch_events (
  id uuid primary key default gen_random_uuid(),
  -- Null for an imported listing, and after the creator has deleted their account.
  created_by uuid references auth.users (id) on delete cascade,
  title text not null check (char_length(title) between 1 and 300),
  display_title text,
  description text check (char_length(description) <= 10000),

  starts_at timestamptz,
  ends_at timestamptz,
  previous_starts_at timestamptz,
  -- Set by derive_event_state: the end, or four hours after the start if there is no end. At most 24 hours after the
  -- start, except for festivals. If a host has declared the event over, this is no later than that moment.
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
  -- True while a change to a released event is reviewed. Meanwhile only its hosts, its guests and the people whom a
  -- host invited can open it.
  awaits_change_review boolean not null default false,
  -- Has passed review, and is neither a draft nor hidden, deleted or removed. Its audience can open it.
  is_released boolean not null generated always as (
    review_status = 'approved' and deleted_at is null
    and status not in ('draft', 'pending_review', 'hidden', 'deleted', 'removed')
  ) stored,
  -- Released, and open to everyone.
  is_public boolean not null generated always as (
    visibility = 'public' and review_status = 'approved' and deleted_at is null
    and status not in ('draft', 'pending_review', 'hidden', 'deleted', 'removed')
  ) stored,
  -- Neither cancelled nor postponed. To check whether people can still go to the event, use is_event_open, which also
  -- looks at the end.
  takes_place boolean not null generated always as (status not in ('cancelled', 'postponed')) stored,
  -- Public, takes place, and isn't a duplicate of another listing. Stays true after the event's end. Queries for public
  -- lists filter on this column, because the partial indexes have the same condition.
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
  -- Copied from the event's place, if it has one, so that queries for an area of the map need no join.
  lat double precision,
  lng double precision,
  location_source text,
  location_confidence double precision check (location_confidence between 0 and 1),
  -- If true, `lat` and `lng` are only approximate, and `venue_address` is null. event_exact_locations has the exact
  -- values.
  is_location_hidden boolean not null default false,

  event_category text,
  event_subcategory text,
  -- A text[] column also accepts nested arrays. One nested array would make every search fail that reads its row.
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

  -- Triggers on the counted tables keep these counts up to date.
  going_count integer not null default 0 check (going_count >= 0),
  maybe_count integer not null default 0 check (maybe_count >= 0),
  -- The number of guests who are going, including their plus-ones.
  taken_places integer not null default 0 check (taken_places >= 0),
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
-- Vacuum after 1% of the rows have changed, instead of the default 20%. Index-only scans read the table again for each
-- page that has changed since the last vacuum, and every like or view changes a page.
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
-- For finding an event by a pasted link. A member's event stores the link to its page on another site in the payload.
create index watch_events_event_link_idx on public.watch_events using hash ((source_payload ->> 'eventLink'))
  where source_payload ->> 'eventLink' is not null;
-- A retry after a lost reply can't create a second event.
create unique index watch_events_publish_id_idx
  on public.watch_events (created_by, (source_payload ->> 'client_publish_id'))
  where source_payload ->> 'client_publish_id' is not null;

create table public.event_exact_locations (
  -- The foreign key is deferred, because a trigger inserts this row before the event's own row.
  event_id uuid primary key references public.watch_events (id) on delete cascade deferrable initially deferred,
  venue_name text,
  venue_address text,
  lat double precision,
  lng double precision,
  -- The key `location` of the source payload, as the host sent it.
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
  -- Whether this host has opened the event. The creator can name hosts without asking them, so a host gets
  -- announcements only after opening the event.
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

-- Whether people can still go to the event. It stays open while a change to it is reviewed, because its guests keep
-- their places. The app's resolveEventLifecycle follows the same rule. eventStates.backend.test.ts compares the two.
create function private.is_event_open(p_event public.watch_events) returns boolean
language sql stable as $$
  select (p_event.is_released or p_event.awaits_change_review) and p_event.takes_place
    and coalesce(p_event.effective_ends_at >= now(), false);
$$;

-- Returns an event and, if it was merged, the listing that replaced it. For example, an invite to the merged event
-- expires as soon as `is_event_open` is false for either listing.
create function private.listings_of(p_event_id uuid) returns setof public.watch_events
language sql stable as $$
  select * from public.watch_events
  where id in (p_event_id, (select duplicate_of_event_id from public.watch_events where id = p_event_id));
$$;
