-- Broadcasts and meetup plans are started and posted in numbered attempts too, so that the last choice of an audience counts.

-- What an attempt made before it was replaced or withdrawn. A broadcast of which its host never heard ends.
create or replace function private.take_back_content(p_content_ids uuid[]) returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_owner_id uuid := auth.uid();
  v_ids uuid[] := array(
    select id from public.pulse_clips
    where id = any (p_content_ids) and creator_id = v_owner_id and status in ('active', 'under_review')
    union all
    select id from public.pulse_posts
    where id = any (p_content_ids) and creator_id = v_owner_id and status in ('active', 'under_review'));
  v_unreported uuid[] := array(
    select id from unnest(v_ids) as id except select content_id from public.pulse_reports where content_id = any (v_ids));
  v_assets uuid[] := array(
    select creator_media_asset_id from public.pulse_clips where id = any (v_ids)
    union
    select creator_media_asset_id from public.pulse_posts where id = any (v_ids));
begin
  update public.pulse_clips set status = 'removed' where id = any (v_ids);
  update public.pulse_posts set status = 'removed' where id = any (v_ids);
  delete from public.pulse_activity where clip_id = any (v_ids);
  delete from public.pulse_clips where id = any (v_unreported);
  delete from public.pulse_posts where id = any (v_unreported);
  delete from public.promoter_updates where id = any (p_content_ids) and author_user_id = v_owner_id;
  perform private.release_creator_media(asset_id, v_owner_id) from unnest(v_assets) as asset_id;

  update public.pulse_live_sessions set status = 'ended', ended_at = now()
  where id = any (p_content_ids) and created_by = v_owner_id and status = 'live';
end $$;

-- Lists the caller as live. Runs as its caller, so that the row rules of a broadcast apply.
create function public.start_pulse_live_session(p_publication_id uuid, p_attempt bigint, p_session jsonb)
returns public.pulse_live_sessions
language plpgsql set search_path = '' as $$
declare
  v_session public.pulse_live_sessions := jsonb_populate_record(null::public.pulse_live_sessions, p_session);
  v_started uuid[] := private.begin_publication(p_publication_id, p_attempt);
begin
  if v_started is null then
    insert into public.pulse_live_sessions (
      created_by, title, caption, city_key, event_id, place_id, match_id, team_id, country_code, visibility,
      last_heartbeat_at)
    values (
      auth.uid(), v_session.title, v_session.caption, v_session.city_key, v_session.event_id, v_session.place_id,
      v_session.match_id, v_session.team_id, v_session.country_code, v_session.visibility, now())
    returning * into v_session;
    perform private.keep_publication(p_publication_id, array[v_session.id]);
  else
    select * into v_session from public.pulse_live_sessions where id = v_started[1];
  end if;
  return v_session;
end $$;

-- Writes what the author last chose onto a plan that an earlier attempt stored. Its chat and whoever asked to join stay.
-- Like a new plan, it takes access to the event.
create function private.rewrite_plan(p_plan public.event_room_plans) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  perform private.check_words(words) from unnest(array[p_plan.title, p_plan.body, p_plan.meeting_label]) as words;
  update public.event_room_plans set
    plan_type = p_plan.plan_type, title = p_plan.title, body = p_plan.body, meeting_label = p_plan.meeting_label,
    meeting_at = p_plan.meeting_at, max_group_size = p_plan.max_group_size, visibility = p_plan.visibility,
    -- Has it announced again.
    deleted_at = null
  where id = p_plan.id and user_id = auth.uid() and event_id = p_plan.event_id and deleted_at is null
    and private.can_access_event(event_id);
  if found then
    perform realtime.send('{}', 'changed', 'event-plans:' || p_plan.event_id, true);
  end if;
  return found;
end $$;

-- A plan is named by its id, and so are the attempts to post it.
create function public.post_event_room_plan(p_id uuid, p_attempt bigint, p_plan jsonb) returns public.event_room_plans
language plpgsql set search_path = '' as $$
declare
  v_plan public.event_room_plans := jsonb_populate_record(
    null::public.event_room_plans, p_plan || jsonb_build_object('id', p_id));
begin
  if private.begin_publication(p_id, p_attempt) is null then
    if not private.rewrite_plan(v_plan) then
      insert into public.event_room_plans (
        id, event_id, user_id, plan_type, title, body, meeting_label, meeting_at, max_group_size, festival_session_id,
        visibility)
      values (
        p_id, v_plan.event_id, auth.uid(), v_plan.plan_type, v_plan.title, v_plan.body, v_plan.meeting_label,
        v_plan.meeting_at, v_plan.max_group_size, v_plan.festival_session_id, v_plan.visibility);
    end if;
    perform private.keep_publication(p_id, array[p_id]);
  end if;
  select * into v_plan from public.event_room_plans where id = p_id and user_id = auth.uid();
  return v_plan;
end $$;
