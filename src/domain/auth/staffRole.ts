import { isOneOf } from '@/core/values/read';

const STAFF_ROLES = ['founder', 'admin', 'moderator'] as const;

/** For the app's own menus and checks. The database decides what a member may really do. */
export function isStaffRole(role: string | null): boolean {
  return isOneOf(role, STAFF_ROLES);
}
