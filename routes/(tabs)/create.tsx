import { WorkspaceTab } from '@/components/professional/workspace/WorkspaceTab';
import { lazyCreateScreen } from '@/components/shell/lazyScreen';

const CreateTabExperience = lazyCreateScreen((screens) => screens.CreateTabExperience);

export default function CreateTab() {
  return (
    <WorkspaceTab view="events">
      <CreateTabExperience />
    </WorkspaceTab>
  );
}
