import { createEmitter } from '@/core/async/emitter';

const changes = createEmitter();

/** After a curator changed a list. */
export const announceCuratedListChange = changes.emit;

/** Lets a read of lists follow what their curator changes on this device. */
export const CURATED_LIST_CHANGES = [changes.subscribe];
