import { lazyCreateScreen } from '@/components/shell/lazyScreen';

export default lazyCreateScreen((screens) => screens.NewEventRedirect);
