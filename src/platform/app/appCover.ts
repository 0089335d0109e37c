import { create } from 'zustand';

/** True while `AppCover` hides the app, for example when the app is locked. Nothing may open on top of the cover. */
export const useIsAppCovered = create(() => false);
