import type { MaybeText } from '@/core/text/maybeText';
import { isUuid } from '@/core/text/uuid';
import { compactRouteParams } from '@/domain/shell/routeParams';
import { isTeamPageCode } from '@/domain/sports/teamPages';

import { openTab, type TabRouter } from './leaveScreen';
import type { PushRouter } from './pushOnce';

export type UserProfileTarget = {
  userId: string;
  currentUserId?: MaybeText;
  displayName?: MaybeText;
  username?: MaybeText;
  avatarUrl?: MaybeText;
  eventId?: MaybeText;
  eventTitle?: MaybeText;
};

export function openPublicUserProfile(router: PushRouter & TabRouter, target: UserProfileTarget): void {
  // Some callers pass whole rows. Only these fields belong in the route's parameters.
  const { userId, currentUserId, displayName, username, avatarUrl, eventId, eventTitle } = target;
  const preview = { displayName, username, avatarUrl, eventId, eventTitle };
  const id = userId.trim();
  if (!id) return;

  if (id === currentUserId?.trim()) openTab(router, '/(tabs)/profile');
  else router.push({ pathname: '/user/[id]', params: { id, ...compactRouteParams(preview) } });
}

type EntityProfileTarget = {
  entityType: string;
  key: string;
  name: string;
  cityKey?: MaybeText;
  presentation?: MaybeText;
};

export function openEntityProfile(router: PushRouter, target: EntityProfileTarget): void {
  const { entityType, key, name, cityKey, presentation } = target;
  router.push({
    pathname: '/entity/[type]/[key]',
    params: { type: entityType, key, name, ...compactRouteParams({ cityKey, presentation }) },
  });
}

export function openerOfSubject(
  router: PushRouter & TabRouter,
  subject: { subjectType: string; subjectKey: string; displayName: string; cityKey?: MaybeText },
): () => void {
  const { subjectType, subjectKey, displayName: name, cityKey } = subject;
  if (subjectType === 'user')
    return () => openPublicUserProfile(router, { userId: subjectKey, displayName: name });
  if (subjectType === 'venue' && isUuid(subjectKey))
    return () => router.push({ pathname: '/place/[id]', params: { id: subjectKey } });
  if (subjectType === 'team' && isTeamPageCode(subjectKey)) {
    const params = { code: subjectKey, ...compactRouteParams({ cityKey }) };
    return () => router.push({ pathname: '/team/[code]', params });
  }
  return () => openEntityProfile(router, { entityType: subjectType, key: subjectKey, name, cityKey });
}
