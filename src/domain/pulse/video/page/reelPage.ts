/*
 * Builds the complete HTML page in which a YouTube player shows one reel video. The options get
 * their defaults and become one settings object, which the page's first inline script stores as
 * `PAGE_SETTINGS`. The prebuilt page code follows in a second script, so the constant exists
 * before that code runs.
 */
import { linkSettings } from '@config/links';
import { videoSettings } from '@config/video';

import { serializeJsonForInlineScript } from '@/domain/map/page/pageHtml';

import { REEL_PAGE_SOURCE } from './reelPage.generated';
import type { ReelPageSettings } from './reelPageProtocol';

export const ORAVINE_YOUTUBE_EMBED_ORIGIN = linkSettings.webOrigin;
/** The page's address in a phone's web view. YouTube plays no videos in a page without an address. */
export const ORAVINE_YOUTUBE_WEBVIEW_BASE_URL = `${ORAVINE_YOUTUBE_EMBED_ORIGIN}/youtube-reel.html`;

type ReelPageOptions = Pick<ReelPageSettings, 'videoId'> & Partial<Omit<ReelPageSettings, 'apiUrl'>>;

export function buildYouTubeReelHtml({
  videoId,
  autoplay = true,
  muted = true,
  startSeconds = 0,
  origin = ORAVINE_YOUTUBE_EMBED_ORIGIN,
}: ReelPageOptions): string {
  const apiUrl = `${videoSettings.youtubeUrl}/iframe_api`;
  // `ReelPageOptions` leaves out `apiUrl`, so a caller can't choose which player script the page
  // is told to load.
  const settings: ReelPageSettings = { videoId, autoplay, muted, startSeconds, origin, apiUrl };
  // Plain JSON isn't enough for the settings: a string that contains `</script>` would end the
  // script element early.
  return `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<meta name="referrer" content="strict-origin-when-cross-origin">
<style>${REEL_PAGE_SOURCE.css}</style>
</head>
<body>
<div id="player"></div>
<script>const PAGE_SETTINGS = ${serializeJsonForInlineScript(settings)};</script>
<script>${REEL_PAGE_SOURCE.script}</script>
</body>
</html>`;
}
