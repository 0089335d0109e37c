import { createEmitter } from '@/core/async/emitter';
import type { FollowIdentity } from '@/domain/social/followList';

type ProfileBlockChange = { userId: string; targetUserId: string; isBlocked: boolean };
type ProfileFollowChange = FollowIdentity & { userId: string; isFollowing: boolean };

const blockChanges = createEmitter<ProfileBlockChange>();
const muteChanges = createEmitter();
const followChanges = createEmitter<ProfileFollowChange>();

export const emitProfileBlockChanged = blockChanges.emit;
export const onProfileBlockChanged = blockChanges.subscribe;
export const emitProfileMuteChanged = muteChanges.emit;
export const onProfileMuteChanged = muteChanges.subscribe;
export const emitProfileFollowChanged = followChanges.emit;
export const onProfileFollowChanged = followChanges.subscribe;
