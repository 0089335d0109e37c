export { PhoneSignInScreen as default } from '@/components/auth/phone/PhoneSignInScreen';
