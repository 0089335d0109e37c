export { HomeScreen as default } from '@/components/home/frame/HomeScreen';
