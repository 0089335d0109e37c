import { isKeyOf } from '@/core/values/read';

/** The text for each reason for which the backend refuses a name of a member, crew, series or organization. */
export const NAME_REFUSALS = {
  blocked_by_policy: 'outcomes.wordsRefused',
  name_looks_official: 'outcomes.nameLooksOfficial',
  name_has_address: 'outcomes.nameHasAddress',
} as const;

/** Whether a profile wasn't saved because the member must choose another name or username. Trying again can't help. */
export function needsOtherName(reason: string): boolean {
  return reason === 'username_taken' || isKeyOf(NAME_REFUSALS, reason);
}
