-- Triggers on members' writes of events and hosts. They correct the values that members may not set, and decide whether
-- an event is published immediately.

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

-- Whether only the server may set this key of the source payload. The app also reads an event's trust level, counts and
-- origin from the payload, with keys in snake_case or camelCase.
create function private.is_server_payload_key(p_key text) returns boolean
language sql immutable set search_path = '' as $$
  select key ~ '(^|_)(trust|verified|verification|review|pick|pulse|checkins?|count|score|official|featured|badge|curator|organizer|partner)(_|$)'
    or key in (
      'source', 'source_name', 'source_url', 'source_event_id', 'ticketmaster_event', 'eventbrite_event',
      'watch_event_status', 'visibility', 'deleted_at', 'created_by', 'previous_starts_at', 'rsvp_closes_at',
      'is_festival_hub', 'discovery_entity_kind', 'source_type', 'seed', 'spot_type', 'scene_type', 'event_category',
      'cover', 'hero', 'poster_url')
    -- Pictures of imported listings. A member's event has its picture in the `image_url` column.
    or key ~ '(^|_)(image|hero|cover|cover_media)_url$'
  from lower(regexp_replace(p_key, '([a-z0-9])([A-Z])', '\1_\2', 'g')) as key;
$$;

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

  -- Keep a status such as "full" or "cancelled" while a change is reviewed.
  if p_event.status in ('published', 'pending_review') then
    p_event.status := case p_event.review_status when 'approved' then 'published' else 'pending_review' end;
  end if;
  return p_event;
end $$;

-- The app sends the review and trust columns too, so this trigger replaces their values. Clients need the grant for
-- these columns, because the whole write would fail without it. Most functions that this trigger calls are in
-- 0340_publishing.sql.
create function private.correct_event_write() returns trigger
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
  new.image_url := coalesce(private.find_catalog_picture(new.image_url), new.image_url);
  new.source_payload := private.without_unseen_media(old, new);
  perform private.check_event_form(old, new);
  perform private.check_event_cover(old, new);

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
    -- Restore the list of co-hosts if a co-host has changed it. Otherwise, the creator's next save would make hosts of
    -- everyone on the changed list.
    new.source_payload := new.source_payload - '{coHostPeople, coHosts}'::text[] || (
      select coalesce(jsonb_object_agg(key, value), '{}')
      from jsonb_each(old.source_payload) where key in ('coHostPeople', 'coHosts'));
  end if;
  -- Hosts can't reopen an event that is cancelled, removed or deleted. Its guests were told that it is cancelled, or
  -- another device has deleted it. Hosts can still hide or delete a cancelled event.
  if old.status in ('cancelled', 'removed', 'deleted') and new.status not in ('cancelled', 'hidden', 'deleted') then
    raise exception 'event_closed' using errcode = '22023';
  end if;
  -- Another device may still have the event as a draft. Saving that draft would hide the event from its guests.
  if new.status = 'draft' and old.status <> 'draft' then
    raise exception 'event_left_draft' using errcode = '22023';
  end if;
  -- Only moderators can set 'removed', because no host can undo it.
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
  -- Limit how often hosts change an event's time, status or place, because each change notifies all of its guests.
  if (old.is_released or old.awaits_change_review)
    and (new.starts_at, new.status, new.watch_place_id, new.venue_name, new.source_payload -> 'location')
      is distinct from (old.starts_at, old.status, old.watch_place_id, old.venue_name, old.source_payload -> 'location')
  then
    perform private.enforce_rate_limit('tell_guests:' || new.id, 30, interval '1 hour');
  end if;

  new.source := case when old.source is null and new.source is not null then 'user_created' else old.source end;
  new.review_status := old.review_status;
  new.official_source := old.official_source;
  new.verification_status := case when v_asks_verification then 'pending' else old.verification_status end;
  new.trust_badge := case when v_asks_verification then 'verification_pending' else old.trust_badge end;
  new.verification_requested_at := case when v_asks_verification then now() else old.verification_requested_at end;

  new := private.change_event_place(old, new);
  if new.status = 'postponed' and new.starts_at > old.starts_at and new.rsvp_closes_at = old.rsvp_closes_at then
    new.rsvp_closes_at := old.rsvp_closes_at + (new.starts_at - old.starts_at);
    new.source_payload := new.source_payload || jsonb_build_object('rsvpDeadline',
      to_char(new.rsvp_closes_at at time zone coalesce(new.timezone, 'UTC'), 'YYYY-MM-DD HH24:MI'));
  end if;
  -- Nobody has seen the old date of an unreleased event, so a new date is an ordinary edit.
  if new.status = 'postponed' and not (old.is_released or old.awaits_change_review) then
    new.status := old.status;
  end if;
  -- A newly chosen picture replaces an upload that is still being processed.
  if new.image_url is distinct from old.image_url
    and new.creator_media_asset_id is not distinct from old.creator_media_asset_id
  then
    new.creator_media_asset_id := private.find_shown_cover(new);
  end if;
  if new.status = 'pending_review'
    or (new.status = 'published' and (old.status = 'draft' or old.review_status <> 'approved'))
    or (old.review_status in ('approved', 'rejected') and private.reviewed_content(old) <> private.reviewed_content(new))
  then
    -- Only the creator's own changes can be published without a review.
    new := private.decide_publication(new, old.review_status <> 'approved' or old.created_by is distinct from auth.uid());
    new.awaits_change_review := old.is_released or old.awaits_change_review;
  end if;
  return new;
end $$;

-- The creator can name hosts without asking them, and hosts get notifications. So limit the number of hosts, to prevent
-- spam.
create function private.limit_hosts() returns trigger
language plpgsql set search_path = '' as $$
begin
  -- The rate limit comes first, because it locks the member's counter. So simultaneous requests can't exceed ten hosts.
  perform private.enforce_rate_limit('name_host', 600, interval '1 hour');
  if (select count(*) from public.event_hosts where event_id = new.event_id) >= 10 then
    raise exception 'too_many_hosts' using errcode = '22023';
  end if;
  return new;
end $$;

create trigger limit_hosts before insert on public.event_hosts
  for each row when (new.role <> 'owner' and private.is_client_write()) execute function private.limit_hosts();
