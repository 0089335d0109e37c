import { trimToNull } from '@/core/text/trim';
import { isRecord, readOneOf } from '@/core/values/read';

/** Gives a member access to the tools for promoters and organizers. Curators don't need this. */
export const PROMOTER_ORGANIZER_BETA_FLAG = 'promoter_organizer_beta';

const PROFESSIONAL_ROLES = ['promoter', 'organizer', 'curator'] as const;
export type ProfessionalRole = (typeof PROFESSIONAL_ROLES)[number];

export type ProfessionalHome = {
  role: ProfessionalRole;
  entityId: string;
  entityType?: string;
  label: string;
};

export type ProfessionalHomeSelection = { role: 'personal' } | { role: ProfessionalRole; entityId: string };

export function isVisibleProfessionalSource(sourceName: string | null | undefined): boolean {
  return sourceName !== 'staff_qa_harness';
}

export function parseProfessionalHomeSelection(value: unknown): ProfessionalHomeSelection | null {
  if (!isRecord(value)) return null;
  if (value.role === 'personal') return { role: 'personal' };

  const role = readOneOf(value.role, PROFESSIONAL_ROLES);
  const entityId = typeof value.entityId === 'string' ? trimToNull(value.entityId) : null;
  return role && entityId ? { role, entityId } : null;
}

export function parseStoredProfessionalHome(value: unknown): ProfessionalHomeSelection | null {
  return isRecord(value) && value.version === 1 ? parseProfessionalHomeSelection(value.selection) : null;
}

export function serializeProfessionalHomeSelection(selection: ProfessionalHomeSelection): string {
  return JSON.stringify({ version: 1, selection });
}

export function professionalHomeStorageKey(ownerId: string): string {
  return `@oravine/professional-home/v1/${encodeURIComponent(ownerId)}`;
}

export function resolveAuthorizedProfessionalHome(
  selection: ProfessionalHomeSelection | null | undefined,
  homes: readonly ProfessionalHome[],
): ProfessionalHome | null {
  if (!selection || selection.role === 'personal') return null;
  return homes.find((home) => home.role === selection.role && home.entityId === selection.entityId) ?? null;
}
