export { ModalScreen as default } from '@/components/shell/links/ModalScreen';
