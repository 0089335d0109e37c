-- Who may see an event and take part in it, and who may know its address. Each function answers for the caller unless
-- somebody else is named, and never null.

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

-- Going or maybe, and let in. Like the next functions, it reads tables of later migrations.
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

-- A published hospitality listing has a room like an event's, open to everyone. Its table comes later too.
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
