/*
 * Checks, through the share and list code that callers use, that a ticket seller's cover is
 * accepted as an event's own picture.
 */
import { resolveListEventPreviewImageUrl } from '@/domain/curated/listEventPreview';
import { resolveEventShareImage } from '@/domain/share/eventShare';

const title = 'Harbour Lights';
const cover = 'https://s1.ticketm.net/dam/a/cover.jpg';
const venue = 'https://pictures.oravine.app/hall.jpg';

// Both addresses are given, so the result also proves their order.
test('the picture of a shared event is the ticket seller’s cover, not the venue’s picture', () => {
  expect(resolveEventShareImage({ eventId: 'e1', title, imageUrl: cover, venueImageUrl: venue })).toBe(cover);
});

test('the preview in a list shows a ticket seller’s cover', () => {
  expect(resolveListEventPreviewImageUrl({ id: 'e1', title, image_url: cover })).toBe(cover);
});
