import { WorkspaceTab } from '@/components/professional/workspace/WorkspaceTab';
import { lazyScreen } from '@/components/shell/lazyScreen';

const ProfileTab = lazyScreen((screens) => screens.ProfileTab);

export default function ProfileRoute() {
  return (
    <WorkspaceTab view="profile">
      <ProfileTab />
    </WorkspaceTab>
  );
}
