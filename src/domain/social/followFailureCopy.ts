import { t } from '@i18n/i18n';

import type { FollowSubjectType } from './followItem';

const copyGroup = (type: FollowSubjectType) =>
  type === 'organization' || type === 'person' ? 'profile' : type;

export function getFollowFailureMessage(type: FollowSubjectType): string {
  return t(`follow.failure.${copyGroup(type)}.message`);
}
