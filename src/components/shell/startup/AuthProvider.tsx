import { type ReactNode, useEffect } from 'react';

import { startAppSessionTracking } from '@/core/usage/appSessionTelemetryService';
import { useMessageFeed } from '@/hooks/messages/useMessageFeed';
import { reconnectOnReturn } from '@/services/shell/startup/foregroundConnection';
import { keepSessionFreshInForeground } from '@/services/shell/startup/foregroundSession';
import { startAuthRuntime } from '@/stores/auth/authRuntime';

import { BiometricUnlockGate } from './BiometricUnlockGate';

export function AuthProvider({ children }: { children: ReactNode }) {
  useEffect(startAuthRuntime, []);
  useEffect(keepSessionFreshInForeground, []);
  useEffect(reconnectOnReturn, []);
  useEffect(startAppSessionTracking, []);
  useMessageFeed();

  return <BiometricUnlockGate>{children}</BiometricUnlockGate>;
}
