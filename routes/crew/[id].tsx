import { lazyMessageScreen } from '@/components/shell/lazyScreen';

export default lazyMessageScreen((screens) => screens.CrewScreen);
