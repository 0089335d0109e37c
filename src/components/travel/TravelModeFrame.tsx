import type { ReactNode } from 'react';

import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { Notice } from '@design/states/Notice';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { OneTimeContextualTip } from '@/components/tour/OneTimeContextualTip';

interface TravelModeFrameProps {
  children: ReactNode;
  action: ReactNode;
  saveError: string | null;
  isSaving?: boolean;
  onBack: () => void;
}

export function TravelModeFrame({ children, action, saveError, isSaving, onBack }: TravelModeFrameProps) {
  const { t } = useAppTranslation();
  const footer = (
    <>
      <InlineError message={saveError} testID="travel-save-error" />
      {action}
    </>
  );

  return (
    <Screen
      title={t('travelMode.screen.title')}
      onBack={onBack}
      closed={isSaving}
      footer={footer}
      testID="travel-mode-screen"
    >
      {children}
      <Notice title={t('travelMode.screen.infoTitle')} message={t('travelMode.screen.infoBody')} />
      <OneTimeContextualTip
        tipId="travel-mode"
        message={t('travelMode.screen.tip')}
        mode="inline"
        density="compact"
      />
    </Screen>
  );
}
