/*
 * Passes the route's entityId to children only if it is a valid UUID, and otherwise redirects to
 * the professional profiles route.
 */
import { Redirect } from 'expo-router';
import type { ReactNode } from 'react';

import { isUuid } from '@/core/text/uuid';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export function OwnProfileRoute({ children }: { children: (entityId: string) => ReactNode }) {
  const entityId = useRouteParam('entityId');
  return isUuid(entityId) ? children(entityId) : <Redirect href={PROFILE_ROUTES.professionalProfiles} />;
}
