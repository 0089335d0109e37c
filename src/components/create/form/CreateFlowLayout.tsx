import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { useIsDraftClosed } from '@/stores/create/useCreateFlowStore';

import { StepIndicator } from './StepIndicator';

interface CreateFlowLayoutProps {
  title: string;
  subtitle?: string;
  /** Starts at 1. */
  step?: number;
  totalSteps?: number;
  children: ReactNode;
  primaryLabel?: string;
  onPrimaryPress: () => void;
  isBusy?: boolean;
  errorMessage?: string | null;
  secondary?: { label: string; onPress: () => void; testID: string };
  testID: string;
}

export function CreateFlowLayout({
  title,
  subtitle,
  step,
  totalSteps,
  children,
  primaryLabel,
  onPrimaryPress,
  isBusy = false,
  errorMessage,
  secondary,
  testID,
}: CreateFlowLayoutProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isClosed = useIsDraftClosed();
  return (
    <Screen
      title={title}
      onBack={() => goBackOrHome(router)}
      closed={isClosed}
      testID={testID}
      footer={
        <>
          <InlineError message={errorMessage} testID={`${testID}-error`} />
          <OvActionButton
            label={primaryLabel ?? t('common.next')}
            busy={isBusy || isClosed}
            onPress={onPrimaryPress}
            testID={`${testID}-next`}
          />
          {secondary && <GhostButton {...secondary} disabled={isBusy || isClosed} />}
        </>
      }
    >
      {step && totalSteps ? <StepIndicator currentStep={step} totalSteps={totalSteps} /> : null}
      {subtitle ? <Text color="v3TextSecondary">{subtitle}</Text> : null}
      {children}
    </Screen>
  );
}
