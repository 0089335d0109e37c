-- Finds the members among somebody's phone contacts, by hashes of e-mail addresses and phone numbers.

-- Clients can't read this table. Otherwise, anybody could hash a guessed address or number and look for the hash here.
create table private.contact_matching (
  user_id uuid primary key references auth.users (id) on delete cascade,
  email_hash text,
  phone_hash text,
  consented_at timestamptz,
  hashes_matched integer not null default 0,
  -- A hash of each batch that was reserved and hasn't been matched yet.
  reserved_batches text[] not null default '{}',
  -- A hash of each batch that already counts towards today's quota. If a batch is repeated, it isn't counted again.
  counted_batches text[] not null default '{}',
  quota_resets_at timestamptz not null default now()
);
create index contact_matching_email_idx on private.contact_matching (email_hash);
create index contact_matching_phone_idx on private.contact_matching (phone_hash);
alter table private.contact_matching enable row level security;

create function private.contact_hash(p_identifier text) returns text
language sql immutable set search_path = '' as $$
  select encode(sha256(convert_to(p_identifier, 'UTF8')), 'hex');
$$;

-- Accepts only hashes of the caller's own confirmed e-mail address and phone number. With other hashes, members could
-- pose as somebody else's contact. For the same reason, p_phone_verified is ignored: the account knows whether the
-- number is confirmed.
create function public.upsert_my_contact_hashes(
  p_email_hash text default null, p_phone_hash text default null, p_phone_verified boolean default null
) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if not exists (
    select from auth.users u
    where u.id = auth.uid()
      and (p_email_hash is null
        or (u.email_confirmed_at is not null and p_email_hash = private.contact_hash('email:' || lower(u.email))))
      and (p_phone_hash is null
        or (u.phone_confirmed_at is not null and p_phone_hash = private.contact_hash('phone:+' || ltrim(u.phone, '+'))))
  ) then
    raise exception 'contact_hash_not_yours' using errcode = '42501';
  end if;

  insert into private.contact_matching as held (user_id, email_hash, phone_hash)
  values (auth.uid(), p_email_hash, p_phone_hash)
  on conflict (user_id) do update set
    email_hash = coalesce(excluded.email_hash, held.email_hash),
    phone_hash = coalesce(excluded.phone_hash, held.phone_hash);
end $$;

create function public.give_contact_matching_consent() returns void
language sql security definer set search_path = '' as $$
  insert into private.contact_matching (user_id, consented_at) values ((select auth.uid()), now())
  on conflict (user_id) do update set consented_at = excluded.consented_at;
$$;

-- Reserves a batch, if it fits into the 2000 hashes that a member may match in a day. This must be a separate request
-- from the matching. A caller can make the matching fail on purpose ("select=username::int"): the error message then
-- contains the matches, and the rollback would also undo the count.
create function public.reserve_contact_match(p_contact_hashes text[]) returns void
language sql security definer set search_path = '' as $$
  update private.contact_matching
  set hashes_matched = 0, reserved_batches = '{}', counted_batches = '{}', quota_resets_at = now() + interval '1 day'
  where user_id = (select auth.uid()) and quota_resets_at <= now();

  update private.contact_matching
  set
    hashes_matched = hashes_matched + case when batch = any (counted_batches) then 0 else cardinality(p_contact_hashes) end,
    reserved_batches = reserved_batches || batch,
    counted_batches = array_remove(counted_batches, batch) || batch
  from private.contact_hash(p_contact_hashes::text) as batch
  where user_id = (select auth.uid()) and consented_at is not null
    and batch <> all (reserved_batches)
    and (batch = any (counted_batches) or hashes_matched + cardinality(p_contact_hashes) <= 2000);
$$;

-- The hashes of the contacts aren't stored.
create function public.match_contact_hashes(p_contact_hashes text[])
returns table (
  user_id uuid, display_name text, username text, avatar_url text, city text, primary_team text,
  reason text, is_following boolean
)
language plpgsql security definer set search_path = '' as $$
declare
  v_batch text := private.contact_hash(p_contact_hashes::text);
begin
  if not exists (select from private.contact_matching m where m.user_id = auth.uid() and m.consented_at is not null) then
    raise exception 'contact_matching_consent_required' using errcode = '42501';
  end if;

  update private.contact_matching m set reserved_batches = array_remove(m.reserved_batches, v_batch)
  where m.user_id = auth.uid() and v_batch = any (m.reserved_batches);
  if not found then
    raise exception 'contact_match_quota_exceeded';
  end if;

  return query
  select
    p.id, p.display_name, p.username, p.avatar_url, d.city, d.primary_team,
    'In your contacts', private.is_following(auth.uid(), p.id)
  from private.contact_matching m
  join public.profiles p on p.id = m.user_id
  left join lateral (select * from public.public_discoverable_profiles v where v.user_id = p.id limit 1) d on true
  where (m.email_hash = any (p_contact_hashes) or m.phone_hash = any (p_contact_hashes))
    and p.is_contact_discoverable and p.onboarding_completed
    and p.id <> auth.uid() and not private.is_blocked(auth.uid(), p.id)
  order by p.display_name;
end $$;
