import { isDevBuild } from '@config/settings';

import { logBuildInfoOnStartup } from '@/core/build/buildInfo';
import { captureError } from '@/core/telemetry/captureError';
import { watchBrowserHistory } from '@/platform/app/browserHistory';
import { replaceBlockedStorage } from '@/platform/storage/blockedStorage';

import { logAuthDiagnosticsOnStartup } from './authDiagnostics';
import { logBootMarker } from './bootMarkers';
import { setupGlobalErrorHandlers } from './globalErrorHandlers';
import { hideSplashScreen, holdSplashScreen } from './splash';

const SPLASH_LIMIT_MS = 8000;

/** Must run before the first screen is drawn. */
export function initializeRuntime(): number {
  const loadedAt = Date.now();
  logBootMarker('[BOOT 01] Entry code started', { dev: isDevBuild });
  holdSplashScreen();
  replaceBlockedStorage();
  watchBrowserHistory();
  // This timer is never cancelled. It hides the splash screen even if the root layout never mounts.
  setTimeout(() => void hideSplashScreen(`moduleScope.${SPLASH_LIMIT_MS}`), SPLASH_LIMIT_MS);

  try {
    logBootMarker('[BOOT 02] Runtime handlers starting');
    setupGlobalErrorHandlers();
    logBuildInfoOnStartup();
    logAuthDiagnosticsOnStartup();
    logBootMarker('[BOOT 03] Runtime init completed');
  } catch (error) {
    logBootMarker('[BOOT 03] Runtime init threw', { stage: 'importInit' });
    captureError(error, { feature: 'app', source: 'RootLayout.importInit' });
  }
  return loadedAt;
}
