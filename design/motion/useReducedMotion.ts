import { createContext, useContext, useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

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
  // Ignore the first answer if a change event arrived before it, or if nobody listens any more.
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
