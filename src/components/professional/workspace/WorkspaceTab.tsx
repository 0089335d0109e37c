import type { ReactNode } from 'react';

import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';
import { useChosenHome } from '@/hooks/professional/useChosenHome';

import type { WorkspaceView } from './OrganizerWorkspaceScreen';

const ProfessionalWorkspace = lazyProfessionalScreen((screens) => screens.ProfessionalWorkspace);

export function WorkspaceTab({ view, children }: { view: WorkspaceView; children: ReactNode }) {
  const chosen = useChosenHome();
  // Show nothing until the choice has been loaded from the device. Otherwise, the normal tab could appear briefly
  // before the workspace.
  if (chosen === undefined) return null;
  return chosen ? <ProfessionalWorkspace chosen={chosen} view={view} /> : children;
}
