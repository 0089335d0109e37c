import { beginMemberRead, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { chunk, uniqueBy } from '@/core/values/lists';

import { readProfileCards } from './profileCards';

export type BlockedUser = {
  userId: string;
  displayName: string;
  username: string;
  avatarUrl: string | null;
  blockedAt: string;
};

type Block = { blocked_id: string; created_at: string };

const PAGE_SIZE = 100;
const LIST_FAILED = { sourceStatus: 'fallback', userMessage: 'outcomes.blockedUsersNotLoaded' } as const;
const CHECK_FAILED = {
  sourceStatus: 'fallback',
  userMessage: 'outcomes.blockNotVerified',
} as const;

function beginBlockRead(action: string, expectedUserId?: string) {
  return beginMemberRead({ feature: 'dm', action, expectedUserId });
}

/** Fails if the blocks change between two pages, because the list would be incomplete. */
async function readAllBlocks({ client, userId, fail }: MemberOperation): Promise<BackendResult<Block[]>> {
  const incomplete = (message: string) => fail.withCode('SUPABASE_ERROR', message, LIST_FAILED);
  const blocks: Block[] = [];
  let total: number | undefined;

  do {
    const { data, count, error } = await client
      .from('user_blocks')
      .select('blocked_id, created_at', { count: 'exact' })
      .eq('blocker_id', userId)
      .order('created_at', { ascending: false })
      .order('blocked_id')
      .range(blocks.length, blocks.length + PAGE_SIZE - 1);

    if (error) return fail.fromDatabase(error, { ...LIST_FAILED, unreachable: 'blocked_users_read_failed' });
    if (count === null || count !== (total ?? count) || (data.length === 0 && count > 0)) {
      return incomplete('blocked_users_incomplete_read');
    }
    total = count;
    blocks.push(...data);
  } while (blocks.length < total);

  const hasRepeats = uniqueBy(blocks, (block) => block.blocked_id).length < blocks.length;
  return hasRepeats ? incomplete('blocked_users_invalid_or_duplicate_row') : createBackendSuccess(blocks);
}

export async function fetchBlockedUsers(): Promise<BackendResult<BlockedUser[]>> {
  const read = await beginBlockRead('fetchBlockedUsers');
  if (!read.ok) return read;

  const { client, account, fail } = read.data;
  const blocks = await readAllBlocks(read.data);
  if (!blocks.ok) return blocks;

  const users: BlockedUser[] = [];
  for (const batch of chunk(blocks.data, PAGE_SIZE)) {
    const { data: cards, error } = await readProfileCards(
      client,
      batch.map((block) => block.blocked_id),
    );
    if (error) return fail.fromDatabase(error, { ...LIST_FAILED, unreachable: 'blocked_users_read_failed' });

    for (const { blocked_id: userId, created_at: blockedAt } of batch) {
      const card = cards.find(({ id }) => id === userId);
      users.push({
        userId,
        displayName: card?.display_name ?? 'User',
        username: card?.username ?? '',
        avatarUrl: card?.avatar_url ?? null,
        blockedAt,
      });
    }
  }
  return account.isCurrent()
    ? createBackendSuccess(users)
    : fail.accountChanged('blocked_users_session_changed', LIST_FAILED);
}

export function queryOwnBlockCount({ client, userId }: Pick<MemberOperation, 'client' | 'userId'>) {
  return client
    .from('user_blocks')
    .select('blocked_id', { count: 'exact', head: true })
    .eq('blocker_id', userId);
}

export async function countBlockedUsers(): Promise<BackendResult<number>> {
  const read = await beginBlockRead('countBlockedUsers');
  if (!read.ok) return read;

  const { account, fail } = read.data;
  const { count, error } = await queryOwnBlockCount(read.data);
  if (!account.isCurrent()) return fail.accountChanged('blocked_users_count_session_changed');
  if (error) return fail.fromDatabase(error, { ...LIST_FAILED, unreachable: 'blocked_users_count_failed' });
  return count === null
    ? fail.withCode('SUPABASE_ERROR', 'blocked_users_count_missing', LIST_FAILED)
    : createBackendSuccess(count);
}

export async function checkIsBlocked(targetUserId: string): Promise<BackendResult<boolean>> {
  if (!isUuid(targetUserId))
    return createBackendError('VALIDATION_ERROR', 'invalid_block_target', { recoverable: false });

  const read = await beginBlockRead('checkIsBlocked');
  if (!read.ok) return read;

  const { account, fail } = read.data;
  const { count, error } = await queryOwnBlockCount(read.data).eq('blocked_id', targetUserId);
  if (!account.isCurrent()) return fail.accountChanged('blocked_user_check_session_changed', CHECK_FAILED);
  if (error) return fail.fromDatabase(error, { ...CHECK_FAILED, unreachable: 'blocked_user_check_failed' });
  return count === null
    ? fail.withCode('SUPABASE_ERROR', 'blocked_user_check_count_missing', CHECK_FAILED)
    : createBackendSuccess(count > 0);
}

export async function loadBlockedUserIds(
  ownerId: string,
  signal: AbortSignal,
): Promise<BackendResult<ReadonlySet<string>>> {
  const read = await beginBlockRead('loadBlockedUserIds', ownerId);
  if (!read.ok) return read;

  const { client, account, fail } = read.data;
  const { data, error } = await client.rpc('get_my_bidirectional_blocked_user_ids').abortSignal(signal);
  // If the screen was closed before the response, don't report this as an error.
  if (signal.aborted || !account.isCurrent()) return fail.accountChanged('blocked_viewer_session_changed');
  if (error) return fail.fromDatabase(error, { ...CHECK_FAILED, unreachable: 'blocked_user_read_failed' });
  if (!Array.isArray(data) || !data.every((id) => isUuid(id) && id !== ownerId)) {
    return fail.withCode('SUPABASE_ERROR', 'blocked_user_read_failed', CHECK_FAILED);
  }
  return createBackendSuccess(new Set(data));
}
