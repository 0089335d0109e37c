import { lazyCreateScreen } from '@/components/shell/lazyScreen';

export { CreateCameraComposerErrorBoundary as ErrorBoundary } from '@/components/create/composer/CreateCameraComposerErrorBoundary';

export default lazyCreateScreen((screens) => screens.CreateCameraComposerScreen);
