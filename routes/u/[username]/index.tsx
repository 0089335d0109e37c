export { PublicProfileUsernameUniversalLink as default } from '@/components/shell/links/profileLinks';
