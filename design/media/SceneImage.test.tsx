import { act, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';

import { SceneImage } from './SceneImage';

const PLAIN = 'https://app.supabase.co/storage/v1/object/public/event-images/a.jpg';
const RESIZED = `${PLAIN.replace('object', 'render/image')}?width=800`;

const drawn = () => screen.UNSAFE_getByType(Image).props;

it('retries once with the original address, and reports a failure only if that fails too', () => {
  const onError = jest.fn();
  render(<SceneImage source={{ uri: RESIZED, headers: { a: 'b' } }} recyclingKey="row" onError={onError} />);

  act(() => void drawn().onError());
  expect(drawn()).toMatchObject({
    source: { uri: PLAIN, headers: { a: 'b' } },
    recyclingKey: 'row:original',
  });
  expect(onError).not.toHaveBeenCalled();

  act(() => void drawn().onError());
  expect(onError).toHaveBeenCalledTimes(1);
});

it('ignores load and error events of a source that has been replaced', () => {
  const handlers = { onError: jest.fn(), onLoad: jest.fn() };
  render(<SceneImage source={PLAIN} {...handlers} />);
  const earlier = drawn();
  screen.rerender(<SceneImage source={RESIZED} {...handlers} />);

  act(() => {
    earlier.onError();
    earlier.onLoad();
  });
  expect(drawn().source.uri).toBe(RESIZED);
  expect(handlers.onError).not.toHaveBeenCalled();
  expect(handlers.onLoad).not.toHaveBeenCalled();
});

it('draws nothing for an asset reference, and reports the failure once', () => {
  const onError = jest.fn();
  render(<SceneImage source="ASSET:hero" onError={() => onError()} />);
  screen.rerender(<SceneImage source="ASSET:hero" onError={() => onError()} />);

  expect(screen.toJSON()).toBeNull();
  expect(onError).toHaveBeenCalledTimes(1);
});
