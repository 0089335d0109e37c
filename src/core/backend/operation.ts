import { type CapturedAccount, captureAccount } from '../session/account';
import { ensureSessionHydrated, getAuthSession } from '../session/sessionStore';
import { ensureBackendAuthSession } from './authCheck';
import { type BackendClient, getSupabaseSafe } from './client';
import { createFailures, type Failures, type OperationLabel } from './failures';
import { checkBuildAllows } from './guards';
import { type BackendResult, createBackendSuccess } from './result';
import type { BackendActionKind } from './tables';

export type Operation = {
  client: BackendClient;
  /** Check `account.isCurrent()` after every `await`. */
  account: CapturedAccount;
  fail: Failures;
};

export type MemberOperation = Operation & { userId: string };

type OperationOptions = OperationLabel & { kind?: BackendActionKind };

type MemberOperationOptions = OperationOptions & {
  /** The member for whom the caller acts. The operation fails if somebody else is signed in. */
  expectedUserId?: string;
};

function begin(access: 'read' | 'write', options: OperationOptions): BackendResult<Operation> {
  const refusal = checkBuildAllows(access, options.kind ?? 'generic');
  if (refusal) return refusal;

  const fail = createFailures(options, access);
  const client = getSupabaseSafe();
  if (!client) return fail.withCode('ENV_MISSING', 'supabase_client_missing');
  return createBackendSuccess({ client, account: captureAccount(), fail });
}

async function beginAsMember(
  access: 'read' | 'write',
  options: MemberOperationOptions,
): Promise<BackendResult<MemberOperation>> {
  // Restore the session first. Otherwise, restoring it at start-up would count as a change of account.
  if (!getAuthSession().isHydrated) await ensureSessionHydrated().catch(() => undefined);

  const operation = begin(access, options);
  if (!operation.ok) return operation;

  const session = await ensureBackendAuthSession();
  if (!session.ok) return session;

  const { account, fail } = operation.data;
  const { userId } = session.data;
  if (!account.isCurrent() || userId !== (options.expectedUserId ?? userId)) return fail.accountChanged();
  return createBackendSuccess({ ...operation.data, userId });
}

/** A read that also works without signing in. */
export function beginRead(options: OperationOptions): BackendResult<Operation> {
  return begin('read', options);
}

export function beginMemberRead(options: MemberOperationOptions): Promise<BackendResult<MemberOperation>> {
  return beginAsMember('read', options);
}

export function beginWrite(options: MemberOperationOptions): Promise<BackendResult<MemberOperation>> {
  return beginAsMember('write', options);
}
