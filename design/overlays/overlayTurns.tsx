import { NavigationContext } from 'expo-router/react-navigation';
import {
  createContext,
  Fragment,
  type ReactNode,
  use,
  useCallback,
  useEffect,
  useId,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { Modal, type ModalProps } from 'react-native';
import { createStore, type StoreApi, useStore } from 'zustand';

import { useIsUnderSystemSheet } from '@/platform/app/systemSheets';

type Stage = 'waiting' | 'open' | 'leaving' | 'unmounted';

/** What overlays lie on: the app or another overlay. */
export type Ground = StoreApi<{
  stage: Stage;
  /** The overlay that lies on it, and those that wait until that one has gone. */
  line: readonly Ground[];
  /** What `OnTopOverlay` has it draw. */
  guests: ReadonlyMap<string, ReactNode>;
}>;

const createGround = (stage: Stage): Ground => createStore(() => ({ stage, line: [], guests: new Map() }));

const GroundContext = createContext(createGround('open'));

function findTop(ground: Ground): Ground {
  const [first] = ground.getState().line;
  return first?.getState().stage === 'open' ? findTop(first) : ground;
}

/** True also outside all screens. */
function useIsScreenInView(): boolean {
  const screen = use(NavigationContext);
  const subscribe = useCallback(
    (listener: () => void) => {
      const stops = [screen?.addListener('focus', listener), screen?.addListener('blur', listener)];
      return () => stops.forEach((stop) => stop?.());
    },
    [screen],
  );
  return useSyncExternalStore(subscribe, () => screen?.isFocused() ?? true);
}

/**
 * iOS shows one overlay on another, but never two side by side, and cannot take one away from under another. So each
 * waits until those before it have gone, and stays until those on it have. It is open only while its screen is in view,
 * or one that was forgotten there would hold up all others.
 *
 * Whoever draws it calls `onGone` once it has left the screen.
 */
export function useOverlayTurn(isWanted: boolean) {
  const below = use(GroundContext);
  const [ground] = useState(() => createGround('waiting'));
  const [stage, setStage] = useState<Stage>('waiting');
  const isFirst = useStore(below, (state) => state.stage === 'open' && state.line[0] === ground);
  const cover = useStore(ground, ({ line }) => line[0]);
  const isCovered = useStore(cover ?? ground, (state) => cover !== undefined && state.stage !== 'waiting');

  // iOS refuses what would open under a sheet of its own. Asked to close what lies below, it closes its own sheet instead,
  // and what lies below stays and takes every touch.
  const isUnderSystemSheet = useIsUnderSystemSheet();

  const isDue = useIsScreenInView() && isWanted;
  const isOpen =
    stage === 'waiting' ? isDue && isFirst && !isUnderSystemSheet : isDue || isCovered || isUnderSystemSheet;
  if (isOpen && stage !== 'open') setStage('open');
  if (!isOpen && stage === 'open') setStage('leaving');

  useLayoutEffect(() => ground.setState({ stage }), [ground, stage]);
  useLayoutEffect(() => () => ground.setState({ stage: 'unmounted' }), [ground]);

  const isInLine = isDue || stage !== 'waiting';
  useLayoutEffect(() => {
    if (!isInLine) return undefined;
    below.setState(({ line }) => ({ line: [...line, ground] }));
    return () => below.setState(({ line }) => ({ line: line.filter((other) => other !== ground) }));
  }, [below, ground, isInLine]);

  const onGone = useCallback(() => setStage('waiting'), []);
  return { isOpen, isOnScreen: stage !== 'waiting', ground, onGone };
}

/**
 * The `Modal` of an overlay, on which others can lie. The system doesn't animate it: iOS refuses the next modal until
 * the animation has ended, and keeps those that go together with one on them.
 */
export function OverlayModal({
  ground,
  children,
  ...props
}: Omit<ModalProps, 'visible' | 'animationType'> & { ground: Ground }) {
  const guests = useStore(ground, (state) => state.guests);
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent {...props}>
      <GroundContext value={ground}>
        {children}
        <NavigationContext value={undefined}>
          {[...guests].map(([id, guest]) => (
            <Fragment key={id}>{guest}</Fragment>
          ))}
        </NavigationContext>
      </GroundContext>
    </Modal>
  );
}

/** Lays an overlay that any screen can ask for, such as the menu, on whatever is on top when this is mounted. */
export function OnTopOverlay({ children }: { children: ReactNode }) {
  const id = useId();
  const app = use(GroundContext);
  const [home] = useState(() => createStore<{ place?: Ground }>(() => ({})));
  const { place } = useStore(home);
  const isLost = useStore(place ?? app, ({ stage }) => stage === 'unmounted');
  const isHeld = useStore(app, ({ stage }) => stage !== 'open');

  // Once all that the same press closes has begun to leave.
  useEffect(() => {
    if (!isHeld && (!place || isLost)) home.setState({ place: findTop(app) });
  }, [app, home, isHeld, isLost, place]);

  useEffect(() => {
    if (place !== app) place?.setState(({ guests }) => ({ guests: new Map(guests).set(id, children) }));
  }, [app, children, id, place]);
  useEffect(
    () => () =>
      place?.setState(({ guests }) => ({ guests: new Map([...guests].filter(([guest]) => guest !== id)) })),
    [id, place],
  );

  return place === app ? children : null;
}

/** False while any overlay is open over the app, and while none may. */
export const useIsAppUncovered = () =>
  useStore(use(GroundContext), ({ stage, line }) => stage === 'open' && line.length === 0);

/** Has all overlays that would open wait until the caller is gone. Answers whether it found any open. */
export function useHeldOverlays(): boolean {
  const app = use(GroundContext);
  const [foundOpen] = useState(() => app.getState().line.length > 0);
  useLayoutEffect(() => {
    app.setState({ stage: 'waiting' });
    return () => app.setState({ stage: 'open' });
  }, [app]);
  return foundOpen;
}
