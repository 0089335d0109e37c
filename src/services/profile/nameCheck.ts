import { t } from '@i18n/i18n';

import { beginRead } from '@/core/backend/operation';
import { isKeyOf } from '@/core/values/read';
import { NAME_REFUSALS } from '@/domain/profile/nameRefusals';

/** Returns a message if the backend would refuse the name. If the check fails, returns null, because saving checks again. */
export async function findNameRefusal(name: string): Promise<string | null> {
  const read = beginRead({ feature: 'profile', action: 'checkName' });
  if (!read.ok) return null;
  const { data } = await read.data.client.rpc('get_name_refusal', { p_name: name });
  return isKeyOf(NAME_REFUSALS, data) ? t(NAME_REFUSALS[data]) : null;
}
