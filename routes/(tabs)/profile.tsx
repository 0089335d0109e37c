import { WorkspaceTab } from '@/components/professional/workspace/WorkspaceTab';
import { afterTabChange, lazyScreen } from '@/components/shell/lazyScreen';

const ProfileTab = afterTabChange(lazyScreen((screens) => screens.ProfileTab));

export default function ProfileRoute() {
  return (
    <WorkspaceTab view="profile">
      <ProfileTab />
    </WorkspaceTab>
  );
}
