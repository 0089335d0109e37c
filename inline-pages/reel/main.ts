import {
  PLAYER_STATE,
  type ReelPageMessage,
  type ReelPageSettings,
} from '@/domain/pulse/video/page/reelPageProtocol';

import { exposeToApp, postToApp } from '../common/bridge';
import type { YoutubePlayer } from './youtubePlayer';
import './reel.css';

declare const PAGE_SETTINGS: ReelPageSettings;

const TIME_UPDATE_MS = 250;
const STOPPED_STATES: number[] = [PLAYER_STATE.ended, PLAYER_STATE.paused, PLAYER_STATE.cued];

const { videoId, autoplay, muted, startSeconds, origin, apiUrl } = PAGE_SETTINGS;
const post = postToApp<ReelPageMessage>;

/** Undefined until the player accepts commands. */
let player: YoutubePlayer | undefined;
let timer: ReturnType<typeof setInterval> | undefined;

function postTime() {
  if (player)
    post({
      type: 'TIME_UPDATE',
      payload: { currentTime: player.getCurrentTime(), duration: player.getDuration() },
    });
}

function startTimeUpdates() {
  timer ??= setInterval(postTime, TIME_UPDATE_MS);
}

function stopTimeUpdates() {
  clearInterval(timer);
  timer = undefined;
}

function createPlayer() {
  if (!window.YT) return;
  // The player sends its messages only to the origin that it is given. So give it the page's real origin. In a browser,
  // that is the app's origin and not the one in the settings.
  const pageOrigin = self.origin.startsWith('http') ? self.origin : origin;
  const created = new window.YT.Player('player', {
    videoId,
    width: '100%',
    height: '100%',
    playerVars: {
      autoplay: Number(autoplay),
      mute: Number(muted),
      enablejsapi: 1,
      controls: 0,
      disablekb: 1,
      fs: 0,
      rel: 0,
      modestbranding: 1,
      playsinline: 1,
      start: startSeconds,
      iv_load_policy: 3,
      showinfo: 0,
      origin: pageOrigin,
      widget_referrer: pageOrigin,
    },
    events: {
      onReady() {
        player = created;
        post({ type: 'READY', payload: {} });
        if (muted) player.mute();
        if (autoplay) player.playVideo();
        startTimeUpdates();
      },
      onStateChange({ data: state }) {
        post({ type: 'STATE_CHANGE', payload: { state } });
        if (state === PLAYER_STATE.playing) startTimeUpdates();
        else if (STOPPED_STATES.includes(state)) stopTimeUpdates();
      },
      onError: ({ data: code }) => post({ type: 'ERROR', payload: { code } }),
    },
  });
}

exposeToApp('__reelPlay', () => player?.playVideo());
exposeToApp('__reelPause', () => player?.pauseVideo());
exposeToApp('__reelToggle', () => {
  if (!player) return 'unavailable';
  const isPlaying = player.getPlayerState() === PLAYER_STATE.playing;
  if (isPlaying) player.pauseVideo();
  else player.playVideo();
  return isPlaying ? 'paused' : 'playing';
});
exposeToApp('__reelMute', (isMuted: boolean) => (isMuted ? player?.mute() : player?.unMute()));
exposeToApp('__reelSeek', (seconds: number) => player?.seekTo(seconds, true));

window.onYouTubeIframeAPIReady = createPlayer;
const api = document.createElement('script');
api.src = apiUrl;
api.addEventListener('error', () => post({ type: 'ERROR', payload: { code: null } }));
document.head.prepend(api);
