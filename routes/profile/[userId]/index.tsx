export { PublicProfileUserIdUniversalLink as default } from '@/components/shell/links/profileLinks';
