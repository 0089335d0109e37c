import { router, type SitemapType, useSitemap } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect } from 'react';

import { HOME_VIEW_PAGES } from '@/components/home/frame/homeViewPages';
import { unique } from '@/core/values/lists';
import {
  getGuidedTourStep,
  GUIDED_TOUR_STEPS,
  type GuidedTourStep,
  nextGuidedTourIndex,
  previousGuidedTourIndex,
} from '@/domain/shell/guidedTour';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { onEscapeOrBack } from '@/platform/app/escapeKey';
import { useGuidedTourStore } from '@/stores/shell/useGuidedTourStore';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { GuidedTourCard } from './GuidedTourCard';

/** Long enough to see the effect of pressing the control. */
const ADVANCE_AFTER_PRESS_MS = 600;

function hasTab(node: SitemapType | null, tab: string): boolean {
  if (!node) return false;
  return node.contextKey.includes(`(tabs)/${tab}`) || node.children.some((child) => hasTab(child, tab));
}

export function GuidedTourHost() {
  const memberId = useSessionOwnerId();
  const isRunning = useGuidedTourStore((tour) => tour.active && tour.ownerUserId === memberId);
  return isRunning ? <RunningTour /> : null;
}

function RunningTour() {
  const { stepIndex, anchors, lastPress, setStep, stop } = useGuidedTourStore();
  const sitemap = useSitemap();
  const step = getGuidedTourStep(stepIndex);

  // Skip steps about controls that this build doesn't have.
  const isOffered = ({ page, homeView }: GuidedTourStep) =>
    homeView ? homeView in HOME_VIEW_PAGES : hasTab(sitemap, page);
  const numbers = unique(GUIDED_TOUR_STEPS.filter(isOffered).map(({ progress }) => progress));
  const nextIndex = nextGuidedTourIndex(stepIndex, isOffered);
  const advance = () => (nextIndex === null ? stop() : setStep(nextIndex));

  useEffect(() => {
    if (step.homeView) useHomeNavigationStore.getState().requestHomeView(step.homeView);
    // Don't navigate for the first step, because the tour's launch screen already opens the home screen.
    if (stepIndex > 0) router.navigate(step.page === 'home' ? '/(tabs)' : `/(tabs)/${step.page}`);
  }, [step, stepIndex]);

  useLayoutEffect(() => onEscapeOrBack(stop), [stop]);

  const advanceAfterPress = useEffectEvent(advance);
  useEffect(() => {
    if (!lastPress) return;
    const timer = setTimeout(() => advanceAfterPress(), ADVANCE_AFTER_PRESS_MS);
    return () => clearTimeout(timer);
  }, [lastPress]);

  return (
    <GuidedTourCard
      stepId={step.id}
      number={numbers.indexOf(step.progress) + 1}
      total={numbers.length}
      anchor={anchors[step.target]}
      isLast={nextIndex === null}
      onNext={advance}
      onBack={stepIndex > 0 ? () => setStep(previousGuidedTourIndex(stepIndex, isOffered)) : undefined}
      onClose={stop}
    />
  );
}
