import { lazyMessageScreen } from '@/components/shell/lazyScreen';

export { MessageThreadErrorBoundary as ErrorBoundary } from '@/components/messages/thread/MessageThreadErrorBoundary';

export default lazyMessageScreen((screens) => screens.MessageThreadScreen);
