import { captureError } from '@/core/telemetry/captureError';
import { splashScreen } from '@/platform/app/splashScreen';
import { safeImpactHaptic } from '@/platform/feedback/haptics';

import { logBootMarker } from './bootMarkers';

let hasGreeted = false;

function greetOnce(): void {
  if (hasGreeted) return;
  hasGreeted = true;
  safeImpactHaptic('heavy');
}

function report(error: unknown, step: string): void {
  captureError(error, { feature: 'app', source: `RootLayout.${step}` });
}

export function holdSplashScreen(): void {
  splashScreen.hold().catch((error: unknown) => report(error, 'preventAutoHide'));
}

export async function hideSplashScreen(source: string): Promise<void> {
  try {
    await splashScreen.hide();
    logBootMarker('[BOOT 08] Splash hidden', { source });
    greetOnce();
  } catch (error) {
    report(error, `hideSplashScreen.${source}`);
    try {
      splashScreen.hideAtOnce();
      greetOnce();
    } catch (syncError) {
      report(syncError, `hideSplashScreen.${source}.sync`);
    }
  }
}
