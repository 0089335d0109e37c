import { afterTabChange, lazyScreen } from '@/components/shell/lazyScreen';

export default afterTabChange(lazyScreen((screens) => screens.PulseTabExperience));
