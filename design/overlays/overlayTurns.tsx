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

import { useIsAppCovered } from '@/platform/app/appCover';
import { useIsUnderSystemSheet } from '@/platform/app/systemSheets';

type Stage = 'waiting' | 'open' | 'leaving' | 'unmounted';

/** A layer on which overlays can open: the app or another overlay. */
export type Ground = StoreApi<{
  stage: Stage;
  /** The overlay that is open on this layer, followed by the overlays that wait until the first has closed. */
  line: readonly Ground[];
  /** Overlays that `OnTopOverlay` asks this layer to draw. */
  guests: ReadonlyMap<string, ReactNode>;
}>;

const createGround = (stage: Stage): Ground => createStore(() => ({ stage, line: [], guests: new Map() }));

const GroundContext = createContext(createGround('open'));

function findTop(ground: Ground): Ground {
  const [first] = ground.getState().line;
  return first?.getState().stage === 'open' ? findTop(first) : ground;
}

/** Also true for a component outside all screens. */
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
 * Decides when an overlay may open. iOS can stack one overlay on another, but can't show two side by side or remove one
 * from under another. So:
 * - An overlay opens only when the overlays that were requested on the same layer before it have closed.
 * - An overlay closes only when the overlays on top of it have closed.
 * - An overlay closes when its screen is out of view. Otherwise a forgotten overlay would block all others.
 * - No overlay opens while `AppCover` hides the app, because a phone would show it above the cover.
 *
 * Call `onGone` after the overlay has left the screen.
 */
export function useOverlayTurn(isWanted: boolean) {
  const below = use(GroundContext);
  const [ground] = useState(() => createGround('waiting'));
  const [stage, setStage] = useState<Stage>('waiting');
  const isFirst = useStore(below, (state) => state.stage === 'open' && state.line[0] === ground);
  const cover = useStore(ground, ({ line }) => line[0]);
  const isCovered = useStore(cover ?? ground, (state) => cover !== undefined && state.stage !== 'waiting');

  // While one of the system's own sheets is open, iOS can't open an overlay. It can't close an overlay under that sheet
  // either: it closes the system's sheet instead, and the overlay stays and blocks every touch. So wait until the
  // system's sheet is gone.
  const isUnderSystemSheet = useIsUnderSystemSheet();
  const isAppCovered = useIsAppCovered();

  const isDue = useIsScreenInView() && isWanted;
  const mayOpen = isFirst && !isUnderSystemSheet && !isAppCovered;
  const isOpen = stage === 'waiting' ? isDue && mayOpen : isDue || isCovered || isUnderSystemSheet;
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
 * The `Modal` of an overlay. Other overlays can open on top of it. The system's own animation is off, because it causes
 * two problems on iOS:
 * - The next modal can't open until the animation has ended.
 * - If two stacked modals close at the same time, one of them stays.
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

/** Shows an overlay that any screen can ask for, such as the menu, above the overlay that is on top at that moment. */
export function OnTopOverlay({ children }: { children: ReactNode }) {
  const id = useId();
  const app = use(GroundContext);
  const [home] = useState(() => createStore<{ place?: Ground }>(() => ({})));
  const { place } = useStore(home);
  const isLost = useStore(place ?? app, ({ stage }) => stage === 'waiting' || stage === 'unmounted');
  const isHeld = useIsAppCovered();

  // Look for the top overlay in an effect. If the same press also closes other overlays, these have started to close by
  // then.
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

/** False while any overlay or an `AppCover` is over the app. */
export function useIsAppUncovered(): boolean {
  const hasOverlay = useStore(use(GroundContext), ({ line }) => line.length > 0);
  return !useIsAppCovered() && !hasOverlay;
}

/** Stops new overlays until the caller unmounts. Returns whether one was open at the start. */
export function useBlockOverlays(): boolean {
  const app = use(GroundContext);
  const [foundOpen] = useState(() => app.getState().line.length > 0);
  useLayoutEffect(() => {
    useIsAppCovered.setState(true);
    return () => useIsAppCovered.setState(false);
  }, []);
  return foundOpen;
}
