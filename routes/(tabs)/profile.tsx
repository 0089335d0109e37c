export { ProfileTab as default } from '@/components/profile/tab/ProfileTab';
