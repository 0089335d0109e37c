import { urlSetting } from './settings';

export const videoSettings = {
  youtubeUrl: urlSetting(
    'YOUTUBE_BASE_URL',
    process.env.EXPO_PUBLIC_YOUTUBE_BASE_URL,
    'https://www.youtube.com',
  ),
  youtubeThumbnailUrl: urlSetting(
    'YOUTUBE_THUMBNAIL_BASE_URL',
    process.env.EXPO_PUBLIC_YOUTUBE_THUMBNAIL_BASE_URL,
    'https://i.ytimg.com',
  ),
  /** Shown for a video without a picture. */
  fallbackImageUrl: urlSetting('VIDEO_FALLBACK_IMAGE_URL', process.env.EXPO_PUBLIC_VIDEO_FALLBACK_IMAGE_URL),
};
