import { createContext, useContext, useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

/** Whether the signed-in member's own preferences ask for less motion. */
export const MemberReducedMotionContext = createContext(false);

let deviceSetting = false;
let stopWatching: (() => void) | undefined;
const listeners = new Set<() => void>();

function publish(value: boolean) {
  if (value === deviceSetting) return;
  deviceSetting = value;
  for (const listener of listeners) listener();
}

function watchDeviceSetting() {
  // The first answer is stale once a change has been announced or everyone has left.
  let wantsAnswer = true;
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', (value) => {
    wantsAnswer = false;
    publish(value);
  });
  AccessibilityInfo.isReduceMotionEnabled().then(
    (value) => wantsAnswer && publish(value),
    () => {},
  );
  return () => {
    wantsAnswer = false;
    subscription.remove();
  };
}

function subscribe(listener: () => void) {
  if (listeners.size === 0) stopWatching = watchDeviceSetting();
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) stopWatching?.();
  };
}

export function useReducedMotion(): boolean {
  const askedByMember = useContext(MemberReducedMotionContext);
  return useSyncExternalStore(subscribe, () => deviceSetting) || askedByMember;
}
