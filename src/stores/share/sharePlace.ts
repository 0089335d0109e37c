import { mapSettings } from '@config/map';
import { t } from '@i18n/i18n';

import { presentShareSheet } from '@/platform/sharing/share';

import { copyInstead } from './eventShareActions';

type SharedPlace = { name: string; address?: string | null; lat: number; lng: number };

export async function shareMapPlace({ name, address, lat, lng }: SharedPlace): Promise<void> {
  const link = `${mapSettings.placeLinkUrl}/?ll=${lat},${lng}`;
  const message = [name, address?.trim(), link].filter(Boolean).join('\n');
  await presentShareSheet({ title: name, message }).catch(() =>
    copyInstead(link, () => [t('share.failed.linkTitle'), link]),
  );
}
