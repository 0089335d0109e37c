-- Fan score and badges. Triggers award them, once for each action. Members can only read them.
-- Each action earns one point. So the points that a badge requires are also the number of actions.

create table public.fan_score_ledger (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users (id) on delete cascade,
  action_type text not null check (action_type in (
    'rsvp', 'invite_joined', 'checkin', 'share', 'story_post', 'event_created',
    'invite_accepted', 'follow', 'community_help'
  )),
  -- The id of the action's subject, such as an event or a member. This row stays when the member undoes the action or
  -- the subject is deleted. So doing the same again earns nothing.
  subject_key text not null,
  points integer not null default 1,
  metadata jsonb not null default '{}',
  created_at timestamptz not null default now(),
  unique (user_id, action_type, subject_key)
);
create index fan_score_ledger_history_idx on public.fan_score_ledger (user_id, created_at desc, id desc);

create table public.fan_score_totals (
  user_id uuid primary key references auth.users (id) on delete cascade,
  events_joined_points integer not null default 0,
  checkin_points integer not null default 0,
  share_points integer not null default 0,
  events_created_points integer not null default 0,
  community_help_points integer not null default 0,
  total_points integer not null generated always as (
    events_joined_points + checkin_points + share_points + events_created_points + community_help_points
  ) stored
);

create table public.user_badge_awards (
  user_id uuid not null references auth.users (id) on delete cascade,
  badge_id text not null,
  awarded_at timestamptz not null default now(),
  progress_snapshot integer not null,
  primary key (user_id, badge_id)
);

alter table public.fan_score_ledger enable row level security;
alter table public.fan_score_totals enable row level security;
alter table public.user_badge_awards enable row level security;

revoke all on public.fan_score_ledger, public.fan_score_totals, public.user_badge_awards from anon, authenticated;
grant select on public.fan_score_ledger to authenticated;
grant select on public.fan_score_totals, public.user_badge_awards to anon, authenticated;

create policy "Members read their own history" on public.fan_score_ledger for select to authenticated
  using (user_id = (select auth.uid()));
create policy "Scores are visible if the profile is" on public.fan_score_totals for select to anon, authenticated
  using (private.can_view_profile(user_id));
create policy "Badges are visible if the profile is" on public.user_badge_awards for select to anon, authenticated
  using (private.can_view_profile(user_id));

create function private.award_badges(p_totals public.fan_score_totals) returns void
language sql set search_path = '' as $$
  insert into public.user_badge_awards (user_id, badge_id, progress_snapshot)
  select p_totals.user_id, badge.id, badge.progress
  from (values
    ('pulse-getting-started', p_totals.total_points, 1),
    ('pulse-early-explorer', p_totals.total_points, 12),
    ('pulse-scene-builder', p_totals.total_points, 35),
    ('pulse-legend', p_totals.total_points, 500),
    ('scene-first-timer', p_totals.events_joined_points, 1),
    ('scene-goer', p_totals.events_joined_points, 5),
    ('scene-regular', p_totals.checkin_points, 10),
    ('scene-veteran', p_totals.events_joined_points, 120),
    ('host-first', p_totals.events_created_points, 1),
    ('host-event', p_totals.events_created_points, 2),
    ('host-curator', p_totals.events_created_points, 5),
    ('checkin-spotter', p_totals.checkin_points, 1),
    ('checkin-regular', p_totals.checkin_points, 5),
    ('checkin-on-the-ground', p_totals.checkin_points, 100)
  ) as badge (id, progress, threshold)
  where badge.progress >= badge.threshold
  on conflict do nothing;
$$;

create function private.award_fan_score() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_action text := tg_argv[0];
  v_row jsonb := to_jsonb(new);
  v_user uuid := v_row ->> tg_argv[1];
  v_totals public.fan_score_totals;
begin
  insert into public.fan_score_ledger (user_id, action_type, subject_key)
  values (v_user, v_action, v_row ->> tg_argv[2])
  on conflict do nothing;
  if not found then
    return null;
  end if;

  insert into public.fan_score_totals (user_id) values (v_user) on conflict do nothing;
  update public.fan_score_totals set
    events_joined_points = events_joined_points + (v_action in ('rsvp', 'invite_joined'))::integer,
    checkin_points = checkin_points + (v_action = 'checkin')::integer,
    share_points = share_points + (v_action in ('share', 'story_post'))::integer,
    events_created_points = events_created_points + (v_action = 'event_created')::integer,
    community_help_points = community_help_points + (v_action in ('invite_accepted', 'follow', 'community_help'))::integer
  where user_id = v_user
  returning * into v_totals;

  perform private.award_badges(v_totals);
  return null;
end;
$$;

create trigger award_score after insert or update on public.event_rsvps
  for each row when (new.status = 'going' and private.is_let_in(new.approval_status))
  execute function private.award_fan_score('rsvp', 'user_id', 'event_id');

create trigger award_score after insert on public.event_checkins
  for each row execute function private.award_fan_score('checkin', 'user_id', 'event_id');

create trigger award_score after insert or update of status, review_status on public.watch_events
  for each row when (new.is_released and new.created_by is not null)
  execute function private.award_fan_score('event_created', 'created_by', 'id');

create trigger award_score after insert or update of status on public.event_invites
  for each row when (new.status = 'accepted')
  execute function private.award_fan_score('invite_accepted', 'inviter_id', 'id');

-- Members earn a point for following another member, but not for following any other subject. Those subjects are free
-- text, so a member could invent any number of them.
create trigger award_score after insert on public.user_follows
  for each row when (new.followed_user_id is not null)
  execute function private.award_fan_score('follow', 'user_id', 'followed_user_id');

create trigger award_score after insert on public.pulse_activity
  for each row when (new.activity_type = 'share')
  execute function private.award_fan_score('share', 'actor_user_id', 'event_id');

create trigger award_score after insert or update of status on public.pulse_clips
  for each row when (new.status = 'active')
  execute function private.award_fan_score('story_post', 'creator_id', 'id');

create trigger award_score after insert on public.content_reposts
  for each row execute function private.award_fan_score('share', 'user_id', 'original_content_id');
