export { RedirectToLiveCameraComposer as default } from '@/components/create/live/RedirectToLiveCameraComposer';
