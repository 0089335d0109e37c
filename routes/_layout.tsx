import { RootLayout } from '@/components/shell/startup/RootLayout';
import { AppErrorBoundary } from '@/components/states/AppErrorBoundary';

export const ErrorBoundary = AppErrorBoundary;

export const unstable_settings = {
  initialRouteName: '(onboarding)',
  // If a screen throws, only that screen is replaced. The navigators around it keep their state.
  screenErrorBoundary: AppErrorBoundary,
};

export default RootLayout;
