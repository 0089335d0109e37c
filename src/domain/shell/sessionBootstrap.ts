import { type ProfileStatus } from '@/domain/auth/routing/sessionRoutes';

export type AppBootstrapResult = {
  profileStatus: ProfileStatus;
  /** Null if it isn't known for certain. */
  onboardingCompleted: boolean | null;
  onboardingStep?: number;
};

export type SessionBootstrapSnapshot = {
  hasSession: boolean;
  profileLoaded: boolean;
  onboardingCompleted: boolean;
  onboardingStep?: number;
};

export function resolveSessionBootstrapRoute(snapshot: SessionBootstrapSnapshot) {
  if (snapshot.onboardingCompleted) return 'home';
  return snapshot.hasSession ? 'onboarding' : 'welcome';
}

export function formatSessionBootstrapLog(snapshot: SessionBootstrapSnapshot): string {
  const { hasSession, profileLoaded, onboardingCompleted, onboardingStep } = snapshot;
  const route = resolveSessionBootstrapRoute(snapshot);
  const step = route === 'onboarding' && onboardingStep !== undefined ? ` step=${onboardingStep}` : '';
  return `[session-bootstrap] session=${hasSession} profileLoaded=${profileLoaded} onboarding_completed=${onboardingCompleted} route=${route}${step}`;
}
