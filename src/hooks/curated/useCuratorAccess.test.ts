import { renderHook } from '@testing-library/react-native';

import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { getAuthSession, setAuthSession } from '@/core/session/sessionStore';

import { useCuratorAccess } from './useCuratorAccess';

it('a member whose session is still being restored is not refused', () => {
  setSignedInUser(ANA_ID);
  setAuthSession({ ...getAuthSession(), resolution: 'recovering' });
  const { result } = renderHook(() => useCuratorAccess({ entityId: 'guide' }));
  expect(result.current.status).toBe('loading');
});
