export { MemberScenesUniversalLink as default } from '@/components/shell/links/scenesLinks';
