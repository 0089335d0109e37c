import { useLocalSearchParams } from 'expo-router';

import { getRouteParamString } from '@/domain/shell/routeParams';

export function useRouteParam(name: string): string | undefined {
  return getRouteParamString(useLocalSearchParams()[name]);
}
