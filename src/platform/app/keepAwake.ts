import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

// A device that refuses goes dark as usual.
const ignore = () => undefined;
let requests = 0;

/** Keeps the device from dimming its screen and locking itself, until the answer is called. */
export function keepScreenOn(): () => void {
  const tag = `screen-${++requests}`;
  const held = activateKeepAwakeAsync(tag);
  held.catch(ignore);
  return () => void held.then(() => deactivateKeepAwake(tag)).catch(ignore);
}
