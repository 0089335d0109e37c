import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';

import { Screen } from '@design/layout/Screen';
import { LoadingState } from '@design/states/LoadingState';

import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

interface CreateFlowLoadingProps {
  title: string;
  children?: ReactNode;
}

export function CreateFlowLoading({ title, children }: CreateFlowLoadingProps) {
  const router = useRouter();
  return (
    <Screen title={title} onBack={() => goBackOrHome(router)}>
      {children ?? <LoadingState variant="skeleton" bleeds />}
    </Screen>
  );
}
