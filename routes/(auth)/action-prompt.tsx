export { ActionPromptScreen as default } from '@/components/auth/methods/ActionPromptScreen';
