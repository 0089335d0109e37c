import { lazyWorldCupScreen } from '@/components/shell/lazyScreen';

export default lazyWorldCupScreen((screens) => screens.WorldCupCountryHubsScreen);
