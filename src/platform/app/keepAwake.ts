import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

// If the device refuses, the screen turns off as usual.
const ignore = () => undefined;
let requests = 0;

/** Keeps the screen on and the device unlocked until the returned function is called. */
export function keepScreenOn(): () => void {
  const tag = `screen-${++requests}`;
  const held = activateKeepAwakeAsync(tag);
  held.catch(ignore);
  return () => void held.then(() => deactivateKeepAwake(tag)).catch(ignore);
}
