/*
 * Translates privacy settings between the nested form in a profile and the flat columns of two
 * tables, in both directions. The two column maps drive it: toPatch walks them to build what is
 * written, and fromRow walks them to pick out what was read. describePrivacy flattens a profile's
 * settings into the shape that the patch functions accept, and readPrivacy rebuilds the nested
 * form.
 */
import type { Json, Tables } from '@/core/backend/database.generated';

import type { ProfilePrivacy } from '../profile';

type ProfilesRow = { [Column in keyof Tables<'profiles'>]?: Tables<'profiles'>[Column] | null };
type FanPassportRow = Partial<Tables<'fan_passports'>>;

/**
 * The satisfies clause turns a new ProfilePrivacy setting into a compile error until it has a
 * column here or is excluded below.
 */
const PROFILES_COLUMNS = {
  profileVisibility: 'privacy_visibility',
  socialGraphAudience: 'social_graph_audience',
  directMessageAudience: 'direct_message_audience',
  isDiscoverable: 'is_discoverable',
  isContactDiscoverable: 'is_contact_discoverable',
  showCity: 'show_city',
  showLinks: 'show_links',
} as const satisfies Record<
  Exclude<keyof ProfilePrivacy, 'fanEnergy' | 'blockedUsersCount'>,
  keyof ProfilesRow
>;

const PASSPORT_COLUMNS = {
  fanEnergyEnabled: 'fan_energy_enabled',
  fanEnergyAnonymous: 'fan_energy_anonymous',
} as const satisfies Record<string, keyof FanPassportRow>;

/** All settings except whether contacts can find the member, which has its own procedure. */
type PrivacySettings = Pick<ProfilePrivacy, Exclude<keyof typeof PROFILES_COLUMNS, 'isContactDiscoverable'>> &
  Record<keyof typeof PASSPORT_COLUMNS, boolean>;
export type PrivacyInput = Partial<PrivacySettings>;

export function describePrivacy({
  fanEnergy,
  blockedUsersCount: _counted,
  isContactDiscoverable: _separate,
  ...settings
}: ProfilePrivacy): PrivacySettings {
  return {
    ...settings,
    fanEnergyEnabled: fanEnergy.enabled,
    fanEnergyAnonymous: fanEnergy.shareAnonymizedVenueEnergy,
  };
}

/** An undefined setting isn't sent, so its stored value stays. */
function toPatch(columns: Record<string, string>, input: Record<string, Json | undefined>) {
  return Object.fromEntries(Object.entries(columns).map(([setting, column]) => [column, input[setting]]));
}

export const mapPrivacyInputToProfilesPatch = (input: PrivacyInput) => toPatch(PROFILES_COLUMNS, input);
export const mapPrivacyInputToFanPassportPatch = (input: PrivacyInput) => toPatch(PASSPORT_COLUMNS, input);

function fromRow<Row extends object, Columns extends Record<string, keyof Row>>(columns: Columns, row: Row) {
  // Null columns are dropped, so that the spread in readPrivacy can't overwrite a known value with
  // them. A stored false passes: is_discoverable false gives isDiscoverable false.
  const read = Object.entries(columns).filter(([, column]) => row[column] != null);
  return Object.fromEntries(read.map(([setting, column]) => [setting, row[column]])) as {
    [Setting in keyof Columns]?: NonNullable<Row[Columns[Setting]]>;
  };
}

export function readPrivacy(row: ProfilesRow, passport: FanPassportRow, known?: ProfilePrivacy) {
  const { fanEnergyEnabled, fanEnergyAnonymous } = fromRow(PASSPORT_COLUMNS, passport);
  // Loaded columns are spread after the known settings, so they win. The blocked users count has
  // no column and comes only from known.
  return {
    ...known,
    ...fromRow(PROFILES_COLUMNS, row),
    fanEnergy: {
      enabled: fanEnergyEnabled ?? known?.fanEnergy.enabled,
      shareAnonymizedVenueEnergy: fanEnergyAnonymous ?? known?.fanEnergy.shareAnonymizedVenueEnergy,
    },
  };
}
