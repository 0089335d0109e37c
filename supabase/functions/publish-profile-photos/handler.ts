import { publishApprovedPhotos } from '../_shared/publishApprovedPhotos.ts';

const PROFILE_PHOTOS = {
  bucket: 'avatars',
  listProcedure: 'list_publishable_profile_photos',
  finishProcedure: 'finish_profile_photo_publication',
};

export const handler = publishApprovedPhotos.bind(null, PROFILE_PHOTOS);
