-- Rules for the texts and names that members write. `private.admit_text` and `private.admit_name` return a text as it is
-- to be stored, or refuse it. Use them wherever strangers can read a text before staff have reviewed it.

-- Texts ---------------------------------------------------------------------------------------

-- Reduces a text to how people read it, so that look-alikes give the same words. Drops case, accents and signs. Replaces
-- fancy letters, and letters of other alphabets that look Latin, with plain Latin ones. A zero that isn't part of a
-- number becomes an "o".
create function private.plain_words(p_text text) returns text
language sql immutable set search_path = '' as $$
  select btrim(regexp_replace(
    regexp_replace(
      translate(
        lower(extensions.unaccent('extensions.unaccent', normalize(translate(p_text, '™℠', ''), nfkc))),
        'авекмнорстухіјѕԁԛԝһӏѡүαβεηικμνορτυχօսհոց🅐🅑🅒🅓🅔🅕🅖🅗🅘🅙🅚🅛🅜🅝🅞🅟🅠🅡🅢🅣🅤🅥🅦🅧🅨🅩🅰🅱🅲🅳🅴🅵🅶🅷🅸🅹🅺🅻🅼🅽🅾🅿🆀🆁🆂🆃🆄🆅🆆🆇🆈🆉',
        'abekmhopctyxijsdqwhlwyabenikmnoptyxouhngabcdefghijklmnopqrstuvwxyzabcdefghijklmnopqrstuvwxyz'
      ) collate pg_catalog.pg_c_utf8,
      -- Postgres counts the last two characters as letters, but they are invisible.
      '([^[:alnum:]]|[\u115f\u1160])+', ' ', 'g'),
    '(?<![0-9])0(?![0-9])', 'o', 'g'));
$$;

-- Add only words that nobody needs for anything good. "Kill yourself" and "kys" aren't among them, because friends must
-- be able to write "Please don't kill yourself" and "They keep writing kys under my photos".
create table private.blocked_words (word text primary key check (word ~ '^[a-z0-9]+( [a-z0-9]+)*$'));
alter table private.blocked_words enable row level security;
-- "Kike" alone is a common nickname for Enrique. South Americans call their own parties "Noche Sudaca".
insert into private.blocked_words values
  ('nigger'), ('faggot'), ('kikes'), ('dirty kike'), ('fucking kike'), ('tranny'), ('wetback'), ('child porn'),
  ('puto sudaca'), ('putos sudacas'), ('puta sudaca'), ('putas sudacas'), ('sudaca de mierda'), ('sudacas de mierda'),
  ('bougnoule');

-- Also finds plurals, and phrases that are written as one word.
create function private.has_blocked_words(p_text text) returns boolean
language plpgsql stable security definer set search_path = '' as $$
declare
  v_words text := ' ' || regexp_replace(private.plain_words(p_text), '[^a-z0-9]+', ' ', 'g') || ' ';
begin
  -- "Kys" alone tells somebody to kill themselves.
  return v_words = ' kys ' or exists (
    select from private.blocked_words
    cross join lateral unnest(array[word, word || 's', replace(word, ' ', '')]) as form
    where strpos(v_words, ' ' || form || ' ') > 0);
end $$;

create function private.check_words(variadic p_texts text[]) returns void
language plpgsql stable set search_path = '' as $$
begin
  if exists (select from unnest(p_texts) as given where private.has_blocked_words(given)) then
    raise exception 'blocked_by_policy' using errcode = '23514';
  end if;
end $$;

-- Joins empty lines, which could fill many screens.
create function private.tidy_lines(p_text text) returns text
language sql immutable set search_path = '' as $$
  select regexp_replace(
    regexp_replace(p_text, '\r\n?|[\v\f\u0085\u2028\u2029]', E'\n', 'g'),
    '\n([\s\u00a0\u115f\u1160\u200b-\u200f\u2060\u2800\u3164\ufeff]*\n)+', E'\n\n', 'g');
$$;

create function private.admit_text(p_text text) returns text
language plpgsql stable set search_path = '' as $$
begin
  perform private.check_words(p_text);
  return private.tidy_lines(p_text);
end $$;

-- The arguments are the columns with texts.
create function private.admit_texts() returns trigger
language plpgsql set search_path = '' as $$
declare
  v_row jsonb := to_jsonb(new);
begin
  return jsonb_populate_record(new, (
    select jsonb_object_agg(given, private.admit_text(v_row ->> given)) from unnest(tg_argv) as given));
end $$;

-- Names ---------------------------------------------------------------------------------------

create function private.plain_name(p_name text) returns text
language sql immutable set search_path = '' as $$
  select replace(private.plain_words(p_name), ' ', '');
$$;

-- Removes invisible characters and line breaks. Some of these characters show the text after them backwards.
create function private.clean_name(p_name text) returns text
language sql immutable set search_path = '' as $$
  select btrim(regexp_replace(
    regexp_replace(
      p_name, '[\u00ad\u034f\u061c\u115f\u1160\u200b\u200e\u200f\u202a-\u202e\u2060-\u206f\u2800\u3164\ufeff\uffa0]', '', 'g'),
    '[\s\u0085\u00a0\u2028\u2029]+', ' ', 'g'));
$$;

-- Whether people could take the name for one of Oravine's own accounts. Check marks look like the mark of a verified
-- member. Names such as "Nora Vine" and "Ora Vineyards" are accepted.
create function private.looks_official(p_name text) returns boolean
language plpgsql immutable set search_path = '' as $$
declare
  v_words text := private.plain_words(p_name);
  -- People also read these signs as letters.
  v_brand text := private.plain_words(translate(replace(p_name, '\/', 'v'),
    '🇴🇷🇦🇻🇮🇳🇪@ɑΛ∆Δν√∨|!○◯●⭕ЯяГгИиПпΞ€Єєз', 'oravineaaaaavvviioooorrrrnnnneeeee'));
  v_titles constant text := 'admin|customer|clientes?|clients?|atencion|atendimento|help|helpdesk|administra(tor|dor|teur)|'
    'support|soporte|suporte|assistance|staff|modera(tor|dor|teur)|official|oficial|officiel|verified|verificad[oa]|'
    'verifiee?|verificat?(ion|cion|cao)|security|seguridad|seguranca|securite|trust (and )?safety|billing|account|cuenta|'
    'notificat?(ion|cion|cao)s?|app team|centr(al de ajuda|o de ayuda|e d aide)';
  v_further constant text := '[0-9]+|the|app|team|equipo|equipe|services?|servicio|servico|conta|compte|member|host|center|'
    'centre|centro|desk|of|de|la|do|du|da|del|al|ao|tech|technical|technique|tecnico|live|online|chat|agent|bot|care|system|'
    'alert|code|recovery';
begin
  return p_name ~ '[✓✔☑✅🗸🗹⍻√]'
    or v_brand ~ '\mo ?r ?[a4] ?v ?[il1] ?n ?[e3]\M'
    -- The word can also be part of a longer one, such as "TheOravineTeam". Names such as "Nora" end with the same letters.
    or v_brand ~ '(?<!\m([bcdjklmnpstz]|th|fl|aur|deb|pand|(el)?eon|leon|isad|te?od|son|zam|hon))or[a4]v[il1]n[e3](?!yard|ry)'
    -- Names that consist only of titles, such as "Support Team".
    or (v_words ~ v_titles and v_words ~ concat('^((', v_titles, '|', v_further, ') ?)+$'));
end $$;

-- Returns the reason for which a name is refused, or null.
create function private.find_name_refusal(p_name text) returns text
language plpgsql stable set search_path = '' as $$
begin
  return case
    when private.has_blocked_words(p_name) then 'blocked_by_policy'
    -- Allowed in texts, but a name also appears on the phones of strangers.
    when private.plain_name(p_name) in ('killyourself', 'matate', 'vatependre', 'vaisematar')
      or private.plain_words(p_name) ~ '\mkys\M' then 'blocked_by_policy'
    when private.looks_official(p_name) then 'name_looks_official'
    -- "Crypto.com Arena" is the name of a place.
    when normalize(p_name, nfkc)
      ~* '://|\mwww\.|\w\w(?<!\mcrypto(?=\.com arena\M))\.(com|net|org|app|info|io|co|me|link|shop|site|store|online|live|xyz|top|club|vip|win|biz|dev|gg|ly|cc|tv|ru|us|uk|br|mx|fr|es|pt|eu|help|support|events|tickets)\M|\w\.[a-z]{2,4}/\w|\w@\w+\.\w'
      then 'name_has_address'
  end;
end $$;

create function private.admit_name(p_name text, p_for_group boolean default false) returns text
language plpgsql stable set search_path = '' as $$
declare
  v_name text := nullif(private.clean_name(p_name), '');
  v_refusal text := private.find_name_refusal(v_name);
begin
  -- Private groups may be called "Staff" or "Security", because nobody takes a group for an account. With another word
  -- before it, a title isn't refused.
  if p_for_group and v_refusal = 'name_looks_official' then
    v_refusal := private.find_name_refusal('Crew ' || v_name);
  end if;
  if v_refusal is not null then
    raise exception '%', v_refusal using errcode = '23514';
  end if;
  return v_name;
end $$;

-- The app asks this while a member types a name. Guests may call it, because they choose a name before they have an
-- account.
create function public.get_name_refusal(p_name text) returns text
language sql stable security definer set search_path = '' as $$
  select private.find_name_refusal(private.clean_name(left(p_name, 200)));
$$;
grant execute on function public.get_name_refusal to anon;
