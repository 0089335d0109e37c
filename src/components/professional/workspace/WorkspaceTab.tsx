import type { ReactNode } from 'react';

import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';
import { useChosenHome } from '@/hooks/professional/useChosenHome';

import type { WorkspaceView } from './OrganizerWorkspaceScreen';

const ProfessionalWorkspace = lazyProfessionalScreen((screens) => screens.ProfessionalWorkspace);

/** A tab that members who work from a professional home see as its workspace. */
export function WorkspaceTab({ view, children }: { view: WorkspaceView; children: ReactNode }) {
  const chosen = useChosenHome();
  // The device tells within moments, and nothing is drawn that would be replaced at once.
  if (chosen === undefined) return null;
  return chosen ? <ProfessionalWorkspace chosen={chosen} view={view} /> : children;
}
