export { MyPlansScreen as default } from '@/components/event-detail/plans/MyPlansScreen';
