import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';

import type { WorkspaceProps } from './OrganizerWorkspaceScreen';
import { type WorkspaceAction, WorkspacePage } from './WorkspacePage';

export function ProfessionalWorkspaceScreen({ identity, view, ...actions }: WorkspaceProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { entityId, label } = identity;
  const params = { entityId };
  const role = identity.role === 'curator' ? 'curator' : 'promoter';
  const isProfile = view === 'profile';

  const work: Record<'primary' | 'second', WorkspaceAction> = {
    curator: {
      primary: {
        label: t('professionalWorkspace.curator.primaryAction'),
        icon: 'albums-outline' as const,
        onPress: () => router.push({ pathname: PROFILE_ROUTES.curatorCollections, params }),
      },
      second: {
        label: t('professionalWorkspace.curator.secondaryAction'),
        icon: 'add-circle-outline' as const,
        onPress: () =>
          router.push({ pathname: '/curated-list/create', params: { curatorEntityId: entityId } }),
      },
    },
    promoter: {
      primary: {
        label: t('professionalWorkspace.promoter.primaryAction'),
        icon: 'calendar-outline' as const,
        onPress: () => router.push({ pathname: PROFILE_ROUTES.promoterEvents, params }),
      },
      second: {
        label: t('professionalWorkspace.promoter.secondaryAction'),
        icon: 'bar-chart-outline' as const,
        onPress: () => router.push({ pathname: PROFILE_ROUTES.promoterPerformance, params }),
      },
    },
  }[role];
  const publicProfile: WorkspaceAction = {
    label: t('professionalWorkspace.promoter.profileAction'),
    icon: 'open-outline',
    onPress: () => openEntityProfile(router, { entityType: 'promoter', key: entityId, name: label }),
  };
  const access: WorkspaceAction = {
    label: t('organizerWorkspace.manageAccess'),
    icon: 'people-outline',
    onPress: () => router.push(PROFILE_ROUTES.professionalProfiles),
  };

  const part = isProfile ? 'profile' : 'work';
  const isWork = view === 'events';
  return (
    <WorkspacePage
      {...actions}
      cue={t(`professionalWorkspace.${role}.identityCue`)}
      eyebrow={t(`professionalWorkspace.${role}.${isProfile ? 'profileEyebrow' : 'eyebrow'}`)}
      title={isWork ? t(`professionalWorkspace.${role}.workHeading`) : label}
      subtitle={t(`professionalWorkspace.${role}.${isWork ? 'work' : view}Subtitle`)}
      groups={[
        {
          // The title already contains this heading.
          heading: isWork ? undefined : t(`professionalWorkspace.${role}.${part}Heading`),
          text: t(`professionalWorkspace.${role}.${part}Description`),
          primary: isProfile && role === 'promoter' ? publicProfile : work.primary,
          others: [isProfile ? access : work.second],
        },
      ]}
    />
  );
}
