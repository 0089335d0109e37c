import type * as Adapter from './deviceLocales';

// `expo-localization` would also compute each language's region, currency and separators, which is slow at start-up.
export const getDeviceLanguageTags: typeof Adapter.getDeviceLanguageTags = () => [...navigator.languages];
