import {
  clearContentShadow,
  getContentShadow,
  resolveShadowedBoolean,
  resolveShadowedCount,
  subscribeToContentShadow,
  updateContentShadow,
} from './contentShadow';

afterEach(() => clearContentShadow());

test('a patch sets and clears fields without touching earlier records', () => {
  updateContentShadow('event:a', { isLiked: false, likeCountDelta: -1 });
  const earlier = getContentShadow('event:a');
  expect(resolveShadowedCount(5, 'event:a', 'likeCountDelta')).toBe(4);
  expect(resolveShadowedCount(0, 'event:a', 'likeCountDelta')).toBe(0);
  expect(resolveShadowedBoolean(true, 'event:a', 'isLiked')).toBe(false);
  expect(resolveShadowedBoolean(true, 'event:a', 'isReposted')).toBe(true);

  updateContentShadow('event:a', { likeCountDelta: undefined });
  expect(getContentShadow('event:a')).toStrictEqual({ isLiked: false });
  updateContentShadow('event:a', { isLiked: undefined });
  expect(getContentShadow('event:a')).toBeUndefined();
  expect(earlier).toEqual({ isLiked: false, likeCountDelta: -1 });
});

test('only the listeners of a changed key hear of it', () => {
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
