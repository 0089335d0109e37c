-- The social graph as others read it: lists of follows, suggestions, people search and contact matching.
-- The follows themselves are defined with the profiles and the entities.

-- Dismissed suggestions -----------------------------------------------------------------------

create table public.suggestion_dismissals (
  user_id uuid not null references auth.users (id) on delete cascade,
  subject_type text not null check (char_length(btrim(subject_type)) between 1 and 40),
  subject_key text not null check (char_length(btrim(subject_key)) between 1 and 200),
  reason text not null default 'not_interested' check (char_length(reason) <= 80),
  created_at timestamptz not null default now(),
  primary key (user_id, subject_type, subject_key)
);

alter table public.suggestion_dismissals enable row level security;
revoke all on public.suggestion_dismissals from anon, authenticated;
grant
  select, delete,
  insert (user_id, subject_type, subject_key, reason),
  update (user_id, subject_type, subject_key, reason)
on public.suggestion_dismissals to authenticated;

create policy "Members keep their own dismissals" on public.suggestion_dismissals for all to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));
