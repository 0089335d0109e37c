import { textSetting } from './settings';

/** The domains of image services that can resize a picture through its URL. */
export const imageSettings = {
  cloudinaryDomain: textSetting(
    'CLOUDINARY_DOMAIN',
    process.env.EXPO_PUBLIC_CLOUDINARY_DOMAIN,
    'cloudinary.com',
  ),
  imgixDomain: textSetting('IMGIX_DOMAIN', process.env.EXPO_PUBLIC_IMGIX_DOMAIN, 'imgix.net'),
  mapboxDomain: textSetting('MAPBOX_DOMAIN', process.env.EXPO_PUBLIC_MAPBOX_DOMAIN, 'mapbox.com'),
};
