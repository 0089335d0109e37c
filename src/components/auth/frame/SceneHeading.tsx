import { View } from 'react-native';

import { useResponsive } from '@design/layout/useResponsive';
import { Text } from '@design/text/Text';

import { OnboardingSubtitle, OnboardingTitle } from './headings';

interface SceneHeadingProps {
  badge?: string;
  title?: string;
  subtitle?: string;
}

export function SceneHeading({ badge, title, subtitle }: SceneHeadingProps) {
  const { rh } = useResponsive();
  if (!title && !subtitle) return null;

  return (
    <View style={{ gap: rh(1, 8, 12) }}>
      {badge ? (
        <Text variant="eyebrow" color="v3Accent">
          {badge.toLocaleUpperCase()}
        </Text>
      ) : null}
      {title ? <OnboardingTitle>{title}</OnboardingTitle> : null}
      {subtitle ? <OnboardingSubtitle>{subtitle}</OnboardingSubtitle> : null}
    </View>
  );
}
