export { AudioRoomRoute } from '@/components/audio-rooms/AudioRoomRoute';
export { LiveViewerScreen } from '@/components/live/LiveViewerScreen';
export { MediaViewerModal } from '@/components/media/viewer/MediaViewerModal';
export { WorldCupHighlightsReelModal } from '@/components/pulse/reel/WorldCupHighlightsReelModal';
