import { useState } from 'react';

import { IconButton } from '@design/buttons/IconButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useChosenHome } from '@/hooks/professional/useChosenHome';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useHasOpened } from '@/hooks/shell/useHasOpened';
import { fetchAuthorizedProfessionalHomes } from '@/services/professional/professionalHomes';
import { useProfessionalHomePreferenceStore } from '@/stores/professional/useProfessionalHomePreferenceStore';

const ProfessionalHomeChooser = lazyProfessionalScreen((screens) => screens.ProfessionalHomeChooser, null);

export function ProfessionalHomeAction() {
  const { t } = useAppTranslation();
  const ownerId = useSessionOwnerId();
  const chosen = useChosenHome();
  const setExploring = useProfessionalHomePreferenceStore((store) => store.setExploring);
  const [isChoosing, setChoosing] = useState(false);
  const hasChooserOpened = useHasOpened(isChoosing);
  const homes = useScopedRead(chosen ? null : ownerId, () => fetchAuthorizedProfessionalHomes());

  if (!chosen && !homes.data?.length) return null;
  return (
    <>
      <IconButton
        icon="briefcase-outline"
        accessibilityLabel={t(
          chosen ? 'professionalHome.returnToWorkspace' : 'professionalHome.chooser.title',
        )}
        color="v3TextSecondary"
        size={40}
        onPress={() => (chosen ? setExploring(false) : setChoosing(true))}
        testID="home-work"
      />
      {hasChooserOpened && (
        <ProfessionalHomeChooser visible={isChoosing} onClose={() => setChoosing(false)} />
      )}
    </>
  );
}
