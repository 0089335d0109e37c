-- Each reaction names the event, post or clip of its comment. One live feed then tells a conversation's readers of all
-- reactions in it, however many comments come and go.
-- A trigger fills the column in. The default only lets a client leave it out.
alter table public.content_comment_reactions add column content_id uuid default gen_random_uuid();
update public.content_comment_reactions reaction set content_id = comment.content_id
from public.content_comments comment where comment.id = reaction.comment_id;

-- The live feed tells only the primary key of a deleted row, so the key includes what the feed is filtered by.
alter table public.content_comment_reactions
  drop constraint content_comment_reactions_pkey,
  add primary key (comment_id, content_id, id);

create function private.name_item_of_reaction() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.content_id := (select content_id from public.content_comments where id = new.comment_id);
  return new;
end $$;
create trigger name_item before insert on public.content_comment_reactions
  for each row execute function private.name_item_of_reaction();
