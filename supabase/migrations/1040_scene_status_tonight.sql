-- A status for tonight lasts until the next morning, also when it is posted in the morning before.
create or replace function public.set_my_scene_status(
  p_intent text, p_city_key text, p_city_name text, p_genre_tags text[], p_audience text,
  p_duration_minutes double precision
) returns jsonb
language plpgsql security definer set search_path = '' as $$
begin
  perform private.enforce_rate_limit('scene_status', 60, interval '1 hour');
  perform private.check_words(concat_ws(' | ', p_city_name, array_to_string(p_genre_tags, ' | ')));

  -- It lasts for 15 minutes to 24 hours from now, by the server's clock.
  insert into private.scene_statuses (user_id, intent, city_key, city_name, genre_tags, audience, expires_at)
  values (
    auth.uid(), p_intent, btrim(p_city_key), btrim(p_city_name), private.clean_genre_tags(p_genre_tags), p_audience,
    now() + interval '1 minute' * least(greatest(floor(coalesce(p_duration_minutes, 180) + 0.5), 15), 1440))
  on conflict (user_id) do update set
    (intent, city_key, city_name, genre_tags, audience, starts_at, expires_at) = (
      excluded.intent, excluded.city_key, excluded.city_name, excluded.genre_tags, excluded.audience,
      excluded.starts_at, excluded.expires_at);
  return public.get_my_scene_status();
end $$;
