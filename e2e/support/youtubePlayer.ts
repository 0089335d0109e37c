import type { Page } from '@playwright/test';

import { overrideSettings } from './journey';

const SITE = 'http://127.0.0.1:8999';
const PICTURE =
  '<svg xmlns="http://www.w3.org/2000/svg" width="320" height="180"><rect width="320" height="180" fill="#186"/></svg>';

/** This function runs in the reel's page. The simulated player shows its state on its own screen. */
function installStandIn() {
  type Events = Record<'onReady' | 'onStateChange' | 'onError', (event?: { data: number }) => void>;

  class Player {
    state = -1;
    isMuted = false;
    screen: HTMLElement;
    events: Events;

    constructor(id: string, { videoId, events }: { videoId: string; events: Events }) {
      this.events = events;
      this.screen = document.getElementById(id) ?? document.body;
      this.screen.style.color = 'white';
      setTimeout(() => (videoId.startsWith('blocked') ? events.onError({ data: 150 }) : events.onReady()));
    }

    enter(state: number) {
      this.state = state;
      this.write();
      this.events.onStateChange({ data: state });
    }

    write() {
      this.screen.textContent = `${this.state === 1 ? 'playing' : 'paused'}${this.isMuted ? ' silently' : ''}`;
    }

    playVideo = () => this.enter(1);
    pauseVideo = () => this.enter(2);
    getPlayerState = () => this.state;
    getCurrentTime = () => 30;
    getDuration = () => 60;
    mute = () => this.setMuted(true);
    unMute = () => this.setMuted(false);

    setMuted(isMuted: boolean) {
      this.isMuted = isMuted;
      this.write();
    }
  }

  Object.assign(window, { YT: { Player } });
  window.onYouTubeIframeAPIReady?.();
}

/** The simulated player refuses videos whose id starts with "blocked". */
export async function standInForYoutube(page: Page) {
  await overrideSettings(page, { EXPO_PUBLIC_YOUTUBE_BASE_URL: SITE });
  await page
    .context()
    .route(`${SITE}/**`, (route) =>
      route.request().url().endsWith('/iframe_api')
        ? route.fulfill({ contentType: 'text/javascript', body: `(${String(installStandIn)})()` })
        : route.fulfill({ contentType: 'image/svg+xml', body: PICTURE }),
    );
  return {
    thumbnailOf: (videoId: string) => `${SITE}/vi/${videoId}/hqdefault.jpg`,
    watchUrlOf: (videoId: string) => `${SITE}/watch?v=${videoId}`,
  };
}
