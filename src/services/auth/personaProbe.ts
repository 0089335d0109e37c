import { getSupabaseSafe } from '@/core/backend/client';
import { trimToNull } from '@/core/text/trim';

import { readProfileRole } from './profileRole';

export type PersonaProbe = {
  userId: string;
  appMetadataPersona: string | null;
  appMetadataQaAccount: string | null;
  profilePersona: string | null;
};

export async function probeAccountPersona(): Promise<PersonaProbe | null> {
  const answer = await getSupabaseSafe()
    ?.auth.getSession()
    .catch(() => null);
  const user = answer?.data.session?.user;
  if (!user) return null;

  return {
    userId: user.id,
    appMetadataPersona: trimToNull(user.app_metadata.account_persona),
    appMetadataQaAccount: trimToNull(user.app_metadata.qa_account),
    profilePersona: (await readProfileRole(user.id)).role,
  };
}
