import { featureFlags } from '@config/featureFlags';

import { isSupabaseConfigured } from '@/core/backend/client';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';

export function isPulseMediaUploadAvailable(): boolean {
  return featureFlags.enablePulseMediaUpload && isBackendWritesEnabled() && isSupabaseConfigured();
}
