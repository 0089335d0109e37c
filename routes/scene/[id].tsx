export { PublicSceneLink as default } from '@/components/stories/PublicSceneLink';
