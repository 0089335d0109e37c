import { lazyProfileScreen } from '@/components/shell/lazyScreen';

export default lazyProfileScreen((screens) => screens.MyEventsMediaScreen);
