-- A closed account leaves neither the names of its profiles nor its unpublished lists to others.

create or replace function private.part_with_events(p_user_id uuid) returns boolean
language plpgsql set search_path = '' as $$
declare
  v_events uuid[] := array(
    select id from public.watch_events where created_by = p_user_id
    order by coalesce(effective_ends_at > now(), true) desc, starts_at limit 5);
begin
  -- Takes the organizer's name off the events. It has to come first: without a creator, an event keeps its organizer.
  delete from public.event_entities
  where event_id = any (v_events) and public_entity_id in (select private.own_entities(p_user_id));
  -- Nobody has seen these.
  delete from public.watch_events where id = any (v_events) and not (is_released or awaits_change_review);

  -- An event without a maker counts as a listing from elsewhere, whose address is open to all. So the exact one goes first.
  delete from public.event_exact_locations where event_id = any (v_events);
  delete from public.event_host_notes where event_id = any (v_events);
  update public.watch_events set image_url = null, source_payload = source_payload - '{mediaUrl,mediaType,coverPosterUrl}'::text[]
  where id = any (v_events)
    and concat_ws(' ', source_payload ->> 'mediaUrl', image_url) ~ private.own_file_pattern(p_user_id);

  update public.watch_events set created_by = null, status = 'cancelled'
  where id = any (v_events) and status not in ('cancelled', 'ended', 'completed', 'archived')
    and coalesce(effective_ends_at > now(), true);
  update public.watch_events set created_by = null where id = any (v_events) and created_by is not null;
  return cardinality(v_events) = 5;
end $$;

-- How followers' rows name the profiles that the member made: by id, or by a name that nobody else has. These rows also hold
-- a copy of the name.
create function private.follows_of_own_entities(p_user_id uuid) returns table (subject_type text, subject_key text)
language sql stable set search_path = '' as $$
  select type, key
  from public.public_entities entity
  cross join unnest(array['organizer', entity_type]) as type
  cross join unnest(array[id::text, case when not exists (
    select from private.find_organizers(entity.name) namesake where namesake.id <> entity.id
  ) then btrim(regexp_replace(lower(name), '[^a-z0-9]+', '-', 'g'), '-') end]) as key
  where id in (select private.own_entities(p_user_id)) and key <> '';
$$;
revoke execute on function private.follows_of_own_entities from anon, authenticated;

-- A task, which leaves little for the moment when the account itself is deleted: Auth waits ten seconds for that.
-- What others still use stays, without its maker.
create or replace function private.part_with_account(p_user_id uuid, p_after uuid) returns uuid
language plpgsql set search_path = '' set lock_timeout = '500ms' as $$
declare
  v_ends_at timestamptz := clock_timestamp() + interval '0.5 seconds';
  v_email text := (select lower(email) from auth.users where id = p_user_id);
  v_own record;
  v_may_be_more boolean;
begin
  while private.part_with_events(p_user_id) or private.part_with_posts(p_user_id)
    or private.part_with_conversations(p_user_id)
  loop
    if clock_timestamp() > v_ends_at then
      return p_user_id;
    end if;
  end loop;

  -- Of these there may be any number. First what would be changed by the end of those that follow.
  for v_own in
    select * from (values
      ('public.notification_devices'::regclass, 'user_id = $1'),
      ('public.user_notifications', 'user_id = $1'),
      ('private.notification_crowds', 'user_id = $1'),
      ('public.pulse_activity', 'actor_user_id = $1'),
      ('public.dm_messages', 'sender_id = $1'),
      ('public.content_comment_reactions', 'user_id = $1'),
      ('public.content_comments', 'user_id = $1'),
      ('public.content_likes', 'user_id = $1'),
      ('public.event_checkins', 'user_id = $1'),
      ('public.event_rsvps', 'user_id = $1'),
      ('public.event_saves', 'user_id = $1'),
      ('public.user_follows', 'user_id = $1'),
      ('public.user_follows', 'followed_user_id = $1'),
      ('public.entity_follows', 'follower_user_id = $1'),
      ('public.entity_follows', 'public_entity_id in (select private.own_entities($1))'),
      ('public.user_follows', '(subject_type, subject_key) in (select * from private.follows_of_own_entities($1))'),
      ('public.fan_score_ledger', 'user_id = $1'),
      ('public.fan_score_ledger', $c$action_type = 'follow' and subject_key = $1::text$c$),
      ('public.suggestion_dismissals', $c$subject_type = 'user' and subject_key = $1::text$c$),
      ('public.user_interactions', 'user_id = $1'),
      ('public.user_activity_log', 'user_id = $1'),
      ('public.user_activity_log', $c$entity_type = 'user' and entity_id = $1::text$c$)
    ) as own (table_name, condition)
  loop
    loop
      v_may_be_more := private.delete_some(v_own.table_name, v_own.condition, 100, p_user_id);
      if clock_timestamp() > v_ends_at then
        return p_user_id;
      end if;
      exit when not v_may_be_more;
    end loop;
  end loop;

  -- The events of others no longer name them as a host. A draft does so before it makes them one.
  insert into private.departed_hosts (event_id, user_id)
  select event_id, user_id from public.event_hosts where user_id = p_user_id
  union
  select id, p_user_id from public.watch_events
  where source_payload -> 'coHostPeople' @> jsonb_build_array(jsonb_build_object('userId', p_user_id))
  on conflict do nothing;
  update public.watch_events set source_payload = private.without_departed_hosts(id, source_payload)
  where id in (select event_id from private.departed_hosts where user_id = p_user_id);

  -- Invitations know people by their address.
  delete from private.event_tokens where recipient_email = v_email;
  delete from private.beta_testers where email = v_email;

  -- Profiles that the member only claimed are unclaimed by their foreign key.
  delete from public.public_entities where id in (select private.own_entities(p_user_id));
  update public.public_entities set
    avatar_url = case when avatar_url !~ private.own_file_pattern(p_user_id) then avatar_url end,
    cover_url = case when cover_url !~ private.own_file_pattern(p_user_id) then cover_url end
  where claimed_by_user_id = p_user_id;
  return null;
end $$;

-- Events of accounts that were closed before. An imported listing has no publish id.
update public.watch_events event set organizer_name = null
where created_by is null and organizer_name is not null and source_payload ? 'client_publish_id' and not exists (
  select from public.event_entities credit join public.public_entities entity on entity.id = credit.public_entity_id
  where credit.event_id = event.id and entity.name = event.organizer_name);

-- Only its curator could see an unpublished list, so the next owner of the profile doesn't get it. The same goes for lists
-- that staff took down.
create or replace function private.end_ownership() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.organizer_memberships set status = 'ended'
  where user_id = old.claimed_by_user_id and role = 'owner'
    and organizer_id = (select organizer_id from public.organizer_public_entities where public_entity_id = new.id);
  delete from public.curated_lists
  where curator_entity_id = new.id and old.claimed_by_user_id is not null
    and (published_at is null or editorial_status = 'rejected');
  return null;
end $$;
