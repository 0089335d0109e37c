import { useSegments } from 'expo-router';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { closeSoftKeyboard } from '@design/keyboard/softKeyboard';
import { AppColumn } from '@design/layout/AppColumn';
import { Icon } from '@design/media/Icon';
import { AppCover } from '@design/overlays/AppCover';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isAuthRouteSegment } from '@/domain/auth/routing/routeSegments';
import { signOutFromHome } from '@/hooks/auth/signOutFromHome';
import { useBiometricLock } from '@/hooks/shell/useBiometricLock';
import type { BiometricType } from '@/platform/identity/biometrics';
import {
  biometricUnlockLabel,
  biometricUnlockSubtitle,
  getSupportedBiometricTypes,
} from '@/services/auth/biometrics/biometricPrompt';
import type { BiometricLockReason } from '@/services/auth/biometrics/biometricUnlock';

export function BiometricUnlockGate({ children }: { children: ReactNode }) {
  // Every screen except the sign-in screens can be locked. That includes onboarding, which can change a profile.
  const { lock, unlock } = useBiometricLock(isAuthRouteSegment(useSegments()));

  return (
    <>
      {children}
      {lock !== 'unlocked' && (
        <AppCover>{lock !== 'checking' && <LockView reason={lock} onUnlock={unlock} />}</AppCover>
      )}
    </>
  );
}

function LockView({ reason, onUnlock }: { reason: BiometricLockReason; onUnlock: () => Promise<boolean> }) {
  const { t } = useAppTranslation();
  const [sensors, setSensors] = useState<BiometricType[]>([]);
  const [attempt, setAttempt] = useState<'none' | 'running' | 'refused'>('none');
  // If the app is locked for any other reason, the member must sign in again.
  const canUnlock = reason === 'background_timeout';

  useEffect(() => void getSupportedBiometricTypes().then(setSensors), []);
  useEffect(closeSoftKeyboard, []);

  async function unlock() {
    setAttempt('running');
    setAttempt((await onUnlock()) ? 'none' : 'refused');
  }

  return (
    <AppColumn>
      <View style={styles.content} testID="biometric-lock">
        <Icon name="lock-closed" size={40} color="v3Accent" style={styles.centred} />
        <Text role="heading" variant="screenTitle" style={styles.centred}>
          {t('appLock.title')}
        </Text>
        <Text variant="body" color="v3TextSecondary" style={[styles.centred, styles.subtitle]}>
          {biometricUnlockSubtitle({ lockReason: reason, label: biometricUnlockLabel(sensors) })}
        </Text>
        <InlineError message={attempt === 'refused' ? t('appLock.refused') : null} />
        {canUnlock && (
          <OvActionButton
            label={t('appLock.unlock')}
            busy={attempt === 'running'}
            onPress={() => void unlock()}
          />
        )}
        <OvActionButton
          tone={canUnlock ? 'secondary' : 'accent'}
          label={t('appLock.signInAgain')}
          onPress={() => void signOutFromHome()}
        />
      </View>
    </AppColumn>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, justifyContent: 'center', gap: 10, padding: 28 },
  centred: { textAlign: 'center' },
  subtitle: { marginBottom: 16 },
});
