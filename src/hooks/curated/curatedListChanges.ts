import { createEmitter } from '@/core/async/emitter';

const changes = createEmitter();

export const announceCuratedListChange = changes.emit;

export const CURATED_LIST_CHANGES = [changes.subscribe];
