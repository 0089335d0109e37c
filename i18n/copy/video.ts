import english from '../locales/en/copy.json';
import { localizedCopy } from '../localizedCopy';

export const YOUTUBE_VIDEO_SIGNAL_COPY = localizedCopy(
  'copy.YOUTUBE_VIDEO_SIGNAL_COPY',
  english.YOUTUBE_VIDEO_SIGNAL_COPY,
);
export const VIDEO_MOMENT_COPY = localizedCopy('copy.VIDEO_MOMENT_COPY', english.VIDEO_MOMENT_COPY);
export const SCENE_VIDEO_COPY = localizedCopy('copy.SCENE_VIDEO_COPY', english.SCENE_VIDEO_COPY);
