import { useEffect, useState } from 'react';

import { SwitchRow } from '@design/forms/SwitchRow';
import { ListGroup } from '@design/surfaces/ListGroup';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { captureAccount } from '@/core/session/account';
import { setContactDiscoverability } from '@/services/profile/profilePrivacy';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

export function ContactDiscoverabilitySwitch() {
  const { t } = useAppTranslation();
  const stored = useProfileStore(({ profile }) => profile?.privacy.isContactDiscoverable);
  const [saving, setSaving] = useState<boolean | null>(null);

  useEffect(() => void useProfileStore.getState().loadProfile(), []);
  if (stored === undefined) return null;

  async function save(isDiscoverable: boolean) {
    const account = captureAccount();
    setSaving(isDiscoverable);
    const result = await setContactDiscoverability(isDiscoverable);
    setSaving(null);
    if (!account.isCurrent()) return;
    if (result.ok) useProfileStore.getState().setContactDiscoverable(isDiscoverable);
    else showToast(t('contactDiscovery.saveFailed'));
  }

  return (
    <ListGroup>
      <SwitchRow
        title={t('copy.CONTACT_DISCOVERY_COPY.contactDiscoverableTitle')}
        subtitle={t('copy.CONTACT_DISCOVERY_COPY.contactDiscoverableSubtitle')}
        value={saving ?? stored}
        onValueChange={(value) => saving === null && void save(value)}
      />
    </ListGroup>
  );
}
