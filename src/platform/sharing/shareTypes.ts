export type ShareSheetAnswer = 'shared' | 'dismissed';
export type PhotoSaveOutcome = 'saved' | 'unavailable' | 'permission_denied' | 'failed';
