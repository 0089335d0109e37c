export { TravelModeLink as default } from '@/components/shell/links/settingsLinks';
