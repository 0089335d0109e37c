export { SportsMatchdayLink as default } from '@/components/shell/links/settingsLinks';
