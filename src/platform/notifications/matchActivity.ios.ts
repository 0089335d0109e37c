import { requireOptionalNativeModule } from 'expo';

import { subscribeToAppState } from '@/platform/app/appState';

import type { MatchActivityFacility } from './matchActivityTypes';

// The system tells whether the member allows activities only by refusing to start one.
const REFUSED = 'ERR_LIVE_ACTIVITIES_NOT_SUPPORTED';
let wasRefused = false;

/** Null in a build without the widget extension, where importing the card would throw. */
export async function loadMatchActivityFacility(): Promise<MatchActivityFacility | null> {
  if (!requireOptionalNativeModule('ExpoWidgets')) return null;
  const { matchActivityCard } = await import('./matchActivityCard');
  const find = (id: string) => matchActivityCard.getInstances().find((activity) => activity.getId() === id);

  return {
    areEnabled: () => !wasRefused,
    listActivityIds: () => matchActivityCard.getInstances().map((activity) => activity.getId()),
    start(content, deepLink) {
      try {
        wasRefused = false;
        return matchActivityCard.start(content, deepLink).getId();
      } catch (error) {
        wasRefused = error instanceof Error && 'code' in error && error.code === REFUSED;
        throw error;
      }
    },
    update: async (id, content) => find(id)?.update(content),
    end: async (id, finalContent) => find(id)?.end(finalContent ? 'default' : 'immediate', finalContent),
  };
}

// The member may have allowed them in Settings meanwhile.
subscribeToAppState(() => {
  wasRefused = false;
});
