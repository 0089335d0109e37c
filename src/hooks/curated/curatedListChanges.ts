import { createEmitter } from '@/core/async/emitter';

const changes = createEmitter();

/** Call this after a curator has changed a list. */
export const announceCuratedListChange = changes.emit;

/** Pass this to a read of curated lists, so that it reloads when a curator changes a list on this device. */
export const CURATED_LIST_CHANGES = [changes.subscribe];
