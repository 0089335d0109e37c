/*
 * Looks up a fixed home city for a QA account by its email address, and gives null for other
 * addresses.
 */
import { QA_TEST_ACCOUNT_EMAILS } from '@config/testAccounts';

import { trimToLowerCase } from '@/core/text/trim';

const QA_GUEST_HOME_CITIES = [
  {
    email: QA_TEST_ACCOUNT_EMAILS.prodQa,
    homeCity: 'Miami',
    homeCityName: 'Brickell, Miami, FL',
    homeCityKey: 'miami',
    onboardingCityKey: 'miami-fl-us',
    neighborhood: 'Brickell',
    countryCode: 'US',
  },
  {
    email: QA_TEST_ACCOUNT_EMAILS.devDemo,
    homeCity: 'San Diego',
    homeCityName: 'La Jolla, San Diego, CA',
    homeCityKey: 'san-diego',
    onboardingCityKey: 'san-diego-ca-us',
    neighborhood: 'La Jolla',
    countryCode: 'US',
  },
];

export function getQaGuestHomeCity(email: string | null | undefined) {
  const address = trimToLowerCase(email);
  // The given address is lowercased but the configured ones aren't, so they must be stored in
  // lower case. The empty check keeps a missing email from matching a blank entry.
  return QA_GUEST_HOME_CITIES.find((entry) => address !== '' && entry.email === address) ?? null;
}
