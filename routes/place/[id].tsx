import { lazyEntityScreen } from '@/components/shell/lazyScreen';

export default lazyEntityScreen((screens) => screens.PlaceDetailScreen);
