-- Members: their profiles, passports, privacy, follows, blocks, mutes and reports. Members can read only their own
-- rows. They see other members only through views and functions, such as `public_discoverable_profiles` and
-- `get_profile_cards`.

-- Profiles ------------------------------------------------------------------------------------

create function private.is_reserved_username(p_username text) returns boolean
language sql immutable set search_path = '' as $$
  select p_username = any (array[
    'admin', 'support', 'oravine', 'official', 'verified', 'staff', 'moderator',
    'notifications', 'worldcup', 'fifa', 'member', 'test', 'null', 'undefined'
  ]);
$$;

create table public.profiles (
  id uuid primary key references auth.users (id) on delete cascade,
  display_name text check (char_length(display_name) <= 80),
  username text constraint profiles_username_key unique,
  bio text check (char_length(bio) <= 500),
  pronouns text check (pronouns in ('he/him', 'she/her', 'they/them', 'prefer_not_to_say')),
  website_url text check (website_url ~* '^https?://\S+$' and char_length(website_url) <= 500),
  instagram_handle text check (instagram_handle ~ '^[a-z0-9._]{1,30}$'),
  home_city text check (char_length(home_city) <= 120),
  selected_city text check (char_length(selected_city) <= 120),
  preferred_language text check (preferred_language in ('en', 'es', 'fr', 'pt')),
  onboarding_completed boolean not null default false,
  onboarding_step smallint check (onboarding_step between 1 and 99),

  -- Changed only through update_my_privacy_patches and set_my_contact_discoverability.
  -- The default visibility is the widest, because onboarding can only narrow it.
  privacy_visibility text not null default 'public'
    check (privacy_visibility in ('public', 'event_only', 'private')),
  social_graph_audience text not null default 'everyone'
    check (social_graph_audience in ('everyone', 'followers', 'only_me')),
  direct_message_audience text not null default 'followers'
    check (direct_message_audience in ('everyone', 'followers')),
  is_discoverable boolean not null default true,
  is_contact_discoverable boolean not null default false,
  show_city boolean not null default true,
  show_links boolean not null default true,

  -- Written only by the server, which adds photos after they have been approved.
  avatar_url text,
  cover_url text,
  role text not null default 'member',
  is_verified boolean not null default false,
  verification_type text,
  verified_at timestamptz,
  verified_reason text,
  -- True if the member has changed their name since staff verified them.
  awaits_verification boolean not null default false,
  allows_short_username boolean not null default false,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),

  constraint profiles_username_format check (
    username ~ '^[a-z0-9_]{1,20}$' and (char_length(username) >= 4 or allows_short_username)
  ),
  constraint profiles_username_not_reserved check (not private.is_reserved_username(username))
);

create trigger set_updated_at before update on public.profiles
  for each row execute function private.set_updated_at();

-- Checks only what has changed, so that Oravine's own accounts, which staff have named, can edit the rest.
create function private.admit_profile() returns trigger
language plpgsql set search_path = '' as $$
begin
  if new.display_name is distinct from old.display_name then
    new.display_name := private.admit_name(new.display_name);
  end if;
  perform private.admit_name(replace(name, '_', ' '))
  from (values
    (new.username, old.username), (new.home_city, old.home_city), (new.selected_city, old.selected_city)
  ) as given (name, former)
  where name is distinct from former;
  new.bio := private.admit_text(new.bio);
  return new;
end $$;
create trigger admit_profile before insert or update of display_name, username, bio, home_city, selected_city
  on public.profiles
  for each row when (private.is_client_write()) execute function private.admit_profile();

-- Removes the verified mark when a member changes their name, because staff verified them under the old one.
create function private.verify_new_name() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.is_verified := false;
  new.awaits_verification := true;
  return new;
end $$;
create trigger verify_new_name before update of display_name, username on public.profiles
  for each row when (
    old.is_verified and private.is_client_write()
    and (lower(btrim(old.display_name)), old.username) is distinct from (lower(btrim(new.display_name)), new.username))
  execute function private.verify_new_name();

-- Passports: home, taste and travels ----------------------------------------------------------

-- True if every code looks like a national team's code, or belongs to a club in the app's catalog
-- (src/domain/sports/catalogs).
create function private.are_team_codes(p_codes text[]) returns boolean
language sql immutable set search_path = '' as $$
  select not exists (
    select from unnest(p_codes) as code
    where code !~ '^[A-Z]{2,3}(-[A-Z]{3})?$' and code <> all (array[
      'barcelona', 'real-madrid', 'atletico-madrid', 'athletic-club', 'real-betis', 'real-sociedad', 'sevilla',
      'valencia', 'villarreal', 'celta-vigo', 'espanyol', 'getafe', 'girona', 'mallorca', 'osasuna', 'rayo-vallecano',
      'alaves', 'levante', 'arsenal', 'chelsea', 'liverpool', 'manchester-city', 'manchester-united',
      'tottenham-hotspur', 'aston-villa', 'newcastle-united', 'bournemouth', 'brentford', 'brighton', 'crystal-palace',
      'everton', 'fulham', 'leeds-united', 'nottingham-forest', 'sunderland', 'west-ham-united', 'bayern-munich',
      'borussia-dortmund', 'bayer-leverkusen', 'rb-leipzig', 'eintracht-frankfurt', 'stuttgart',
      'borussia-monchengladbach', 'freiburg', 'hamburger-sv', 'hoffenheim', 'fc-koln', 'mainz', 'union-berlin',
      'werder-bremen', 'paris-saint-germain', 'marseille', 'lyon', 'monaco', 'lille', 'lens', 'nice', 'rennes',
      'strasbourg', 'toulouse', 'brest', 'paris-fc', 'inter-milan', 'ac-milan', 'juventus', 'napoli', 'roma', 'lazio',
      'atalanta', 'bologna', 'fiorentina', 'torino', 'como', 'genoa', 'parma', 'udinese', 'club-america',
      'chivas-guadalajara', 'cruz-azul', 'pumas-unam', 'tigres-uanl', 'cf-monterrey', 'toluca', 'pachuca', 'club-leon',
      'santos-laguna', 'atlas', 'atlante', 'club-tijuana', 'necaxa', 'puebla', 'queretaro', 'atletico-san-luis',
      'fc-juarez', 'inter-miami', 'lafc', 'la-galaxy', 'atlanta-united', 'seattle-sounders', 'new-york-city-fc',
      'new-york-red-bulls', 'austin-fc', 'charlotte-fc', 'chicago-fire', 'fc-cincinnati', 'colorado-rapids',
      'columbus-crew', 'fc-dallas', 'dc-united', 'houston-dynamo', 'minnesota-united', 'nashville-sc',
      'new-england-revolution', 'orlando-city', 'philadelphia-union', 'portland-timbers', 'real-salt-lake',
      'san-diego-fc', 'san-jose-earthquakes', 'sporting-kansas-city', 'st-louis-city', 'toronto-fc',
      'vancouver-whitecaps', 'cf-montreal', 'boca-juniors', 'river-plate', 'racing-club', 'independiente', 'flamengo',
      'palmeiras', 'corinthians', 'sao-paulo-fc', 'santos-fc', 'fluminense', 'gremio', 'atletico-nacional',
      'millonarios', 'penarol', 'club-nacional', 'colo-colo', 'alianza-lima', 'ldu-quito'
    ]));
$$;

-- True if every id is a tribe of the app's catalog (src/domain/profile/taste).
create function private.are_tribes(p_ids text[]) returns boolean
language sql immutable set search_path = '' as $$
  select cardinality(p_ids) <= 100 and p_ids <@ array[
    'tribe-rooftop-regulars', 'tribe-night-owls', 'tribe-cocktail-crew', 'tribe-dive-bar-locals',
    'tribe-warehouse-ravers', 'tribe-karaoke-squad', 'tribe-day-party-people', 'tribe-queer-nights',
    'tribe-house-heads', 'tribe-reggaeton-lovers', 'tribe-hip-hop-heads', 'tribe-indie-kids', 'tribe-jazz-cats',
    'tribe-afrobeats-fam', 'tribe-salsa-lovers', 'tribe-festival-goers', 'tribe-brunch-club', 'tribe-taco-hunters',
    'tribe-coffee-people', 'tribe-craft-beer-crew', 'tribe-wine-lovers', 'tribe-street-food-scouts',
    'tribe-plant-based', 'tribe-supper-club', 'tribe-fan-watch-party', 'tribe-fan-football-pub', 'tribe-hoops-fans',
    'tribe-tailgaters', 'tribe-ballpark-regulars', 'tribe-hockey-faithful', 'tribe-fight-night', 'tribe-race-day',
    'tribe-usa-supporters', 'tribe-mexico-supporters', 'tribe-mexico-nyc', 'tribe-canada-supporters',
    'tribe-brazil-supporters', 'tribe-brazil-nyc', 'tribe-argentina-supporters', 'tribe-argentina-nyc',
    'tribe-colombia-supporters', 'tribe-colombia-nyc', 'tribe-spain-supporters', 'tribe-england-supporters',
    'tribe-france-supporters', 'tribe-portugal-supporters', 'tribe-germany-supporters', 'tribe-barcelona-supporters',
    'tribe-real-madrid-supporters', 'tribe-arsenal-supporters', 'tribe-liverpool-supporters',
    'tribe-inter-miami-supporters', 'tribe-club-america-supporters', 'tribe-gallery-hoppers', 'tribe-film-buffs',
    'tribe-comedy-crowd', 'tribe-theater-lovers', 'tribe-book-club', 'tribe-street-art', 'tribe-vintage-hunters',
    'tribe-photo-walkers', 'tribe-new-in-town', 'tribe-run-club', 'tribe-yoga-circle', 'tribe-trivia-team',
    'tribe-game-night', 'tribe-language-exchange', 'tribe-founders-makers', 'tribe-volunteers'
  ];
$$;

create function private.is_short_list(p_list text[]) returns boolean
language sql immutable set search_path = '' as $$
  select cardinality(p_list) <= 200 and not exists (select from unnest(p_list) as entry where char_length(entry) > 200);
$$;

-- The codes of the national teams and clubs in `fan_passports.world_cup_teams`. Skips its other entries, such as the
-- host city.
create function private.public_team_codes(p_entries text[]) returns text[]
language sql immutable set search_path = '' as $$
  select coalesce(array_agg(regexp_replace(entry, '^club:(primary:|follow:)?', '') order by position), '{}')
  from unnest(p_entries) with ordinality as entries (entry, position)
  where entry like 'club:%' or entry not like '%:%';
$$;

create table public.fan_passports (
  user_id uuid primary key references auth.users (id) on delete cascade,
  home_city text,
  home_city_name text,
  home_city_key text,
  home_city_label text,
  home_state text,
  home_country text,
  home_lat double precision check (home_lat between -90 and 90),
  home_lng double precision check (home_lng between -180 and 180),
  -- The labels in interest_clusters are in the same order as these ids.
  interest_cluster_ids text[] not null default '{}',
  interest_clusters text[] not null default '{}',
  followed_tribes text[] not null default '{}',
  -- Language codes; primary_language names one of them.
  languages text[] not null default '{}',
  primary_language text,
  culture_tags text[] not null default '{}',
  -- "<id>:<label>" for each vibe, then the scene preferences as "scene:<kind>:<value>".
  vibe_tags text[] not null default '{}',
  up_for_random boolean not null default false,
  -- Codes of national teams, then entries with a prefix for clubs, the host city and switches.
  world_cup_teams text[] not null default '{}',
  world_cup_mode_enabled boolean not null default false,

  -- Changed only through update_my_privacy_patches.
  fan_energy_enabled boolean not null default false,
  fan_energy_anonymous boolean not null default false,

  -- Changed only through save_my_travel_mode, which checks the revision.
  travel_mode_enabled boolean not null default false,
  travel_city text,
  travel_city_name text,
  travel_city_key text,
  travel_state text,
  travel_country text,
  travel_start_date date,
  travel_until date,
  travel_lat double precision check (travel_lat between -90 and 90),
  travel_lng double precision check (travel_lng between -180 and 180),
  travel_timezone text,
  travel_revision integer not null default 0,
  travel_client_mutation_id text,

  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),

  constraint fan_passports_short_interest_cluster_ids check (private.is_short_list(interest_cluster_ids)),
  constraint fan_passports_short_interest_clusters check (private.is_short_list(interest_clusters)),
  constraint fan_passports_short_languages check (private.is_short_list(languages)),
  constraint fan_passports_short_culture_tags check (private.is_short_list(culture_tags)),
  constraint fan_passports_short_vibe_tags check (private.is_short_list(vibe_tags)),
  constraint fan_passports_short_home_city check (char_length(home_city) <= 200),
  constraint fan_passports_short_home_city_name check (char_length(home_city_name) <= 200),
  constraint fan_passports_short_home_city_key check (char_length(home_city_key) <= 200),
  constraint fan_passports_short_home_city_label check (char_length(home_city_label) <= 200),
  constraint fan_passports_short_home_state check (char_length(home_state) <= 200),
  constraint fan_passports_short_home_country check (char_length(home_country) <= 200),
  constraint fan_passports_short_primary_language check (char_length(primary_language) <= 200),
  constraint fan_passports_known_teams check (private.are_team_codes(private.public_team_codes(world_cup_teams))),
  constraint fan_passports_few_teams check (cardinality(world_cup_teams) <= 200),
  constraint fan_passports_known_tribes check (private.are_tribes(followed_tribes)),
  constraint fan_passports_size check (
    octet_length(array_to_string(
      interest_cluster_ids || interest_clusters || followed_tribes || languages || culture_tags
        || vibe_tags || world_cup_teams
        || array[home_city, home_city_name, home_city_key, home_city_label, home_state, home_country, primary_language],
      ''
    )) <= 32768
  )
);

create index fan_passports_home_city_key_idx on public.fan_passports (home_city_key);

create trigger set_updated_at before update on public.fan_passports
  for each row execute function private.set_updated_at();

-- Others read these texts on the member's profile. A refused interest becomes "Other", and not an error, because members
-- type it during onboarding, long before it is saved.
create function private.admit_passport() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.admit_name(known) from unnest(array[new.home_city, new.home_city_name] || new.languages) as known;
  new.interest_clusters := array(
    select case when private.find_name_refusal(label) is null then private.clean_name(label) else 'Other' end
    from unnest(new.interest_clusters) with ordinality as typed (label, place) order by place);
  return new;
end $$;
create trigger admit_passport before insert or update of home_city, home_city_name, languages, interest_clusters
  on public.fan_passports
  for each row when (private.is_client_write()) execute function private.admit_passport();

-- Blocks, mutes, follows and reports ----------------------------------------------------------

create table public.user_blocks (
  blocker_id uuid not null references auth.users (id) on delete cascade,
  blocked_id uuid not null references auth.users (id) on delete cascade,
  created_at timestamptz not null default now(),
  primary key (blocker_id, blocked_id),
  check (blocker_id <> blocked_id)
);
create index user_blocks_blocked_id_idx on public.user_blocks (blocked_id);

create table public.user_mutes (
  muter_id uuid not null references auth.users (id) on delete cascade,
  muted_id uuid not null references auth.users (id) on delete cascade,
  mute_scenes boolean not null default true,
  mute_highlights boolean not null default true,
  created_at timestamptz not null default now(),
  primary key (muter_id, muted_id),
  check (muter_id <> muted_id)
);
create index user_mutes_muted_id_idx on public.user_mutes (muted_id);

create table public.user_follows (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  -- "profile" and "place" are older words for "user" and "venue".
  subject_type text not null check (subject_type in (
    'venue', 'team', 'user', 'organizer', 'artist', 'event_series', 'scene', 'organization', 'person',
    'profile', 'place'
  )),
  subject_key text not null check (char_length(subject_key) between 1 and 200),
  followed_user_id uuid generated always as (
    case when subject_type in ('user', 'profile') then subject_key::uuid end
  ) stored references auth.users (id) on delete cascade,
  display_name text check (char_length(display_name) <= 200),
  avatar_url text check (char_length(avatar_url) <= 2000),
  metadata jsonb not null default '{}' check (octet_length(metadata::text) <= 2000),
  created_at timestamptz not null default now(),
  unique (user_id, subject_type, subject_key),
  constraint user_follows_not_self check (followed_user_id <> user_id),
  -- A member's id must be in its normal spelling. Otherwise somebody could
  -- follow the same member many times, by writing the id differently.
  constraint user_follows_canonical_key check (followed_user_id::text = subject_key)
);
create index user_follows_followed_user_idx on public.user_follows (followed_user_id, created_at desc);
create index user_follows_latest_idx on public.user_follows (user_id, created_at desc);
create index user_follows_pair_idx on public.user_follows (followed_user_id, user_id);
create index user_follows_subject_idx on public.user_follows (subject_type, subject_key);

-- A follow may arrive while its receiver is blocking the sender. Neither request would see the row that the other one is
-- writing. So both take this lock, and one waits for the other.
create function private.lock_pair(p_one uuid, p_other uuid) returns void
language sql set search_path = '' as $$
  select pg_advisory_xact_lock(hashtextextended('pair:' || least(p_one, p_other) || greatest(p_one, p_other), 0));
$$;

-- Followers may see a private profile, so a block deletes the follows in both directions.
create function private.end_follows_on_block() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.lock_pair(new.blocker_id, new.blocked_id);
  delete from public.user_follows
  where (user_id = new.blocker_id and followed_user_id = new.blocked_id)
     or (user_id = new.blocked_id and followed_user_id = new.blocker_id);
  return null;
end;
$$;

create trigger end_follows after insert or update on public.user_blocks
  for each row execute function private.end_follows_on_block();

create function private.refuse_blocked_follow() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.lock_pair(new.user_id, new.followed_user_id);
  if private.is_blocked(new.user_id, new.followed_user_id) then
    raise exception 'follow_blocked' using errcode = '42501';
  end if;
  return null;
end $$;

create trigger refuse_blocked_follow after insert on public.user_follows
  for each row when (new.followed_user_id is not null and private.is_client_write())
  execute function private.refuse_blocked_follow();

-- Followers may see a private profile, so limit how many members somebody
-- can follow in an hour. An upsert that changes nothing isn't counted.
create trigger limit_new_follows after insert on public.user_follows
  for each row when (new.followed_user_id is not null and private.is_client_write())
  execute function private.limit_hourly_inserts('follow_member', 200);
create trigger limit_other_follows after insert on public.user_follows
  for each row when (new.followed_user_id is null and private.is_client_write())
  execute function private.limit_hourly_inserts('follow_subject', 1000);

-- Clients need the right to update the subject, because an upsert sets it too. But members are notified only of new
-- rows. So a follow that could be changed to another member would open a private profile without its owner's knowledge.
create function private.refuse_changed_follow() returns trigger
language plpgsql set search_path = '' as $$
begin
  raise exception 'follow_cannot_change' using errcode = '42501';
end $$;
create trigger refuse_changed_follow after update on public.user_follows
  for each row when (new.followed_user_id is distinct from old.followed_user_id and private.is_client_write())
  execute function private.refuse_changed_follow();

create table public.profile_reports (
  id uuid primary key default gen_random_uuid(),
  -- Null if the reporter has deleted their account. Staff keep the report.
  reporter_id uuid references auth.users (id) on delete set null,
  reported_user_id uuid not null references auth.users (id) on delete cascade,
  reason text not null check (char_length(reason) between 1 and 500),
  -- The profile's texts at the time of the report.
  reported_words text,
  status text not null default 'pending' check (status in ('pending', 'actioned', 'dismissed')),
  created_at timestamptz not null default now()
);
-- Here and for all other reports: a second one of the same thing is refused only if it would tell staff nothing new.
-- Otherwise, they would never see a threat that came after the first report.
create unique index profile_reports_pending_key
  on public.profile_reports (reporter_id, reported_user_id, reason, md5(reported_words)) where status = 'pending';
create index profile_reports_reporter_idx on public.profile_reports (reporter_id);
create index profile_reports_reported_idx on public.profile_reports (reported_user_id);

-- Who may see or do what ----------------------------------------------------------------------

create function private.is_blocked(p_one uuid, p_other uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.user_blocks
    where (blocker_id = p_one and blocked_id = p_other) or (blocker_id = p_other and blocked_id = p_one)
  );
end $$;

create function private.is_following(p_follower uuid, p_target uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.user_follows where user_id = p_follower and followed_user_id = p_target);
end $$;

create function private.can_view_profile(p_target uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.profiles
    where id = p_target
      and (
        id = (select auth.uid())
        or (
          not private.is_blocked((select auth.uid()), id)
          and (privacy_visibility = 'public' or private.is_following((select auth.uid()), id))
        )
      )
  );
end $$;

create function private.can_view_social_graph(p_target uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.can_view_profile(p_target) and exists (
    select from public.profiles
    where id = p_target
      and (
        id = (select auth.uid())
        or social_graph_audience = 'everyone'
        or (social_graph_audience = 'followers' and private.is_following((select auth.uid()), id))
      )
  );
end $$;

create function private.can_message(p_target uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.profiles
    where id = p_target
      and id <> (select auth.uid())
      and not private.is_blocked((select auth.uid()), id)
      and (direct_message_audience = 'everyone' or private.is_following((select auth.uid()), id))
  );
end $$;

create function private.is_staff() returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.profiles where id = (select auth.uid()) and role in ('founder', 'admin', 'moderator')
  );
$$;

-- Row-level security --------------------------------------------------------------------------

alter table public.profiles enable row level security;
alter table public.fan_passports enable row level security;
alter table public.user_blocks enable row level security;
alter table public.user_mutes enable row level security;
alter table public.user_follows enable row level security;
alter table public.profile_reports enable row level security;

revoke all on public.profiles, public.fan_passports, public.user_blocks, public.user_mutes, public.user_follows,
  public.profile_reports from anon, authenticated;
grant select on public.profiles, public.fan_passports to anon, authenticated;
grant select, delete on public.user_blocks, public.user_mutes, public.user_follows to authenticated;

-- Key columns are updatable because an upsert sets them too.
grant
  insert (
    id, display_name, username, bio, pronouns, website_url, instagram_handle, home_city, selected_city,
    preferred_language, onboarding_completed, onboarding_step
  ),
  update (
    id, display_name, username, bio, pronouns, website_url, instagram_handle, home_city, selected_city,
    preferred_language, onboarding_completed, onboarding_step
  )
on public.profiles to authenticated;

grant
  insert (
    user_id, home_city, home_city_name, home_city_key, home_city_label, home_state, home_country, home_lat, home_lng,
    interest_cluster_ids, interest_clusters, followed_tribes, languages, primary_language, culture_tags, vibe_tags,
    up_for_random, world_cup_teams, world_cup_mode_enabled
  ),
  update (
    user_id, home_city, home_city_name, home_city_key, home_city_label, home_state, home_country, home_lat, home_lng,
    interest_cluster_ids, interest_clusters, followed_tribes, languages, primary_language, culture_tags, vibe_tags,
    up_for_random, world_cup_teams, world_cup_mode_enabled
  )
on public.fan_passports to authenticated;

grant insert (blocker_id, blocked_id), update (blocker_id, blocked_id) on public.user_blocks to authenticated;
grant
  insert (muter_id, muted_id, mute_scenes, mute_highlights),
  update (muter_id, muted_id, mute_scenes, mute_highlights)
on public.user_mutes to authenticated;
grant
  insert (user_id, subject_type, subject_key, display_name, avatar_url, metadata),
  update (user_id, subject_type, subject_key, display_name, avatar_url, metadata)
on public.user_follows to authenticated;

create policy "Members manage their own profile" on public.profiles for all to authenticated
  using (id = (select auth.uid())) with check (id = (select auth.uid()));
create policy "Members manage their own passport" on public.fan_passports for all to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));
create policy "Members manage their own blocks" on public.user_blocks for all to authenticated
  using (blocker_id = (select auth.uid())) with check (blocker_id = (select auth.uid()));
create policy "Members manage their own mutes" on public.user_mutes for all to authenticated
  using (muter_id = (select auth.uid())) with check (muter_id = (select auth.uid()));
create policy "Members manage their own follows, except after a block" on public.user_follows for all to authenticated
  using (user_id = (select auth.uid()))
  with check (user_id = (select auth.uid()) and not private.is_blocked(user_id, followed_user_id));

-- What others see of a member -----------------------------------------------------------------

-- The two views below run with their owner's rights, which ignore row-level
-- security. So they check visibility and blocks themselves.

-- A member's name and picture are shown beside everything that they write or plan. The other texts and the
-- cover are null unless the caller may view the profile.
-- Members can still read the card of someone they blocked, because their list of blocked members shows names.
create view private.profile_cards with (security_barrier) as
select
  p.id,
  p.display_name,
  p.username,
  p.avatar_url,
  case when private.can_view_profile(p.id) then p.cover_url end as cover_url,
  case when private.can_view_profile(p.id) then p.bio end as bio,
  case when private.can_view_profile(p.id) then nullif(p.pronouns, 'prefer_not_to_say') end as pronouns,
  case when p.show_links and private.can_view_profile(p.id) then p.website_url end as website_url,
  case when p.show_links and private.can_view_profile(p.id) then p.instagram_handle end as instagram_handle,
  p.is_verified,
  p.privacy_visibility,
  p.show_city,
  p.show_links
from public.profiles p
where not exists (
  select from public.user_blocks b where b.blocker_id = p.id and b.blocked_id = (select auth.uid())
);

create view public.public_discoverable_profiles with (security_barrier) as
select
  p.id as user_id,
  p.display_name,
  p.username,
  p.avatar_url,
  p.bio,
  p.is_verified,
  case when p.show_city then coalesce(f.home_city_name, p.home_city) end as city,
  case when p.show_city then f.home_city_key end as city_key,
  (private.public_team_codes(f.world_cup_teams))[1] as primary_team,
  private.public_team_codes(f.world_cup_teams) as followed_teams
from public.profiles p
left join public.fan_passports f on f.user_id = p.id
where p.is_discoverable and p.onboarding_completed and private.can_view_profile(p.id);

revoke all on public.public_discoverable_profiles from anon, authenticated;
grant select on public.public_discoverable_profiles to anon, authenticated;

-- Procedures ----------------------------------------------------------------------------------

-- Reads up to 100 cards by id. Cards can't be read by name, because this would also find members who are hidden from
-- search.
create function public.get_profile_cards(p_ids uuid[])
returns table (
  id uuid, display_name text, username text, avatar_url text, cover_url text, bio text, pronouns text, website_url text,
  instagram_handle text, is_verified boolean, privacy_visibility text, show_city boolean, show_links boolean
)
language sql stable security definer set search_path = '' as $$
  select card.* from (select distinct unnest(p_ids[1:100]) as id) as wanted
  cross join lateral (select * from private.profile_cards where id = wanted.id limit 1) as card;
$$;

-- Guests may call this, because they choose a username before they have an account. Only the caller's own id has an
-- effect as `p_exclude_user_id`. With another id, the answer would tell who has a username.
create function public.check_username_available(p_username text, p_exclude_user_id uuid default null)
returns boolean
language sql stable security definer set search_path = '' as $$
  select coalesce(
    lower(p_username) ~ '^[a-z0-9_]{1,20}$'
    and not private.is_reserved_username(lower(p_username))
    and private.find_name_refusal(replace(p_username, '_', ' ')) is null
    and (
      char_length(p_username) >= 4
      or exists (select from public.profiles where id = (select auth.uid()) and allows_short_username)
    )
    and not exists (
      select from public.profiles
      where username = lower(p_username)
        and not coalesce(id = p_exclude_user_id and id = (select auth.uid()), false)
    ),
    false
  );
$$;

-- Without this error, the app wouldn't notice that a setting isn't stored.
create function private.refuse_unknown_settings(p_changes jsonb, p_known text[]) returns void
language plpgsql immutable set search_path = '' as $$
declare
  v_unknown text := (
    select string_agg(setting, ', ') from jsonb_object_keys(p_changes) setting where setting <> all (p_known));
begin
  if v_unknown is not null then
    raise exception 'unknown_setting: %', left(v_unknown, 200) using errcode = 'undefined_column';
  end if;
end $$;

create function public.update_my_privacy_patches(p_profiles jsonb default '{}', p_passport jsonb default '{}')
returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_user uuid := auth.uid();
begin
  perform private.refuse_unknown_settings(p_profiles, array[
    'privacy_visibility', 'social_graph_audience', 'direct_message_audience', 'is_discoverable', 'show_city', 'show_links']);
  perform private.refuse_unknown_settings(p_passport, array['fan_energy_enabled', 'fan_energy_anonymous']);

  insert into public.profiles (id) values (v_user) on conflict do nothing;
  update public.profiles set
    privacy_visibility = coalesce(p_profiles ->> 'privacy_visibility', privacy_visibility),
    social_graph_audience = coalesce(p_profiles ->> 'social_graph_audience', social_graph_audience),
    direct_message_audience = coalesce(p_profiles ->> 'direct_message_audience', direct_message_audience),
    is_discoverable = coalesce((p_profiles ->> 'is_discoverable')::boolean, is_discoverable),
    show_city = coalesce((p_profiles ->> 'show_city')::boolean, show_city),
    show_links = coalesce((p_profiles ->> 'show_links')::boolean, show_links)
  where id = v_user;

  if p_passport <> '{}' then
    insert into public.fan_passports (user_id) values (v_user) on conflict do nothing;
    update public.fan_passports set
      fan_energy_enabled = coalesce((p_passport ->> 'fan_energy_enabled')::boolean, fan_energy_enabled),
      fan_energy_anonymous = coalesce((p_passport ->> 'fan_energy_anonymous')::boolean, fan_energy_anonymous)
    where user_id = v_user;
  end if;
end;
$$;

create function public.set_my_contact_discoverability(p_enabled boolean) returns boolean
language sql security definer set search_path = '' as $$
  update public.profiles set is_contact_discoverable = p_enabled
  where id = (select auth.uid())
  returning is_contact_discoverable;
$$;

create function public.get_profile_interaction_privacy(p_target_user_id uuid) returns jsonb
language sql stable security definer set search_path = '' as $$
  select jsonb_build_object(
    'canMessage', private.can_message(p_target_user_id),
    'canViewSocialGraph', private.can_view_social_graph(p_target_user_id)
  );
$$;

-- Returns an array, because the REST interface cuts off rows after its page limit.
create function public.get_my_bidirectional_blocked_user_ids() returns uuid[]
language sql stable security definer set search_path = '' as $$
  select array(
    select blocked_id from public.user_blocks where blocker_id = (select auth.uid())
    union
    select blocker_id from public.user_blocks where blocked_id = (select auth.uid())
  );
$$;

create function public.enqueue_profile_report(p_reported_user_id uuid, p_reason text) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  v_report_id uuid;
begin
  perform private.enforce_report_limit('report_profile');

  insert into public.profile_reports (reporter_id, reported_user_id, reason, reported_words)
  values (auth.uid(), p_reported_user_id, btrim(p_reason), (
    select concat_ws(E'\n', display_name, username, bio, website_url) from public.profiles where id = p_reported_user_id))
  on conflict (reporter_id, reported_user_id, reason, md5(reported_words)) where status = 'pending'
    do update set reason = excluded.reason
  returning id into v_report_id;
  return v_report_id;
end;
$$;

grant execute on function public.check_username_available, public.get_profile_cards to anon;
