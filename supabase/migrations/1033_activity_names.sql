-- A member without a name could give themselves another member's in what others read of their activity.

create or replace function private.describe_activity() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_event public.watch_events;
  v_actor public.profiles;
  v_name text;
  v_title text;
begin
  select * into v_event from public.watch_events where id = new.event_id;
  select * into v_actor from public.profiles where id = new.actor_user_id;
  v_name := coalesce(v_actor.display_name, v_actor.username);
  v_title := coalesce(v_event.display_title, v_event.title);

  new.visibility := case
    when new.event_id is not null and v_event.is_public is not true then 'private'
    when private.is_event_deed(new.activity_type) and v_actor.privacy_visibility is distinct from 'public' then 'private'
    when new.activity_type in ('rsvp', 'check_in', 'plan_join') and v_event.hide_guest_list then 'private'
    else new.requested_visibility
  end;

  new.city_key := coalesce(v_event.city_key, new.city_key);
  if private.is_event_deed(new.activity_type) then
    new.place_id := v_event.watch_place_id;
    new.summary := case new.activity_type
      when 'view' then 'Event viewed'
      when 'share' then 'Event shared'
      else concat_ws(' ', coalesce(v_name, 'Someone'), case
        when new.activity_type = 'check_in' then 'checked in at'
        when new.activity_type = 'plan_join' then 'joined a plan for'
        when new.activity_type = 'repost' then 'reposted'
        when new.activity_type = 'comment' then 'commented on'
        when new.metadata ->> 'action' = 'cancelled' then 'cancelled RSVP for'
        when new.metadata ->> 'status' = 'maybe' then 'is interested in'
        else 'is going to'
      end, v_title)
    end;
  end if;

  -- Readers also know them by other keys.
  new.metadata := jsonb_strip_nulls(
    new.metadata - '{actorDisplayName,creator_name,creatorName,eventTitle,location_city}'::text[] || jsonb_build_object(
    'actor_display_name', v_name,
    'event_title', v_title,
    'venue_name', coalesce(v_event.display_venue_name, v_event.venue_name),
    'city', v_event.city_name,
    'neighborhood', v_event.neighborhood,
    'discovery_entity_kind', v_event.discovery_entity_kind,
    'parent_festival_event_id', v_event.parent_festival_event_id));
  return new;
end $$;

update public.pulse_activity set metadata = metadata
where metadata ?| '{actorDisplayName,creator_name,creatorName,eventTitle,location_city}'::text[];
