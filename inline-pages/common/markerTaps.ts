import type { ProviderMap } from './providerMap';

const TOUCH_SLOP_PX = 12;
const REPEAT_GUARD_MS = 400;
const AFTER_DRAG_MS = 120;

let isUserMovingMap = false;
let suppressTapsUntil = 0;

/** Tracks when the member drags the map, so that a drag which starts or ends on a marker doesn't count as a tap. */
export function trackMapGestures(map: ProviderMap): void {
  map.on('movestart', ({ originalEvent }) => {
    isUserMovingMap = Boolean(originalEvent);
  });
  map.on('moveend', () => {
    if (isUserMovingMap) suppressTapsUntil = Date.now() + AFTER_DRAG_MS;
    isUserMovingMap = false;
  });
}

/** Runs `action` only once for each tap, although browsers report a touch both as `touchend` and as `click`. */
export function installMarkerTap(map: ProviderMap, element: HTMLElement, action: () => void): void {
  let start = { x: 0, y: 0 };
  let hasMoved = false;
  let firedAt = 0;

  const onlyFinger = ({ touches }: TouchEvent) => (touches.length === 1 ? touches[0] : undefined);

  function tap(event: Event) {
    if (isUserMovingMap || hasMoved || Date.now() < suppressTapsUntil) return;

    event.preventDefault();
    event.stopPropagation();
    // The map has seen the start of the touch, but not its end. Without this, it would take the next touch for a drag.
    if (event.type === 'touchend') map.getCanvasContainer().dispatchEvent(new TouchEvent('touchcancel'));
    if (Date.now() - firedAt < REPEAT_GUARD_MS) return;
    firedAt = Date.now();
    action();
  }

  element.addEventListener('touchstart', (event) => {
    const finger = onlyFinger(event);
    if (!finger) return;
    start = { x: finger.clientX, y: finger.clientY };
    hasMoved = false;
  });
  element.addEventListener('touchmove', (event) => {
    const finger = onlyFinger(event);
    if (!finger) return;
    hasMoved ||=
      Math.max(Math.abs(finger.clientX - start.x), Math.abs(finger.clientY - start.y)) > TOUCH_SLOP_PX;
  });
  element.addEventListener('touchend', (event) => {
    tap(event);
    hasMoved = false;
  });
  element.addEventListener('click', tap);
}
