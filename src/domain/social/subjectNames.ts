/*
 * Localizes a subject's name: teams use the team names, and every other subject type uses the
 * member names.
 */
import type { Translate } from '@i18n/translationKey';

import { localizeMemberName } from '@/domain/profile/displayNames';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

export function localizeSubjectName(subjectType: string, name: string, t: Translate): string {
  return (subjectType === 'team' ? localizeTeamName : localizeMemberName)(name, t);
}
