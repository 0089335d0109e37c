import { lazySportsScreen } from '@/components/shell/lazyScreen';

export default lazySportsScreen((screens) => screens.TeamSceneScreen);
