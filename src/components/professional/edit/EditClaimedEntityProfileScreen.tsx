/*
 * Loads one profile for editing and picks what to show from the result of that read. The type and
 * key from the props form the scope of the read, and a loaded profile is handed to
 * EntityProfileForm, which does the editing and saving. Until there is data, the screen shows a
 * skeleton or an error with a retry button.
 */
import { useRouter } from 'expo-router';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchMyEditableProfile } from '@/services/professional/editableProfile';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { EntityProfileForm } from './EntityProfileForm';

interface EditClaimedEntityProfileScreenProps {
  entityType?: string;
  /** The profile's id or slug. */
  entityKey?: string;
}

/** Shows the form only to the profile's owner. */
export function EditClaimedEntityProfileScreen({
  entityType = '',
  entityKey = '',
}: EditClaimedEntityProfileScreenProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const {
    data: entity,
    status,
    reload,
  } = useScopedRead(`${entityType}:${entityKey}`, () => fetchMyEditableProfile(entityType, entityKey));

  // Null and undefined mean different things here. Null is an answer, that there is no profile
  // this user may edit, while undefined means that no answer has arrived and falls through to the
  // loading or failed view.
  if (entity === null)
    return (
      <RouteNotFoundState
        title={t('entityProfile.editor.unavailable')}
        message={t('professional.refusals.notProfileOwner')}
      />
    );
  // The key mounts a new form when the id differs, so typed text and errors from one profile don't
  // carry over to another.
  if (entity) return <EntityProfileForm key={entity.id} entity={entity} />;
  return (
    <Screen title={t('entityProfile.edit')} onBack={() => goBackOrHome(router)}>
      {status === 'failed' ? (
        <EmptyState
          variant="card"
          icon="cloud-offline-outline"
          title={t('errors.couldNotLoad')}
          actionLabel={t('common.tryAgain')}
          onAction={() => void reload()}
        />
      ) : (
        <LoadingState variant="skeleton" bleeds />
      )}
    </Screen>
  );
}
