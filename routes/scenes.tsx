export { ScenesCollectionUniversalLink as default } from '@/components/shell/links/scenesLinks';
