import { isOneOf } from '@/core/values/read';

const STAFF_ROLES = ['founder', 'admin', 'moderator'] as const;

/** Only decides which options to show. The database checks what a member may really do. */
export function isStaffRole(role: string | null): boolean {
  return isOneOf(role, STAFF_ROLES);
}
