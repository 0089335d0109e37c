-- A member's event keeps the link to its page elsewhere among its extras, where a pasted link is looked for too.
create index watch_events_event_link_idx on public.watch_events using hash ((source_payload ->> 'eventLink'))
  where source_payload ->> 'eventLink' is not null;
