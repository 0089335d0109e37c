import { create } from 'zustand';

/** Whether an iPhone's photo picker lies over the app. */
export const useIsUnderPicker = create(() => false);
