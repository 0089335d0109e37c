import type * as Adapter from '@/platform/runningUpdate';

export const getRunningUpdate: typeof Adapter.getRunningUpdate = () => ({ id: null });
