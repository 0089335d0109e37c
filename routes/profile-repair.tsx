export { ProfileRepairScreen as default } from '@/components/auth/ProfileRepairScreen';
