import { RootLayout } from '@/components/shell/startup/RootLayout';
import { AppErrorBoundary } from '@/components/states/AppErrorBoundary';

export const ErrorBoundary = AppErrorBoundary;

export const unstable_settings = {
  initialRouteName: '(onboarding)',
  // A screen that throws is replaced alone, and the navigators around it keep their state.
  screenErrorBoundary: AppErrorBoundary,
};

export default RootLayout;
