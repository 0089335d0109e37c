export { DevLiveActivityScreen as default } from '@/components/live/DevLiveActivityScreen';
