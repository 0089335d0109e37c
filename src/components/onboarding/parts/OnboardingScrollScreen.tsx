/*
 * Gives the scrolling onboarding steps their common frame: a dark scene, a progress header, a
 * scroll area and a footer. The header stands outside the scroll area, so it stays in place while
 * the hero, the heading and the children scroll in that order. Each step passes in its own content
 * and actions, and this frame keeps no state.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { KeyboardAwareScrollScreen } from '@design/keyboard/KeyboardAwareScrollScreen';
import { Spacing } from '@design/tokens/spacing';

import { DarkScene } from '@/components/auth/frame/DarkScene';
import { OnboardingProgressHeader } from '@/components/auth/frame/OnboardingProgressHeader';
import { SceneHeading } from '@/components/auth/frame/SceneHeading';
import { useSceneInsets } from '@/components/auth/frame/useSceneInsets';
import { LAUNCH_ONBOARDING_TOTAL_STEPS } from '@/domain/onboarding/onboardingSteps';

type Progress = ComponentProps<typeof OnboardingProgressHeader>;

interface OnboardingScrollScreenProps {
  /**
   * Makes totalSteps optional and leaves the other header props as they are. The default is set
   * before the spread, so a step that passes its own totalSteps overrides it.
   */
  progress: Omit<Progress, 'totalSteps'> & Partial<Progress>;
  title: string;
  subtitle?: string;
  hero?: ReactNode;
  children: ReactNode;
  footer: ReactNode;
  scrollTestID?: string;
}

export function OnboardingScrollScreen({
  progress,
  title,
  subtitle,
  hero,
  children,
  footer,
  scrollTestID = 'onboarding-scroll',
}: OnboardingScrollScreenProps) {
  // The inset goes on the header because that is the topmost element. The scroll content below it
  // needs only its own small padding.
  const { paddingTop } = useSceneInsets();

  return (
    <DarkScene>
      <View style={[styles.header, { paddingTop }]}>
        <OnboardingProgressHeader totalSteps={LAUNCH_ONBOARDING_TOTAL_STEPS} {...progress} />
      </View>
      <KeyboardAwareScrollScreen
        footer={footer}
        minimumBottomPadding={14}
        contentContainerStyle={styles.content}
        scrollTestID={scrollTestID}
        style={styles.seeThrough}
      >
        {hero}
        <SceneHeading title={title} subtitle={subtitle} />
        {children}
      </KeyboardAwareScrollScreen>
    </DarkScene>
  );
}

/**
 * The transparent background lets the dark scene show behind the scrolling content.
 */
const styles = StyleSheet.create({
  header: { paddingHorizontal: Spacing.screenPadding, paddingBottom: 8 },
  content: { gap: 20, paddingTop: 14, paddingBottom: 24, paddingHorizontal: Spacing.screenPadding },
  seeThrough: { backgroundColor: 'transparent' },
});
