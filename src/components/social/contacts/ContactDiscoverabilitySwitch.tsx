import { useEffect } from 'react';

import { SwitchRow } from '@design/forms/SwitchRow';
import { ListGroup } from '@design/surfaces/ListGroup';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { captureAccount } from '@/core/session/account';
import { applyContactDiscoverableChange } from '@/stores/profile/privacyChanges';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

export function ContactDiscoverabilitySwitch() {
  const { t } = useAppTranslation();
  const stored = useProfileStore(({ profile }) => profile?.privacy.isContactDiscoverable);

  useEffect(() => void useProfileStore.getState().loadProfile(), []);
  if (stored === undefined) return null;

  async function save(isDiscoverable: boolean) {
    const account = captureAccount();
    const { ok, message } = await applyContactDiscoverableChange(isDiscoverable);
    if (!ok && account.isCurrent()) showToast(message ?? t('contactDiscovery.saveFailed'));
  }

  return (
    <ListGroup>
      <SwitchRow
        title={t('copy.CONTACT_DISCOVERY_COPY.contactDiscoverableTitle')}
        subtitle={t('copy.CONTACT_DISCOVERY_COPY.contactDiscoverableSubtitle')}
        value={stored}
        onValueChange={(value) => void save(value)}
      />
    </ListGroup>
  );
}
