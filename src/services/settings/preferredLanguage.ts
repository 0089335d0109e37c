import type { AppLanguage } from '@i18n/languages';

import { beginWrite } from '@/core/backend/operation';
import { hasRealBackendSession } from '@/core/session/authSession';
import { getAuthSession } from '@/core/session/sessionStore';

export async function syncPreferredLanguageToProfile(language: AppLanguage): Promise<boolean> {
  if (!hasRealBackendSession(getAuthSession())) return false;

  const write = await beginWrite({ feature: 'profile', action: 'syncPreferredLanguage' });
  if (!write.ok) return false;

  const { client, userId } = write.data;
  const { error, count } = await client
    .from('profiles')
    .update({ preferred_language: language }, { count: 'exact' })
    .eq('id', userId);
  return !error && count === 1;
}
