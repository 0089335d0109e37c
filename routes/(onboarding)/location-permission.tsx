export { LocationPermissionScreen as default } from '@/components/onboarding/steps/LocationPermissionScreen';
