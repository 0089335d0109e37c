import { Refusal } from '../gateway/refusal';
import type { Sql } from '../postgres/connections';
import { checkPasswordStrength, type Contact } from './credentials';

type Metadata = Record<string, unknown>;

/** The fields that the backend itself reads. The client receives every column of `USER_QUERY`. */
export type User = {
  id: string;
  email: string;
  phone: string;
  email_confirmed_at: Date | null;
  phone_confirmed_at: Date | null;
  banned_until: Date | null;
  app_metadata: Metadata;
  user_metadata: Metadata;
};

export type Identity = { provider: string; subject: string; data: Metadata };

export type NewUser = {
  id?: string;
  email?: string;
  phone?: string;
  /** Undefined for an account that signs in with its email address or phone number. */
  identity?: Identity;
  emailConfirmed?: boolean;
  phoneConfirmed?: boolean;
  userMetadata?: Metadata;
  appMetadata?: Metadata;
};

const USER_QUERY = `
  select id, aud, role, coalesce(email, '') as email, coalesce(phone, '') as phone,
    email_change as new_email, email_confirmed_at, phone_confirmed_at, confirmed_at, last_sign_in_at,
    raw_app_meta_data as app_metadata, raw_user_meta_data as user_metadata, is_anonymous,
    banned_until, created_at, updated_at,
    (select coalesce(jsonb_agg(to_jsonb(i) || jsonb_build_object('identity_id', i.id, 'id', i.provider_id)), '[]')
     from auth.identities i where i.user_id = users.id) as identities
  from auth.users`;

/**
 * Adds columns that are newer than the first version of the table. They aren't in `platform/`, because after a change
 * there, the local backend starts a new database without the old data.
 */
export async function updateUserTable(sql: Sql): Promise<void> {
  await sql(
    `alter table auth.users
       add column if not exists confirmation_sent_at timestamptz,
       add column if not exists phone_change text`,
  );
}

export async function findUser(sql: Sql, { channel, address }: Contact): Promise<User | undefined> {
  const [user] = await sql<User>(`${USER_QUERY} where ${channel} = $1`, [address]);
  return user;
}

export async function getUser(sql: Sql, id: string): Promise<User> {
  const [user] = await sql<User>(`${USER_QUERY} where id = $1`, [id]);
  if (!user) throw new Refusal(404, 'user_not_found', 'User not found');
  return user;
}

export function alreadyRegistered(): Refusal {
  return new Refusal(422, 'email_exists', 'A user with this email address has already been registered');
}

export async function addIdentity(sql: Sql, userId: string, { provider, subject, data }: Identity) {
  await sql(
    'insert into auth.identities (user_id, provider, provider_id, identity_data) values ($1, $2, $3, $4)',
    [userId, provider, subject, data],
  );
  await sql(
    `update auth.users
     set raw_app_meta_data = jsonb_set(raw_app_meta_data, '{providers}', raw_app_meta_data -> 'providers' || to_jsonb($2::text))
     where id = $1 and not raw_app_meta_data -> 'providers' ? $2`,
    [userId, provider],
  );
}

/** Runs several statements, so call this inside a transaction. */
export async function createUser(sql: Sql, user: NewUser): Promise<User> {
  const { email, phone } = user;
  const provider = user.identity?.provider ?? (email ? 'email' : 'phone');
  const [created] = await sql<{ id: string }>(
    `insert into auth.users
       (id, email, phone, email_confirmed_at, phone_confirmed_at, raw_user_meta_data, raw_app_meta_data)
     values (coalesce($1, gen_random_uuid()), $2, $3, case when $4 then now() end, case when $5 then now() end, $6, $7)
     on conflict do nothing returning id`,
    [
      user.id,
      email,
      phone,
      user.emailConfirmed,
      user.phoneConfirmed,
      user.userMetadata ?? {},
      { ...user.appMetadata, provider, providers: [provider] },
    ],
  );
  if (!created) throw alreadyRegistered();

  const { id } = created;
  await addIdentity(sql, id, user.identity ?? { provider, subject: id, data: { sub: id, email, phone } });
  return getUser(sql, id);
}

export async function confirmContact(
  sql: Sql,
  userId: string,
  channel: Contact['channel'],
  newMetadata?: Metadata,
): Promise<void> {
  const before = await getUser(sql, userId);
  const confirmed = await sql(
    `update auth.users set ${channel}_confirmed_at = now()
     where id = $1 and ${channel}_confirmed_at is null returning id`,
    [userId],
  );
  if (confirmed.length === 0 || channel === 'phone') return;
  // As on a hosted project, this undoes what a trigger has just changed in the data.
  await sql('update auth.users set raw_user_meta_data = $2 where id = $1', [
    userId,
    { ...(newMetadata ?? before.user_metadata), email_verified: true },
  ]);
}

/** Changes the email address if both addresses have confirmed the change. */
export async function confirmEmailChange(sql: Sql, userId: string): Promise<boolean> {
  const unconfirmed = await sql(
    `select from auth.one_time_codes where user_id = $1 and purpose = 'email_change'`,
    [userId],
  );
  if (unconfirmed.length > 0) return false;

  const changed = await sql(
    `update auth.users changing
     set email = email_change, email_change = null, email_confirmed_at = now(), updated_at = now()
     where id = $1 and not exists (select from auth.users taken where taken.email = changing.email_change)
     returning id`,
    [userId],
  );
  if (changed.length === 0) throw alreadyRegistered();
  // Codes that were sent to the old address are no longer valid.
  await sql('delete from auth.one_time_codes where user_id = $1', [userId]);
  return true;
}

export async function mergeMetadata(sql: Sql, userId: string, user: Metadata = {}, app: Metadata = {}) {
  await sql(
    `update auth.users
     set raw_user_meta_data = raw_user_meta_data || $2, raw_app_meta_data = raw_app_meta_data || $3, updated_at = now()
     where id = $1`,
    [userId, user, app],
  );
}

/** The lowest cost, because a local backend needs no protection and tests create thousands of members. */
const HASH_ROUNDS = 4;

export async function setPassword(sql: Sql, userId: string, password: string): Promise<void> {
  checkPasswordStrength(password);
  await sql(
    `update auth.users set encrypted_password = crypt($2, gen_salt('bf', $3)), updated_at = now() where id = $1`,
    [userId, password, HASH_ROUNDS],
  );
}

export async function hasPassword(sql: Sql, userId: string, password: string): Promise<boolean> {
  const matches = await sql(
    'select from auth.users where id = $1 and encrypted_password = crypt($2, encrypted_password)',
    [userId, password],
  );
  return matches.length > 0;
}
