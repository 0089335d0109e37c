import { keyValueStorage } from '@/platform/storage/keyValueStorage';

const STORAGE_KEY = 'oravine.on_air_session';

/** Notes what this device broadcasts, for every tab of its browser. */
export function noteOnAirSession(id: string | null): void {
  const noted = id ? keyValueStorage.setItem(STORAGE_KEY, id) : keyValueStorage.removeItem(STORAGE_KEY);
  noted.catch(() => undefined);
}

export const readOnAirSession = () => keyValueStorage.getItem(STORAGE_KEY);
