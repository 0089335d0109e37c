import { assignEventFallbackImage } from './fallbackCover';
import { formatCreatePublishUserMessage } from './publishErrorCopy';

test.each([
  [{ message: 'null value in column "watch_place_id"' }, 'This venue is no longer available'],
  [{ message: 'null value in column "created_by"' }, 'Your session has ended'],
  [{ message: 'event_form_invalid: {title}', code: '22023' }, 'Check its details'],
  [{ message: 'anything', code: '42501' }, 'who owns it'],
  [new Error('socket hang up'), 'Your draft is safe'],
])('the error %j is shown as "%s"', (cause, text) => {
  expect(formatCreatePublishUserMessage({ cause })).toContain(text);
});

test('an event keeps the same fallback picture until it has its own cover', () => {
  const event = { id: 'a', title: 'Jazz night', eventCategory: 'music' };
  const choice = assignEventFallbackImage(event);

  expect(choice).toMatchObject({
    imageUrl: null,
    imageIsFallback: true,
    fallbackImageKey: expect.any(String),
  });
  expect(assignEventFallbackImage({ ...event, imageUrl: 'https://x/a.jpg', imageIsFallback: true })).toEqual(
    choice,
  );
  expect(assignEventFallbackImage({ ...event, imageUrl: ' http://x/a.jpg ' })).toEqual({
    imageUrl: 'https://x/a.jpg',
    imageIsFallback: false,
    fallbackImageKey: null,
  });
});
