import { useRouter } from 'expo-router';
import { useState } from 'react';

import type { ChosenHome } from '@/hooks/professional/useChosenHome';
import { useVerifiedProfessionalWorkspace } from '@/hooks/professional/useVerifiedProfessionalWorkspace';
import { openTab } from '@/services/shell/navigation/leaveScreen';
import { useProfessionalHomePreferenceStore } from '@/stores/professional/useProfessionalHomePreferenceStore';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { OrganizerWorkspaceScreen, type WorkspaceView } from './OrganizerWorkspaceScreen';
import { OrganizerWorkspaceStatus } from './OrganizerWorkspaceStatus';
import { ProfessionalHomeChooser } from './ProfessionalHomeChooser';
import { ProfessionalWorkspaceScreen } from './ProfessionalWorkspaceScreen';

interface ProfessionalWorkspaceProps {
  chosen: ChosenHome;
  view: WorkspaceView;
}

export function ProfessionalWorkspace({ chosen, view }: ProfessionalWorkspaceProps) {
  const router = useRouter();
  const workspace = useVerifiedProfessionalWorkspace(chosen);
  const [isChoosing, setChoosing] = useState(false);
  const { choose, setExploring } = useProfessionalHomePreferenceStore.getState();

  function explore() {
    setExploring(true);
    useHomeNavigationStore.getState().requestHomeView('events');
    openTab(router, '/(tabs)');
  }

  function draw() {
    if (workspace.status !== 'ready')
      return (
        <OrganizerWorkspaceStatus
          status={workspace.status}
          onRetry={workspace.retry}
          onContinuePersonal={() => void choose({ role: 'personal' })}
        />
      );
    const { identity } = workspace;
    const Workspace = identity.role === 'organizer' ? OrganizerWorkspaceScreen : ProfessionalWorkspaceScreen;
    return (
      <Workspace identity={identity} view={view} onSwitch={() => setChoosing(true)} onExplore={explore} />
    );
  }

  return (
    <>
      {draw()}
      <ProfessionalHomeChooser visible={isChoosing} onClose={() => setChoosing(false)} />
    </>
  );
}
