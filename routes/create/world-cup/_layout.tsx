export { CreateWorldCupLayout as default } from '@/components/create/worldCup/CreateWorldCupLayout';
