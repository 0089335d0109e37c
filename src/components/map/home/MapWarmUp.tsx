import { useMapWarmUp } from '@/hooks/map/useMapWarmUp';

export function MapWarmUp(home: Parameters<typeof useMapWarmUp>[0]) {
  useMapWarmUp(home);
  return null;
}
