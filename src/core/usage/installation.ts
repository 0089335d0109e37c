import { getPlatformName } from '@/platform/app/appInfo';
import { createUuid } from '@/platform/identity/crypto';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { getBuildInfo } from '../build/buildInfo';
import { trimToNull } from '../text/trim';
import { isUuid } from '../text/uuid';

const INSTALL_ID_KEY = '@oravine/install_id_v1';

let installId: Promise<string> | undefined;

async function loadOrCreateInstallId(): Promise<string> {
  const stored = trimToNull(await keyValueStorage.getItem(INSTALL_ID_KEY).catch(() => null));
  if (isUuid(stored)) return stored;

  const created = createUuid();
  await keyValueStorage.setItem(INSTALL_ID_KEY, created).catch(() => undefined);
  return created;
}

export function getInstallId(): Promise<string> {
  installId ??= loadOrCreateInstallId();
  return installId;
}

export function cleanVersion(version: string | number | null): string | null {
  const text = String(version ?? '').trim();
  return ['', 'unknown', 'n/a'].includes(text) ? null : text;
}

export async function describeInstallation() {
  const { version, buildNumber } = getBuildInfo();
  return {
    p_install_id: await getInstallId(),
    p_platform: getPlatformName(),
    p_app_version: cleanVersion(version),
    p_build_number: cleanVersion(buildNumber),
  };
}
