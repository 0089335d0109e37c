import type { SupabaseClient } from '@supabase/supabase-js';

import { isFromJob, openServiceClient } from '../_shared/serviceKey.ts';

type Env = Record<string, string | undefined>;
type MemberFile = { bucket: string; path: string };

/** Uses the storage service, because deleting the database rows would leave the files themselves. */
async function removeFiles(client: SupabaseClient, userId: string): Promise<void> {
  for (;;) {
    const answer = await client.rpc('list_member_files', { p_user_id: userId }).throwOnError();
    const files: MemberFile[] = answer.data;
    if (files.length === 0) return;

    for (const bucket of new Set(files.map((file) => file.bucket))) {
      const paths = files.filter((file) => file.bucket === bucket).map(({ path }) => path);
      const { data, error } = await client.storage.from(bucket).remove(paths);
      if (error) throw error;
      if (data.length === 0) throw new Error(`Could not remove files from ${bucket}.`);
    }
  }
}

async function deleteAccount(client: SupabaseClient, userId: string): Promise<boolean> {
  try {
    await removeFiles(client, userId);
    const { error } = await client.auth.admin.deleteUser(userId);
    if (error) throw error;
    return true;
  } catch (cause) {
    console.error('Could not delete an account.', cause);
    return false;
  }
}

/** A member's deletion request is deleted only with the account. So if a deletion fails, a later run repeats it. */
export async function handler(request: Request, env: Env): Promise<Response> {
  if (!isFromJob(request, env)) return new Response('Only a job may call this.', { status: 403 });

  const client = openServiceClient(env);
  const { data } = await client.rpc('claim_account_deletions').throwOnError();
  const userIds: string[] = data;
  // Delete the accounts in parallel, so that an account with many files doesn't delay the others.
  const outcomes = await Promise.all(userIds.map((userId) => deleteAccount(client, userId)));
  return Response.json({ deleted: outcomes.filter(Boolean).length });
}
