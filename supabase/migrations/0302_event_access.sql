-- Rules for seeing an event, taking part in it and knowing its address.

-- Whether the member hosts the event. With `p_right`, whether they may edit the event ('edit'), manage its guests
-- ('guests') or write announcements ('announce'). This needs no check for blocks, because a block between the creator
-- and a co-host deletes the co-host's row in event_hosts.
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

-- This function and others below read tables that later migrations create. That works because Postgres checks a plpgsql
-- body only when it runs.
create function private.attends_event(p_event_id uuid, p_user_id uuid default auth.uid()) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.event_rsvps
    where event_id = p_event_id and user_id = p_user_id
      and status in ('going', 'maybe') and approval_status in ('approved', 'auto_approved'));
end $$;

create function private.was_turned_away(p_event_id uuid, p_user_id uuid default auth.uid()) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from public.event_rsvps where event_id = p_event_id and user_id = p_user_id and approval_status = 'denied'
  ) and not private.hosts_event(p_event_id, p_user_id => p_user_id);
end $$;

-- Anyone can invite others to a public event, which may turn private later. So for a private event, only invites from
-- its hosts count.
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

-- At a private event, an RSVP that waits for approval doesn't count, because it may be from the time when the event was
-- public.
create function private.is_active_rsvp(p_status text, p_approval_status text, p_visibility text) returns boolean
language sql immutable as $$
  select p_status <> 'not_going' and p_approval_status <> 'denied'
    and (p_approval_status <> 'pending' or p_visibility <> 'private');
$$;

create function private.is_on_team(p_event_id uuid, p_user_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.created_event(p_event_id, p_user_id) or exists (
    select from public.event_hosts where event_id = p_event_id and user_id = p_user_id and invite_status <> 'declined');
end $$;

create function private.is_event_guest(p_event_id uuid, p_creator_id uuid, p_visibility text, p_user_id uuid)
returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return p_user_id is not null and (private.is_on_team(p_event_id, p_user_id) or (
    (
      exists (
        select from public.event_rsvps
        where event_id = p_event_id and user_id = p_user_id
          and private.is_active_rsvp(status, approval_status, p_visibility))
      or private.is_invited(p_event_id, p_visibility, p_user_id)
    ) and not private.is_blocked(p_creator_id, p_user_id)));
end $$;

-- Whether the member can still open an event while a change to it is reviewed. During the review, the event is open to
-- the same members as if it were private.
create function private.keeps_reviewed_event(p_event public.watch_events, p_user_id uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return p_event.awaits_change_review and private.is_event_guest(p_event.id, p_event.created_by, 'private', p_user_id);
end $$;

-- Whether the id belongs to a published hospitality listing. Such a listing has a room like an event's, but the room is
-- open to everyone.
create function private.is_open_listing(p_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.hospitality_events where id = p_id and is_published);
end $$;

-- Whether the member may take part in the event: its room, RSVPs, comments and media. Before the event first passes
-- review, nobody may, not even its creator. While a change is reviewed, the event is open to the same members as if it
-- were private. With `p_despite_review`, a review of changes makes no difference.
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

-- Whether the member may read the event's row. Its hosts can always read it, and so can members who may take part in
-- the event. Invited members can still read it after a host has refused their RSVP.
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

-- Whether the member sees an author's posts, plans, broadcasts and audio rooms at an event. If the event isn't public,
-- the member and the author must both have access to it. Otherwise, an author who lost access when the event turned
-- private could learn from likes and comments who the guests are. A review of changes makes no difference here.
create function private.shares_event(p_event_id uuid, p_author_id uuid, p_user_id uuid default auth.uid()) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.watch_events where id = p_event_id and is_public)
    or (private.can_access_event(p_event_id, p_user_id, true)
      and private.can_access_event(p_event_id, p_author_id, true));
end $$;

create function public.can_access_event(p_event_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select private.can_access_event(p_event_id);
$$;
grant execute on function public.can_access_event to anon;

-- Whether an address such as "Calle Durango 123, 06700 Ciudad de México" contains a house number. First removes other
-- short numbers, such as those in street names. Five or six digits count as a postcode, unless a street's name or the
-- actual postcode follows. Keep this the same as the app's hasHouseNumber.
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

-- Whether a venue is probably a home: it isn't a listed place, and either its name is like "12 Oak Lane" or its address
-- has a house number.
create function private.is_home_address(p_watch_place_id uuid, p_venue_name text, p_address text) returns boolean
language sql immutable set search_path = '' as $$
  select p_watch_place_id is null
    and (coalesce(p_venue_name, '') ~ '^\s*\d{1,6}\s+\S' or private.has_house_number(p_address));
$$;

-- Whether the caller may know the event's exact address and position. If they are hidden, this depends on the event:
-- - At a home or a private event, only hosts and guests who were let in may know them.
-- - At any other unlisted event, everyone who may take part may know them.
-- Anyone can RSVP to a public event, so this also checks for a block between the guest and the creator.
create function private.can_view_exact_location(p_event_id uuid) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return private.hosts_event(p_event_id) or exists (
    select from public.watch_events e
    left join public.event_exact_locations exact on exact.event_id = e.id
    where e.id = p_event_id and private.can_access_event(e.id) and (
      not e.is_location_hidden
      or (private.attends_event(e.id) and not private.is_blocked(e.created_by, (select auth.uid())))
      or (e.visibility = 'event_only'
        and not private.is_home_address(e.watch_place_id, exact.venue_name, exact.venue_address))
    )
  );
end $$;
