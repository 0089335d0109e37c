export { CreateSuperBowlLayout as default } from '@/components/create/seasonal/CreateSuperBowlLayout';
