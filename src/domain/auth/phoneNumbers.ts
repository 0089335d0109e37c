import {
  AsYouType,
  type CountryCode,
  getCountryCallingCode,
  parsePhoneNumberFromString,
} from 'libphonenumber-js';

export type PhoneCountry = { code: CountryCode; name: string; callingCode: string };

function country(code: CountryCode, name: string): PhoneCountry {
  return { code, name, callingCode: `+${getCountryCallingCode(code)}` };
}

const UNITED_STATES = country('US', 'United States');

const PHONE_COUNTRIES = [
  country('AR', 'Argentina'),
  country('AU', 'Australia'),
  country('BR', 'Brazil'),
  country('CA', 'Canada'),
  country('CL', 'Chile'),
  country('CO', 'Colombia'),
  country('FR', 'France'),
  country('DE', 'Germany'),
  country('IN', 'India'),
  country('IE', 'Ireland'),
  country('IT', 'Italy'),
  country('JP', 'Japan'),
  country('MX', 'Mexico'),
  country('NZ', 'New Zealand'),
  country('NG', 'Nigeria'),
  country('PH', 'Philippines'),
  country('PT', 'Portugal'),
  country('ZA', 'South Africa'),
  country('KR', 'South Korea'),
  country('ES', 'Spain'),
  country('GB', 'United Kingdom'),
  UNITED_STATES,
];

export const getPhoneCountries = (): readonly PhoneCountry[] => PHONE_COUNTRIES;
export const getDefaultPhoneCountry = () => UNITED_STATES;

export function findPhoneCountry(code: string | undefined): PhoneCountry | undefined {
  return PHONE_COUNTRIES.find((candidate) => candidate.code === code);
}

/** Phones and pasted texts may put the country code before the number. In Germany, a number can also start with 49. */
export function readNationalDigits({ callingCode }: PhoneCountry, text: string): string {
  const national = text.trim().startsWith(callingCode) ? text.trim().slice(callingCode.length) : text;
  return national.replace(/\D/g, '');
}

export function formatPhoneNumberAsYouType(code: CountryCode, digits: string): string {
  return new AsYouType(code).input(digits);
}

export function toE164PhoneNumber(code: CountryCode, text: string): string | null {
  const phone = parsePhoneNumberFromString(text, code);
  return phone?.isValid() ? phone.number : null;
}
