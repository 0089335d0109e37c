import { ProfileRepairScreen } from '@/components/auth/ProfileRepairScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export default function AuthRecoveryRoute() {
  const reason = useRouteParam('reason');
  return (
    <ProfileRepairScreen mode="unavailable" variant={reason === 'finishing_profile' ? reason : undefined} />
  );
}
