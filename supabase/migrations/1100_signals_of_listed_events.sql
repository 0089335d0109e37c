-- What is popular is suggested to everybody, so a signal goes with its event's place in the lists: also when the event is
-- called off, and not at the next refresh.
alter policy "Anyone reads the signals of public events" on public.event_social_signals
  using ((select e.is_listed and e.effective_ends_at > now() from public.watch_events e where e.id = event_id));
alter policy "Anyone reads what trends in public" on public.city_trending_signals
  using (
    related_event_id is null
    or (select e.is_listed and e.effective_ends_at > now() from public.watch_events e where e.id = related_event_id));
