import { useState } from 'react';

import { BottomSheet } from '@design/overlays/BottomSheet';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { withReadTimeout } from '@/core/backend/readTimeout';
import type { ProfessionalHomeSelection } from '@/domain/professional/professionalHomes';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useChosenHome } from '@/hooks/professional/useChosenHome';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchAuthorizedProfessionalHomes } from '@/services/professional/professionalHomes';
import { useProfessionalHomePreferenceStore } from '@/stores/professional/useProfessionalHomePreferenceStore';

interface ProfessionalHomeChooserProps {
  visible: boolean;
  onClose: () => void;
}

/**
 * Lets the member choose whether the home, create and profile tabs show their personal home or one of their profiles.
 */
export function ProfessionalHomeChooser({ visible, onClose }: ProfessionalHomeChooserProps) {
  const { t } = useAppTranslation();
  const ownerId = useSessionOwnerId();
  const chosen = useChosenHome();
  const choose = useProfessionalHomePreferenceStore((store) => store.choose);
  const [hasError, setError] = useState(false);
  const { attempt } = useSingleAttempt<'choose'>();
  const homes = useScopedRead(visible ? ownerId : null, () =>
    withReadTimeout(fetchAuthorizedProfessionalHomes(), 'professional_home_timeout'),
  );

  const onChoose = (selection: ProfessionalHomeSelection) =>
    void attempt('choose', async () => {
      const isSaved = await choose(selection);
      setError(!isSaved);
      if (isSaved) onClose();
    });

  return (
    <BottomSheet
      visible={visible}
      title={t('professionalHome.chooser.title')}
      subtitle={t('professionalHome.chooser.subtitle')}
      onClose={onClose}
      testID="home-chooser"
    >
      <InlineError message={hasError ? t('professionalHome.chooser.saveError') : null} />
      <ListGroup accessibilityLabel={t('professionalHome.chooser.title')}>
        <ListRow
          role="radio"
          icon="person-outline"
          title={t('professionalHome.chooser.personal')}
          subtitle={t('professionalHome.chooser.personalDetail')}
          selected={!chosen}
          onPress={() => onChoose({ role: 'personal' })}
        />
        {homes.data?.map(({ role, entityId, label }) => (
          <ListRow
            key={`${role}:${entityId}`}
            role="radio"
            icon="people-outline"
            title={label}
            subtitle={t(`entityProfile.type.${role}`)}
            selected={chosen?.role === role && chosen.entityId === entityId}
            onPress={() => onChoose({ role, entityId })}
          />
        ))}
      </ListGroup>
      {homes.status === 'loading' && (
        <LoadingState variant="spinner" label={t('professionalHome.checking')} />
      )}
      <InlineError
        message={homes.error && t('professionalHome.verifyError.title')}
        onRetry={() => void homes.reload()}
      />
    </BottomSheet>
  );
}
