import { lazyViewerScreen } from '@/components/shell/lazyScreen';

export default lazyViewerScreen((screens) => screens.LiveViewerScreen);
