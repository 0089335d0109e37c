export { HospitalityEventDetailScreen as default } from '@/components/hospitality/HospitalityEventDetailScreen';
