-- Reports stay for staff after the member who made them has deleted their account.

alter table public.pulse_reports
  alter column reporter_user_id drop not null,
  drop constraint pulse_reports_reporter_user_id_fkey,
  add constraint pulse_reports_reporter_user_id_fkey
    foreign key (reporter_user_id) references auth.users (id) on delete set null;

-- A direct conversation is deleted with the account of either member. Its report goes only with the reported one.
alter table public.dm_reports
  add column reported_user_id uuid references auth.users (id) on delete cascade,
  alter column conversation_id drop not null,
  drop constraint dm_reports_conversation_id_fkey,
  add constraint dm_reports_conversation_id_fkey
    foreign key (conversation_id) references public.dm_conversations (id) on delete set null;
create index dm_reports_reported_idx on public.dm_reports (reported_user_id);

-- Reports whose conversations are gone are no repeats of each other.
drop index public.dm_reports_open_idx;
create unique index dm_reports_open_idx
  on public.dm_reports (reporter_id, conversation_id, reason, (metadata ->> 'message_id')) nulls not distinct
  where status = 'open' and reporter_id is not null and conversation_id is not null;

-- The last messages that the reporter saw. For staff, because their senders may delete them.
create table private.reported_messages (
  report_id uuid not null references public.dm_reports (id) on delete cascade,
  message_id uuid not null,
  sender_id uuid not null references auth.users (id) on delete cascade,
  body text not null,
  media_path text,
  sent_at timestamptz not null,
  primary key (report_id, message_id)
);
create index reported_messages_sender_idx on private.reported_messages (sender_id);
create index reported_messages_media_idx on private.reported_messages (media_path) where media_path is not null;
alter table private.reported_messages enable row level security;
grant select on private.reported_messages to service_role;

-- A report of one message keeps that message and those before it.
create function private.keep_reported_messages() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_message_id text := new.metadata ->> 'message_id';
  v_until timestamptz := (
    select created_at from public.dm_messages
    where id = case when pg_input_is_valid(v_message_id, 'uuid') then v_message_id::uuid end
      and conversation_id = new.conversation_id);
begin
  update public.dm_reports set reported_user_id = (
    select case new.reporter_id when first_member_id then second_member_id else first_member_id end
    from public.dm_conversations where id = new.conversation_id)
  where id = new.id;

  insert into private.reported_messages
  select new.id, id, sender_id, body, media_path, created_at from public.dm_messages
  where conversation_id = new.conversation_id and deleted_at is null and created_at <= coalesce(v_until, 'infinity')
  order by created_at desc limit 20;
  return null;
end $$;
create trigger keep_messages after insert on public.dm_reports
  for each row execute function private.keep_reported_messages();

-- Files of comments and messages stay while a report of them is open.
create or replace function private.is_photo_reported(p_path text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (
    select from private.reported_comments comment
    join public.content_comment_reports report on report.comment_id = comment.comment_id and report.status = 'open'
    where comment.media_object_path = p_path
  ) or exists (
    select from private.reported_messages message
    join public.dm_reports report on report.id = message.report_id and report.status = 'open'
    where message.media_path = p_path);
end $$;
