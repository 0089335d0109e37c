export { EventDetailScreen as default } from '@/components/event-detail/EventDetailScreen';
