import { lazyProfessionalScreen } from '@/components/shell/lazyScreen';

export default lazyProfessionalScreen((screens) => screens.CreateVenuePromoAccessScreen);
