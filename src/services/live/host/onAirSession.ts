import { keyValueStorage } from '@/platform/storage/keyValueStorage';

const STORAGE_KEY = 'oravine.on_air_session';

/** Stores which session this device is broadcasting, so that other tabs of the browser know it too. */
export function noteOnAirSession(id: string | null): void {
  const noted = id ? keyValueStorage.setItem(STORAGE_KEY, id) : keyValueStorage.removeItem(STORAGE_KEY);
  noted.catch(() => undefined);
}

export const readOnAirSession = () => keyValueStorage.getItem(STORAGE_KEY);
