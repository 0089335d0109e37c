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

/** Simulates how a UIKit view controller handles modals. It can present only one other controller. */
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

  /** Dismisses the presented controller. If there is none, dismisses itself. */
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

/** False while any modal is open, because even an invisible modal blocks every touch. */
export const isAppFree = () => app.presented === null;

/** Opens a system page above all modals, such as the photo picker or a share sheet. */
export function presentSystemPage(): () => void {
  const page = new Controller();
  let top = app;
  while (top.presented) top = top.presented;
  top.present(page);
  return () => page.dismiss(true);
}

/** Replaces `Modal` and behaves like iOS: it asks to be presented only once, and treats a refusal as a success. */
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

/**
 * Dismisses a modal after the overlays on top of it. The modal's own effect would be too early, because React cleans up
 * a parent's effects before those of its children. So this is the modal's last child.
 */
function DismissedLast({ dismiss }: { dismiss: () => void }) {
  const handleEnd = useEffectEvent(dismiss);
  useLayoutEffect(() => () => handleEnd(), []);
  return null;
}
