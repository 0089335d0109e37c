import {
  findPhoneCountry,
  formatPhoneNumberAsYouType,
  readNationalDigits,
  toE164PhoneNumber,
} from './phoneNumbers';

test.each([
  ['DE', '+49 1512 3456789', '+4915123456789'],
  ['DE', '01512 3456789', '+4915123456789'],
  ['US', '+1 (415) 555-2671', '+14155552671'],
  ['US', '415 555 2671', '+14155552671'],
])('in %s, the filled-in number %j leads to %s', (code, filledIn, expected) => {
  const country = findPhoneCountry(code);
  if (!country) throw new Error(`${code} is missing.`);
  const shown = formatPhoneNumberAsYouType(country.code, readNationalDigits(country, filledIn));
  expect(toE164PhoneNumber(country.code, shown)).toBe(expected);
});
