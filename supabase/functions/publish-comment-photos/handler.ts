import { publishApprovedPhotos } from '../_shared/publishApprovedPhotos.ts';

const COMMENT_PHOTOS = {
  bucket: 'message-media',
  listProcedure: 'list_publishable_comment_photos',
  finishProcedure: 'finish_comment_photo_publication',
};

export const handler = publishApprovedPhotos.bind(null, COMMENT_PHOTOS);
