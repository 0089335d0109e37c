export { GuidedTourLaunchScreen as default } from '@/components/shell/tour/GuidedTourLaunchScreen';
