export { GuidedTourLaunchScreen as default } from '@/components/tour/GuidedTourLaunchScreen';
