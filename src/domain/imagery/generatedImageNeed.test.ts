import { eventRowNeedsAiImage, placeRowNeedsAiImage } from './generatedImageNeed';

test.each([
  [{}, false, false],
  [{ image_source: 'ai_generated', image_is_fallback: true, image_status: 'missing' }, false, false],
  [{ image_source: 'ai_generated', image_url: 'https://img.example/placeholder.png' }, true, true],
  [{ image_source: 'category_fallback' }, true, true],
  [{ image_is_fallback: true }, true, false],
  [{ image_status: 'missing' }, false, true],
])('with %j, an event needs a generated picture: %p, and a place: %p', (columns, ...needs) => {
  const row = { image_url: 'https://img.example/hall.jpg', ...columns };
  expect([eventRowNeedsAiImage(row), placeRowNeedsAiImage(row)]).toEqual(needs);
});
