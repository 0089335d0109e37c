import { Redirect } from 'expo-router';
import type { ReactNode } from 'react';

import { isUuid } from '@/core/text/uuid';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

/** For a page about one of the member's profiles. A link without a profile's id opens the list of their profiles. */
export function OwnProfileRoute({ children }: { children: (entityId: string) => ReactNode }) {
  const entityId = useRouteParam('entityId');
  return isUuid(entityId) ? children(entityId) : <Redirect href={PROFILE_ROUTES.professionalProfiles} />;
}
