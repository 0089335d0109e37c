import { featureFlags } from '@config/featureFlags';

import { isSupabaseConfigured } from '@/core/backend/client';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';

/** Whether this build can publish photos and videos at all. */
export function isPulseMediaUploadAvailable(): boolean {
  return featureFlags.enablePulseMediaUpload && isBackendWritesEnabled() && isSupabaseConfigured();
}
