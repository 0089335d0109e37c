import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ProfessionalHome } from '@/domain/professional/professionalHomes';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useOpenProfessionalStudio } from '@/hooks/professional/useOpenProfessionalStudio';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';

import { type WorkspaceAction, type WorkspaceGroup, WorkspacePage } from './WorkspacePage';

export type WorkspaceView = 'home' | 'events' | 'profile';

export interface WorkspaceProps {
  identity: ProfessionalHome;
  view: WorkspaceView;
  onSwitch: () => void;
  onExplore: () => void;
}

export function OrganizerWorkspaceScreen({ identity, view, ...actions }: WorkspaceProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const openStudio = useOpenProfessionalStudio();
  const { entityId, entityType = 'organizer', label } = identity;

  const studio: WorkspaceAction = {
    label: t('organizerWorkspace.manageEvents'),
    icon: 'calendar-outline',
    onPress: () => openStudio(identity),
  };
  const insights: WorkspaceAction = {
    label: t('organizerWorkspace.insights'),
    icon: 'bar-chart-outline',
    onPress: () => router.push({ pathname: PROFILE_ROUTES.organizerAnalytics, params: { entityId } }),
  };
  const publicProfile: WorkspaceAction = {
    label: t('organizerWorkspace.publicProfile'),
    icon: 'people-outline',
    onPress: () =>
      openEntityProfile(router, { entityType, key: entityId, name: label, presentation: 'organization' }),
  };
  const access: WorkspaceAction = {
    label: t('organizerWorkspace.manageAccess'),
    icon: 'key-outline',
    onPress: () => router.push(PROFILE_ROUTES.professionalProfiles),
  };

  const eventsText = t('organizerWorkspace.eventsDescription');
  const presence = t('organizerWorkspace.presenceHeading');
  const groups: Record<WorkspaceView, WorkspaceGroup[]> = {
    home: [
      { heading: t('organizerWorkspace.eventsHeading'), text: eventsText, primary: studio, others: [] },
      { heading: presence, others: [publicProfile, insights] },
    ],
    events: [{ text: eventsText, primary: studio, others: [insights] }],
    profile: [
      {
        heading: presence,
        text: t('organizerWorkspace.profileDescription'),
        primary: publicProfile,
        others: [access, studio],
      },
    ],
  };

  return (
    <WorkspacePage
      {...actions}
      cue={t('organizerWorkspace.identityCue')}
      eyebrow={t(`organizerWorkspace.${view === 'profile' ? 'profileEyebrow' : 'eyebrow'}`)}
      title={view === 'events' ? t('organizerWorkspace.eventsHeading') : label}
      subtitle={t(`organizerWorkspace.${view}Subtitle`)}
      groups={groups[view]}
    />
  );
}
