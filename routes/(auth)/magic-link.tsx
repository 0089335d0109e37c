export { MagicLinkScreen as default } from '@/components/auth/email/MagicLinkScreen';
