/** The parts of YouTube's IFrame Player API that the page uses. */

export type YoutubePlayer = {
  playVideo: () => void;
  pauseVideo: () => void;
  mute: () => void;
  unMute: () => void;
  seekTo: (seconds: number, allowSeekAhead: boolean) => void;
  getPlayerState: () => number;
  getCurrentTime: () => number;
  getDuration: () => number;
};

type PlayerOptions = {
  videoId: string;
  width: string;
  height: string;
  playerVars: Record<string, string | number>;
  events: {
    onReady: () => void;
    onStateChange: (event: { data: number }) => void;
    onError: (event: { data: number }) => void;
  };
};

declare global {
  interface Window {
    YT?: { Player: new (elementId: string, options: PlayerOptions) => YoutubePlayer };
    onYouTubeIframeAPIReady?: () => void;
  }
}
