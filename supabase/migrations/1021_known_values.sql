-- Columns that hold one of a few values, and that others read.

-- Reactions to comments ------------------------------------------------------------------------

-- One emoji: a keycap, a flag, or a picture with its skin tone, joined to others where they make up a single one. Letters
-- in a frame are none, since several of them spell a word.
create function private.is_emoji(p_text text) returns boolean
language sql immutable set search_path = '' as $$
  select p_text ~ (
    '^(?:[0-9#*]\uFE0F?\u20E3|[\U0001F1E6-\U0001F1FF]{2}|\U0001F3F4[\U000E0061-\U000E007A]{4,5}\U000E007F|'
      || picture || '(?:\u200D' || picture || '){0,3})$')
  from (values (
    '[\u00A9\u00AE\u203C\u2049\u2122\u2139\u2194-\u21AA\u231A-\u23FF\u25AA-\u2767\u2794-\u27BF\u2934\u2935'
      '\u2B05-\u2B55\u3030\u303D\u3297\u3299\U0001F004\U0001F0CF\U0001F18E\U0001F191-\U0001F19A\U0001F201-\U0001F251'
      '\U0001F300-\U0001FAFF]\uFE0F?[\U0001F3FB-\U0001F3FF]?')) as emoji (picture);
$$;

delete from public.content_comment_reactions where not private.is_emoji(reaction);
delete from public.content_comment_reactions
where ctid in (
  select ctid from (
    select ctid, row_number() over (partition by comment_id, user_id order by id) as place
    from public.content_comment_reactions) as given
  where place > 10);

drop trigger filter_words on public.content_comment_reactions;
alter table public.content_comment_reactions
  drop constraint content_comment_reactions_reaction_check,
  add constraint content_comment_reactions_emoji check (char_length(reaction) <= 16 and private.is_emoji(reaction));

-- Follows the trigger that counts a member's reactions of the hour, which has the same member's requests wait in line.
create function private.limit_reactions() returns trigger
language plpgsql set search_path = '' as $$
begin
  if (
    select count(*) from public.content_comment_reactions where comment_id = new.comment_id and user_id = auth.uid()
  ) >= 10 then
    raise exception 'too_many_reactions' using errcode = '22023';
  end if;
  return new;
end $$;
create trigger limit_reactions before insert on public.content_comment_reactions
  for each row when (private.is_client_write()) execute function private.limit_reactions();

-- Cities of posts, clips and broadcasts --------------------------------------------------------

-- What others read as the city of a post, clip or broadcast is a city of the registry, or a town that staff have seen.
create function private.known_city_key(p_city_key text, p_event_id uuid) returns text
language sql stable set search_path = '' as $$
  select coalesce(
    (select city_key from public.discovery_cities where city_key = p_city_key),
    (select city_key from public.watch_events where id = p_event_id and is_released));
$$;

create function private.keep_known_city() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.city_key := private.known_city_key(new.city_key, new.event_id);
  -- The app's key for a town that it cannot tell.
  if tg_table_name = 'pulse_live_sessions' then
    new.city_key := coalesce(new.city_key, 'unknown-city');
  end if;
  return new;
end $$;

do $$
declare
  v_table text;
begin
  foreach v_table in array array['pulse_posts', 'pulse_clips', 'pulse_live_sessions', 'pulse_activity'] loop
    execute format($rules$
      update public.%1$I set city_key = %2$L
      where city_key is not null and not exists (
          select from public.discovery_cities city where city.city_key = %1$I.city_key)
        and not exists (select from public.watch_events where id = event_id and city_key = %1$I.city_key);
      -- Follows "step_1_admit", which reads the city of an activity out of its details.
      create trigger step_1_keep_known_city before insert or update of city_key, event_id on public.%1$I
        for each row when (private.is_client_write()) execute function private.keep_known_city();
    $rules$, v_table, case v_table when 'pulse_live_sessions' then 'unknown-city' end);
  end loop;
end $$;

-- Tribes and teams of a profile ----------------------------------------------------------------

-- National codes, and the clubs of the app's catalog (src/domain/sports/catalogs).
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

update public.fan_passports
set world_cup_teams = array(
  select entry from unnest(world_cup_teams) with ordinality as entries (entry, place)
  where private.are_team_codes(private.public_team_codes(array[entry]))
  order by place)
where not private.are_team_codes(private.public_team_codes(world_cup_teams));

-- The tribes of the app's catalog (src/domain/profile/taste).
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

update public.fan_passports
set followed_tribes = array(
  select distinct id from unnest(followed_tribes) as id where private.are_tribes(array[id]))
where not private.are_tribes(followed_tribes);

alter table public.fan_passports
  add constraint fan_passports_known_teams check (private.are_team_codes(private.public_team_codes(world_cup_teams))),
  add constraint fan_passports_known_tribes check (private.are_tribes(followed_tribes));

-- Suggested places -----------------------------------------------------------------------------

-- Everybody finds them before any review.
create function private.filter_candidate_place() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.check_words(
    concat_ws(' | ', new.name, new.city_name, new.address_display, new.category, new.venue_type));
  return new;
end $$;
create trigger filter_words before insert on public.candidate_places
  for each row when (private.is_client_write()) execute function private.filter_candidate_place();

-- More teams than a profile has room for only slow it down.
update public.fan_passports set world_cup_teams = world_cup_teams[:200] where cardinality(world_cup_teams) > 200;
alter table public.fan_passports add constraint fan_passports_few_teams check (cardinality(world_cup_teams) <= 200);
