import sharp from 'sharp';

import { CATALOG_OBJECT_NAMES } from '@dev/artwork/catalogPictures';
import { setUpApp } from '@dev/testing/appBackend';

import { getWatchEventPublicFilterRejectReason } from '@/domain/events/access/publicDiscoveryFilter';
import { mapPublicWatchEventRowsToEventsWithStats } from '@/domain/events/mapping/mapEventRows';
import { readImageAddress } from '@/domain/imagery/imageSource';
import { resolveHomeEventCardImageSourceFromEvent } from '@/domain/imagery/sources/eventImageSources';
import { shouldRenderMapPinAsEventSheet } from '@/domain/map/pins/productionPins';
import { shouldSuppressPlaceFromProductionMap } from '@/domain/places/text/safePlaceNames';
import { isInternalSuggestedUserAccount } from '@/domain/social/suggestions/internalAccounts';

const { backend } = setUpApp({ sampleData: true });

async function decode(url: string | null) {
  const response = await fetch(url ?? '');
  return sharp(await response.arrayBuffer()).metadata();
}

test('every address in the catalog returns a picture', async () => {
  for (const name of CATALOG_OBJECT_NAMES) {
    const { format } = await decode(`${backend.address.url}/storage/v1/object/public/event-images/${name}`);
    expect([name, format]).toEqual([name, 'jpeg']);
  }
});

test('the public sample events pass the feed’s filters and show their own covers in the size of a card', async () => {
  const rows = await backend
    .sql<{ row: Record<string, unknown> }>(
      `select to_jsonb(e) || jsonb_build_object('watch_places', to_jsonb(p)) as row
     from watch_events e left join watch_places p on p.id = e.watch_place_id
     where e.is_public and e.effective_ends_at > now() + interval '5 minutes' and e.status <> 'cancelled'
       and e.parent_festival_event_id is null`,
    )
    .then((found) => found.map(({ row }) => row));

  const refusals = rows.flatMap((row) => {
    const reason = getWatchEventPublicFilterRejectReason(row);
    return reason ? [[row.title, reason]] : [];
  });
  expect(refusals).toEqual([]);

  const { events, rejections } = mapPublicWatchEventRowsToEventsWithStats(rows);
  expect(rejections).toEqual({});
  expect(events.length).toBeGreaterThan(400);
  expect(events.filter((event) => !shouldRenderMapPinAsEventSheet(event)).map(({ title }) => title)).toEqual(
    [],
  );

  const covers = events.map((event) => ({
    title: event.title,
    url: readImageAddress(resolveHomeEventCardImageSourceFromEvent(event)),
  }));
  expect(covers.filter(({ url }) => !url?.includes('/covers/'))).toEqual([]);
  expect(await decode(covers[0]?.url ?? null)).toMatchObject({ width: 800 });
});

test('no sample place or member looks like junk or like a test account', async () => {
  const places = await backend.sql<{ name: string }>('select name from watch_places');
  const members = await backend.sql<{ username: string; displayName: string }>(
    'select username, display_name as "displayName" from profiles',
  );
  expect(Math.min(places.length, members.length)).toBeGreaterThan(40);
  expect(places.filter(shouldSuppressPlaceFromProductionMap)).toEqual([]);
  expect(members.filter(isInternalSuggestedUserAccount)).toEqual([]);
});
