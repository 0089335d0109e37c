import {
  applyShadowDelta,
  clearContentShadow,
  getContentShadow,
  isBeingChanged,
  placeChange,
  subscribeToContentShadow,
  trackChange,
  untilChangesEnd,
  updateContentShadow,
} from './contentShadow';

afterEach(() => clearContentShadow());

test('a patch sets and clears fields without touching earlier records', () => {
  updateContentShadow('event:a', { isLiked: false, likeCountDelta: -1 });
  const earlier = getContentShadow('event:a');
  expect([5, 0].map((count) => applyShadowDelta(count, earlier, 'likeCountDelta'))).toEqual([4, 0]);

  updateContentShadow('event:a', { likeCountDelta: undefined });
  expect(getContentShadow('event:a')).toStrictEqual({ isLiked: false });
  updateContentShadow('event:a', { isLiked: undefined });
  expect(getContentShadow('event:a')).toBeUndefined();
  expect(earlier).toEqual({ isLiked: false, likeCountDelta: -1 });
});

test('only the listeners of a changed key are notified', () => {
  const onA = jest.fn();
  const onB = jest.fn();
  const stopA = subscribeToContentShadow('event:a', onA);
  const stopB = subscribeToContentShadow('event:b', onB);

  updateContentShadow('event:a', { rsvpIntent: 'going' });
  clearContentShadow();
  stopA();
  updateContentShadow('event:a', { rsvpIntent: 'maybe' });
  stopB();

  expect(onA).toHaveBeenCalledTimes(2);
  expect(onB).not.toHaveBeenCalled();
});

test('two reads that wait for the same like both go on', async () => {
  const like = trackChange('event:a', Promise.resolve('liked'));
  await Promise.all([like, untilChangesEnd('event:a'), untilChangesEnd('event:a')]);
  expect(isBeingChanged('event:a')).toBe(false);
});

test('a count that was read after the member’s like replaces the one from before it', () => {
  const shown = (count: number, base?: number, delta?: number) => {
    const change = placeChange(count, base, delta);
    return change.base + change.delta;
  };
  const [liked, unliked] = [1, -1];
  expect([1, 2, 6].map((count) => shown(count, 1, liked))).toEqual([2, 2, 6]);
  expect([6, 5, 9].map((count) => shown(count, 6, unliked))).toEqual([5, 5, 9]);
  expect(shown(6)).toBe(6);
});
