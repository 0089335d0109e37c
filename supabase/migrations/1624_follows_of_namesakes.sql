-- Closing an account ended everybody's follows of an organizer whose name gives the same key as a profile or series of the
-- member's. "Night Owls" and "Night 音 Owls" both give "night-owls".

-- How followers' rows name the profiles that the member made: by id, or by a key that was made from the name. Such a row also
-- holds a copy of the name, which tells whose it is.
drop function private.follows_of_own_entities;
create function private.follows_of_own_entities(p_user_id uuid)
returns table (subject_type text, subject_key text, subject_name text)
language sql stable set search_path = '' as $$
  with own as (
    select id, entity_type, name from public.public_entities where id in (select private.own_entities(p_user_id))
  )
  select type, id::text, null from own cross join unnest(array['organizer', entity_type]) as type
  union all
  select type, btrim(regexp_replace(lower(name), '[^a-z0-9]+', '-', 'g'), '-'), private.normalize_alias(name)
  from own cross join unnest(array['organizer', entity_type]) as type
  where not private.is_known_organizer(name, p_user_id)
    and not exists (select from private.find_organizers(own.name) namesake where namesake.id <> own.id);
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
      ('public.user_follows', $c$(subject_type, subject_key, private.normalize_alias(display_name)) in (
        select subject_type, subject_key, subject_name from private.follows_of_own_entities($1))$c$),
      ('public.user_follows', $c$(subject_type, subject_key) in (
        select subject_type, subject_key from private.follows_of_own_entities($1) where subject_name is null)$c$),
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
