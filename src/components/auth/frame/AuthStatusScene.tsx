import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Icon, type IconName } from '@design/media/Icon';
import { LiveRegion } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';

import { AuthSceneLayout } from './AuthSceneLayout';
import { Halo } from './Halo';
import { OnboardingSubtitle } from './headings';

interface AuthStatusSceneProps {
  /** Without an icon, the scene shows a spinner. */
  icon?: IconName;
  title: string;
  message: string;
  children?: ReactNode;
}

export function AuthStatusScene({ icon, title, message, children }: AuthStatusSceneProps) {
  return (
    <AuthSceneLayout showLegalFooter={false} footer={children}>
      <View style={styles.stage}>
        <View>
          <Halo>
            {icon ? (
              <Icon name={icon} size={44} color="v3Accent" />
            ) : (
              <ActivityIndicator aria-hidden size="large" color={AuthOnboardingColors.brandPrimary} />
            )}
          </Halo>
        </View>
        <LiveRegion says={[title, message]} style={styles.texts}>
          <Text role="heading" variant="screenTitle" style={styles.centred}>
            {title}
          </Text>
          <OnboardingSubtitle style={styles.centred}>{message}</OnboardingSubtitle>
        </LiveRegion>
      </View>
    </AuthSceneLayout>
  );
}

const styles = StyleSheet.create({
  stage: { flexGrow: 1, justifyContent: 'center', gap: 28, paddingBottom: 32 },
  texts: { gap: 10 },
  centred: { textAlign: 'center' },
});
