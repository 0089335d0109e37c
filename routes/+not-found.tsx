export { NotFoundScreen as default } from '@/components/states/NotFoundScreen';
