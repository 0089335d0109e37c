import { lazyCuratedScreen } from '@/components/shell/lazyScreen';

export default lazyCuratedScreen((screens) => screens.CuratedDirectoryScreen);
