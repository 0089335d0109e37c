import { type RefObject, useEffect, useState } from 'react';
import { useWindowDimensions, type View } from 'react-native';

const CHECK_MS = 500;

/** Use this for sound or video in a list, because lists keep their rows long after they were scrolled away. */
export function useIsOnScreen(view: RefObject<View | null>, isWatched: boolean): boolean {
  const { height: windowHeight } = useWindowDimensions();
  const [isOnScreen, setOnScreen] = useState(true);

  useEffect(() => {
    if (!isWatched) return undefined;
    const timer = setInterval(
      () =>
        view.current?.measureInWindow((_x, top, _width, height) =>
          setOnScreen(top + height > 0 && top < windowHeight),
        ),
      CHECK_MS,
    );
    return () => clearInterval(timer);
  }, [isWatched, view, windowHeight]);

  return isOnScreen;
}
