/*
 * Frames match content in a screen whose back button sits in the footer, since no title or onBack
 * is passed to Screen. Callers provide the body, for example a loading skeleton.
 */
import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';

import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { Screen } from '@design/layout/Screen';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

export function MatchScreen({ children, testID }: { children: ReactNode; testID?: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  return (
    <Screen
      footer={
        <SecondaryButton
          label={t('common.back')}
          onPress={() => goBackOrHome(router)}
          testID="sports-game-back"
        />
      }
      testID={testID}
    >
      {children}
    </Screen>
  );
}
