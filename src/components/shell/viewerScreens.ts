// What plays media full screen.

export { MediaViewerModal } from '@/components/media/viewer/MediaViewerModal';
export { WorldCupHighlightsReelModal } from '@/components/pulse/reel/WorldCupHighlightsReelModal';
