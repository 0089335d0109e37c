import { lazySettingsScreen } from '@/components/shell/lazyScreen';

export default lazySettingsScreen((screens) => screens.DeleteAccountScreen);
