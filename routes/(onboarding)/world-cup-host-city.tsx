export { WorldCupHostCityScreen as default } from '@/components/onboarding/world-cup/WorldCupHostCityScreen';
