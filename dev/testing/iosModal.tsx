import {
  createContext,
  createElement,
  use,
  useEffectEvent,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import type { ModalProps } from 'react-native';

const SLIDE_MS = 400;

/** UIKit's view controller as far as modals go: it presents one other at most. */
class Controller {
  presented: Controller | null = null;
  #presenting: Controller | null = null;
  readonly #listeners = new Set<() => void>();

  readonly isOnScreen = () => this.#presenting !== null;
  readonly subscribe = (listener: () => void) => {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  };

  present(next: Controller): void {
    if (this.presented) return;
    this.presented = next;
    next.#moveTo(this);
  }

  /** Takes away what it presents, if there is anything, and only otherwise itself. */
  dismiss(isAnimated: boolean, onEnd?: () => void): void {
    const leaving = this.presented ?? this;
    const end = () => {
      if (leaving.#presenting) leaving.#presenting.presented = null;
      leaving.#moveTo(null);
      onEnd?.();
    };
    if (isAnimated) setTimeout(end, SLIDE_MS);
    else end();
  }

  #moveTo(presenting: Controller | null) {
    this.#presenting = presenting;
    for (const listener of this.#listeners) listener();
  }
}

const app = new Controller();
const Nearest = createContext(app);

/** False while a modal takes every touch, be it seen or not. */
export const isAppFree = () => app.presented === null;

/** Lays a page of the system over all modals, as the photo picker or a share sheet. Answers how the member closes it. */
export function presentSystemPage(): () => void {
  const page = new Controller();
  let top = app;
  while (top.presented) top = top.presented;
  top.present(page);
  return () => page.dismiss(true);
}

/** Stands in for `Modal` and follows iOS: it asks once to be presented, and takes a refusal for a success. */
export function IosModal({
  visible = true,
  animationType = 'none',
  onDismiss,
  children,
}: Pick<ModalProps, 'visible' | 'animationType' | 'onDismiss' | 'onRequestClose' | 'children'>) {
  const nearest = use(Nearest);
  const [own] = useState(() => new Controller());
  const isOnScreen = useSyncExternalStore(own.subscribe, own.isOnScreen);

  useLayoutEffect(() => {
    if (visible) nearest.present(own);
  }, [nearest, own, visible]);

  const dismiss = () => own.dismiss(animationType !== 'none', () => onDismiss?.());
  return isOnScreen ? (
    <Nearest value={own}>
      {createElement('RCTModalHostView', null, children)}
      {visible && <DismissedLast dismiss={dismiss} />}
    </Nearest>
  ) : null;
}

/** React takes a parent's effects back first, but what lies on a modal leaves before it. */
function DismissedLast({ dismiss }: { dismiss: () => void }) {
  const handleEnd = useEffectEvent(dismiss);
  useLayoutEffect(() => () => handleEnd(), []);
  return null;
}
