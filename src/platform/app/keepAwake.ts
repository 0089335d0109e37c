import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';

// If the device refuses, the screen turns off as usual.
const ignore = () => undefined;
let requests = 0;

export function keepScreenOn(): () => void {
  const tag = `screen-${++requests}`;
  const held = activateKeepAwakeAsync(tag);
  held.catch(ignore);
  return () => void held.then(() => deactivateKeepAwake(tag)).catch(ignore);
}
