import { reportUnknownRuntimeError } from '@/core/telemetry/captureError';
import { trimToLowerCase } from '@/core/text/trim';
import { listenForUncaughtErrors, listenForUnhandledRejections } from '@/platform/app/uncaughtErrors';

/** The gesture system raises this error when a touch ends on a view that was just removed. It is harmless. */
const HARMLESS_TOUCH_ERROR = 'cannot find single active touch';

let isInstalled = false;

function report(error: unknown, source: string): boolean {
  const message = error instanceof Object && 'message' in error ? error.message : error;
  if (trimToLowerCase(message).includes(HARMLESS_TOUCH_ERROR)) return false;

  reportUnknownRuntimeError(error, { feature: 'app', source });
  return true;
}

const INSTALLERS = [
  () =>
    listenForUncaughtErrors((error, isFatal) =>
      report(error, isFatal ? 'fatal-crash' : 'uncaught-exception'),
    ),
  () => listenForUnhandledRejections((reason) => report(reason, 'unhandled-rejection')),
];

export function setupGlobalErrorHandlers(): void {
  if (isInstalled) return;
  isInstalled = true;

  for (const install of INSTALLERS) {
    try {
      install();
    } catch {
      // If a platform lacks one of the two hooks, the other is still installed.
    }
  }
}
