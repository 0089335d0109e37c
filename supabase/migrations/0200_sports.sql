-- Sports reference data. Everyone can read it, and only the server can write it.

-- National teams.
create table public.teams (
  id uuid primary key default gen_random_uuid(),
  code text unique,
  fifa_code text,
  name text not null,
  display_name text,
  flag_emoji text,
  confederation text,
  region text,
  is_world_cup_team boolean not null default false,
  sort_order integer,
  created_at timestamptz not null default now()
);

-- Tournament fixtures. A team that isn't decided yet has only a name here, and no id.
create table public.matches (
  id uuid primary key default gen_random_uuid(),
  source_name text,
  match_number integer,
  round_name text,
  team_a_id uuid references public.teams on delete set null,
  team_b_id uuid references public.teams on delete set null,
  team1_name text,
  team2_name text,
  kickoff_at timestamptz,
  city_key text,
  city_name text,
  status text not null default 'scheduled',
  created_at timestamptz not null default now(),
  unique (source_name, match_number)
);

create index matches_kickoff_at_idx on public.matches (kickoff_at);
create index matches_team_a_id_idx on public.matches (team_a_id);
create index matches_team_b_id_idx on public.matches (team_b_id);

create table public.sports_leagues (
  key text primary key,
  name text not null,
  sport text not null
);

create table public.sports_venues (
  id uuid primary key default gen_random_uuid(),
  name text not null,
  city_key text,
  city_name text
);

create table public.sports_teams (
  id uuid primary key default gen_random_uuid(),
  league_key text not null references public.sports_leagues,
  name text not null,
  abbreviation text,
  city_key text,
  city_name text,
  country_code text,
  unique (league_key, abbreviation)
);

create table public.sports_games (
  id uuid primary key default gen_random_uuid(),
  league_key text not null references public.sports_leagues,
  home_team_id uuid not null references public.sports_teams on delete cascade,
  away_team_id uuid not null references public.sports_teams on delete cascade,
  venue_id uuid references public.sports_venues on delete set null,
  venue_name text,
  city_key text,
  starts_at timestamptz not null,
  start_time_tbd boolean not null default false,
  status text not null default 'scheduled'
    check (status in ('scheduled', 'live', 'final', 'postponed', 'cancelled')),
  home_score integer check (home_score >= 0),
  away_score integer check (away_score >= 0),
  competition_type text,
  week integer,
  round text,
  broadcast_networks text[] not null default '{}',
  live_status_detail text,
  live_updated_at timestamptz,
  last_synced_at timestamptz,
  check (home_team_id <> away_team_id)
);

create index sports_games_league_starts_idx on public.sports_games (league_key, starts_at);
create index sports_games_home_team_idx on public.sports_games (home_team_id, starts_at);
create index sports_games_away_team_idx on public.sports_games (away_team_id, starts_at);
create index sports_games_venue_idx on public.sports_games (venue_id);

do $$
declare
  reference_table text;
begin
  foreach reference_table in array
    array['teams', 'matches', 'sports_leagues', 'sports_venues', 'sports_teams', 'sports_games']
  loop
    execute format('alter table public.%I enable row level security', reference_table);
    execute format('revoke all on public.%I from anon, authenticated', reference_table);
    execute format('grant select on public.%I to anon, authenticated', reference_table);
    execute format('grant all on public.%I to service_role', reference_table);
    execute format(
      'create policy "Anyone reads" on public.%I for select to anon, authenticated using (true)',
      reference_table
    );
  end loop;
end;
$$;
