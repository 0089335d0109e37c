import { lazyScreen } from '@/components/shell/lazyScreen';

export default lazyScreen((screens) => screens.PublicSceneLink);
