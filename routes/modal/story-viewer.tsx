import { lazyScreen } from '@/components/shell/lazyScreen';

export default lazyScreen(
  async () => (await import('@/components/stories/viewer/StoryViewerModal')).StoryViewerModal,
);
