/** The parts of YouTube's player that the reel's page uses, built on a plain video element. */
export const PLAYER_SCRIPT = `
(() => {
  const site = new URL('.', document.currentScript.src);
  class Player {
    constructor(id, { videoId, events }) {
      const video = document.createElement('video');
      this.video = video;
      this.state = -1;
      const enter = (state) => {
        this.state = state;
        events.onStateChange({ data: state });
      };
      video.playsInline = true;
      video.style.cssText = 'width: 100%; height: 100%; object-fit: contain';
      video.addEventListener('loadeddata', () => events.onReady(), { once: true });
      video.addEventListener('playing', () => enter(1));
      video.addEventListener('pause', () => enter(video.ended ? 0 : 2));
      video.addEventListener('error', () => events.onError({ data: 100 }));
      video.src = new URL('films/' + videoId, site).href;
      document.getElementById(id).replaceChildren(video);
    }
    playVideo() { this.video.play().catch(() => undefined); }
    pauseVideo() { this.video.pause(); }
    mute() { this.video.muted = true; }
    unMute() { this.video.muted = false; }
    seekTo(seconds) { this.video.currentTime = seconds; }
    getPlayerState() { return this.state; }
    getCurrentTime() { return this.video.currentTime; }
    getDuration() { return this.video.duration || 0; }
  }
  window.YT = { Player };
  window.onYouTubeIframeAPIReady?.();
})();`;
