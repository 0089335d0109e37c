-- More ways to write a known organizer's name so that it only looks the same: invisible letters, a zero for an "o", a capital "I"
-- for an "l", a name that is written backwards.

-- A name as people read it: letters and digits alone, without case and accents, and with letters of other alphabets or in a
-- fancy form as the Latin ones that they look like.
create or replace function private.plain_name(p_name text) returns text
language sql immutable set search_path = '' as $$
  select regexp_replace(
    regexp_replace(
      translate(
        lower(extensions.unaccent('extensions.unaccent', normalize(translate(p_name, '™℠', ''), nfkc))),
        'авекмнорстухіјѕԁԛԝһӏѡүαβεηικμνορτυχօսհոց🅐🅑🅒🅓🅔🅕🅖🅗🅘🅙🅚🅛🅜🅝🅞🅟🅠🅡🅢🅣🅤🅥🅦🅧🅨🅩🅰🅱🅲🅳🅴🅵🅶🅷🅸🅹🅺🅻🅼🅽🅾🅿🆀🆁🆂🆃🆄🆅🆆🆇🆈🆉',
        'abekmhopctyxijsdqwhlwyabenikmnoptyxouhngabcdefghijklmnopqrstuvwxyzabcdefghijklmnopqrstuvwxyz'
      ) collate pg_catalog.pg_c_utf8,
      -- The last two count as letters, and show nothing.
      '[^[:alnum:]]+|[\u115f\u1160]+', '', 'g'),
    '(?<![0-9])0(?![0-9])', 'o', 'g');
$$;
reindex index public.entity_aliases_plain_name_idx;
reindex index public.watch_events_imported_organizer_idx;

-- What a new name can be read as. Some capitals look like another letter than the small ones, and stored names are in small
-- letters. A certain sign has a name shown backwards. A name of signs alone has no plain form, and so is no look-alike.
create function private.read_name(p_name text) returns text[]
language sql immutable set search_path = '' as $$
  select array_remove(array[
    private.plain_name(p_name),
    private.plain_name(translate(p_name, 'IΗ', 'lH')),
    case when p_name ~ '\u202e' then private.plain_name(reverse(p_name)) else '' end
  ], '');
$$;

create or replace function private.find_organizers(p_name text) returns setof public.public_entities
language sql stable set search_path = '' as $$
  select entity.* from public.public_entities entity
  where entity.entity_type in ('organizer', 'promoter', 'organization') and entity.status = 'active' and entity.id in (
    select entity_id from public.entity_aliases
    where private.plain_name(normalized_alias) = any (private.read_name(p_name)));
$$;

create or replace function private.is_known_organizer(p_name text, p_owner_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return (
    exists (
      select from public.watch_events
      where private.plain_name(organizer_name) = any (private.read_name(p_name))
        and created_by is null and organizer_name is not null)
    or exists (
      select from private.find_organizers(p_name) known
      where not private.is_made_by_member(known) and known.source_name is distinct from 'member_request')
  ) and not exists (
    select from private.find_organizers(p_name) own
    where not private.is_made_by_member(own) and own.claimed_by_user_id = p_owner_id);
end $$;
