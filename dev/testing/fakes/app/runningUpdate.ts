import type * as Adapter from '@/platform/app/runningUpdate';

export const getRunningUpdate: typeof Adapter.getRunningUpdate = () => ({ id: null });
