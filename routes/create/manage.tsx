import { lazyCreateScreen } from '@/components/shell/lazyScreen';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

const CreateManageScreen = lazyCreateScreen((screens) => screens.CreateManageScreen);

export default function CreateManageRoute() {
  return <CreateManageScreen initialTab={useRouteParam('tab') === 'lives' ? 'lives' : 'events'} />;
}
