import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { AuthOnboardingColors } from '@design/tokens/authOnboarding';

const FADE = ['rgba(5, 5, 5, 0)', 'rgba(5, 5, 5, 0.55)', 'rgba(5, 5, 5, 0.92)'] as const;

interface ScenePictureProps {
  source: ComponentProps<typeof SceneImage>['source'];
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export function ScenePicture({ source, children, style }: ScenePictureProps) {
  return (
    <View style={[styles.card, style]}>
      <SceneImage source={source} style={StyleSheet.absoluteFill} />
      {children ? <SchemeLinearGradient colors={FADE} style={StyleSheet.absoluteFill} /> : null}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    justifyContent: 'flex-end',
    gap: 8,
    padding: 18,
    overflow: 'hidden',
    borderRadius: 24,
    borderWidth: 1,
    borderColor: AuthOnboardingColors.panelBorder,
    backgroundColor: AuthOnboardingColors.surfacePanel,
  },
});
