import { lazyScreen } from '@/components/shell/lazyScreen';

export default lazyScreen(
  async () => (await import('@/components/pulse/posts/PulsePostDetailScreen')).PulsePostDetailScreen,
);
