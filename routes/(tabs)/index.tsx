export { HomeTab as default } from '@/components/home/frame/HomeTab';
