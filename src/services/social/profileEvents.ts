import { createEmitter } from '@/core/async/emitter';

export type ProfileBlockChange = { userId: string; targetUserId: string; isBlocked: boolean };

const blockChanges = createEmitter<ProfileBlockChange>();

export const emitProfileBlockChanged = blockChanges.emit;
export const onProfileBlockChanged = blockChanges.subscribe;
