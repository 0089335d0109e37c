import type { Translate } from '@i18n/translationKey';

import { isAuthNetworkError } from '@/core/backend/connectivity';
import { isKeyOf } from '@/core/values/read';
import type { RouteHref } from '@/domain/shell/routeHref';

import { AUTH_ROUTES } from './routing/sessionRoutes';

export type ProfileRepairFailure = 'timeout' | 'network' | 'permission' | 'conflict' | 'failed';
export type ProfileRepairPhase = 'auto-retrying' | 'retrying' | ProfileRepairFailure;

const TEXT_BY_PHASE = {
  permission: 'auth.profileRepairPermissionFailed',
  network: 'auth.profileRepairNetworkFailed',
  conflict: 'auth.profileRepairConflictFailed',
  timeout: 'auth.profileRepairTimeoutFailed',
} as const;

export function isAccountRecoveryRoute(route: RouteHref | null): boolean {
  return route === AUTH_ROUTES.recovery || route === AUTH_ROUTES.profileRepair;
}

export function classifyProfileRepairFailure(code: string | undefined, message = ''): ProfileRepairFailure {
  if (code === 'timeout') return 'timeout';
  if (/permission|row-level security/i.test(message)) return 'permission';
  if (/duplicate key|conflict/i.test(message)) return 'conflict';
  return code === 'profile_unavailable' || isAuthNetworkError(message) ? 'network' : 'failed';
}

export function resolveProfileRepairErrorCopy(
  failure: ProfileRepairFailure,
  mode: 'unavailable' | undefined,
  translate: Translate,
): string {
  if (mode === 'unavailable') return translate('auth.temporaryServiceFailureGeneric');
  return translate(
    isKeyOf(TEXT_BY_PHASE, failure) ? TEXT_BY_PHASE[failure] : 'auth.profileRepairRetryFailed',
  );
}
