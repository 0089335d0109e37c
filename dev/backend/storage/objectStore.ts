import { createHash, randomUUID } from 'node:crypto';
import fs from 'node:fs/promises';
import path from 'node:path';

import { DatabaseError } from 'pg';
import { z } from 'zod';

import type { Claims } from '../gateway/callers';
import { Refusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';
import { assumeIdentity, inTransaction, type Sql } from '../postgres/connections';

const REPLACE = `on conflict (bucket_id, name) do update
  set version = excluded.version, metadata = excluded.metadata, updated_at = now()`;

const NAME_CHARACTERS = /^[\w/!.*'() &$@=;:+,?-]{1,1024}$/;

/** The policies can read the operation, such as "object.upload". */
export type Caller = { claims: Claims; operation: string };
export type ObjectKey = { bucket: string; name: string };
export type ObjectContent = { bytes: Uint8Array; type: string; cacheControl: string };

export type StoredObject = {
  id: string;
  bucket_id: string;
  name: string;
  version: string;
  metadata: { size: number; mimetype: string; eTag: string; cacheControl: string };
};

/** Its values go into the SQL text, so check them first. */
type SortOrder = { column: string; order: string };
type Bucket = { public: boolean; file_size_limit: string | null; allowed_mime_types: string[] | null };

export const objectNotFound = () => new Refusal(404, 'NoSuchKey', 'Object not found');

function checkName(name: string): void {
  const isPlain = name.split('/').every((segment) => !['', '.', '..'].includes(segment));
  if (!isPlain || !NAME_CHARACTERS.test(name)) throw new Refusal(400, 'InvalidKey', `Invalid key: ${name}`);
}

function checkLimits(bucket: Bucket, { bytes, type }: ObjectContent): void {
  if (bucket.file_size_limit && bytes.length > Number(bucket.file_size_limit)) {
    throw new Refusal(413, 'EntityTooLarge', 'The object exceeded the maximum allowed size');
  }
  const allowed = bucket.allowed_mime_types ?? [];
  if (allowed.length > 0 && !allowed.includes(type) && !allowed.includes(type.replace(/\/.*/, '/*'))) {
    throw new Refusal(415, 'InvalidMimeType', `mime type ${type} is not supported`);
  }
}

function explainDatabaseError(error: unknown): never {
  if (!(error instanceof DatabaseError)) throw error;
  if (error.code === '23505') throw new Refusal(409, 'KeyAlreadyExists', 'The resource already exists');
  if (error.code === '42501')
    throw new Refusal(403, 'AccessDenied', 'new row violates row-level security policy');
  if (error.code === 'P0001') throw new Refusal(400, 'DatabaseError', error.message);
  throw error;
}

/**
 * Stores files on disk. Postgres checks the caller's access with the policies on `storage.objects`. A file is named after
 * its random version, so an object's name is never part of a path.
 */
export function createObjectStore({ pool, sql: adminSql }: Services, directory: string) {
  const fileOf = (version: string) => path.join(directory, z.guid().parse(version));
  const removeFile = (version: string) => fs.rm(fileOf(version), { force: true });

  function asCaller<T>(
    { claims, operation }: Caller,
    work: (sql: Sql) => Promise<T>,
    ending?: 'rollback',
  ): Promise<T> {
    const act = async (sql: Sql) => {
      await assumeIdentity(sql, claims);
      await sql(`select set_config('storage.operation', $1, true)`, [`storage.${operation}`]);
      return work(sql);
    };
    return inTransaction(pool, act, ending).catch(explainDatabaseError);
  }

  async function getBucket(id: string): Promise<Bucket> {
    const [bucket] = await adminSql<Bucket>('select * from storage.buckets where id = $1', [id]);
    if (!bucket) throw new Refusal(404, 'NoSuchBucket', 'Bucket not found');
    return bucket;
  }

  async function findAll(caller: Caller, bucket: string, names: string[]): Promise<StoredObject[]> {
    return asCaller(caller, (sql) =>
      sql<StoredObject>('select * from storage.objects where bucket_id = $1 and name = any($2)', [
        bucket,
        names,
      ]),
    );
  }

  async function get(caller: Caller, { bucket, name }: ObjectKey): Promise<StoredObject> {
    checkName(name);
    const [object] = await findAll(caller, bucket, [name]);
    if (!object) throw objectNotFound();
    return object;
  }

  /**
   * Checks the policies when an upload begins. The file can arrive much later, and is then stored without another check,
   * as in a hosted project.
   */
  async function put(
    caller: Caller,
    { bucket, name }: ObjectKey,
    receive: () => Promise<ObjectContent>,
    overwrite: boolean,
  ): Promise<string> {
    checkName(name);
    const limits = await getBucket(bucket);
    const owner = 'sub' in caller.claims ? caller.claims.sub : null;
    const write = (sql: Sql, mayReplace: boolean, version: string, metadata: object) =>
      sql(
        `insert into storage.objects (bucket_id, name, owner, owner_id, version, metadata)
         values ($1, $2, $3::uuid, $3::uuid::text, $4, $5) ${mayReplace ? REPLACE : ''}`,
        [bucket, name, owner, version, metadata],
      );
    await asCaller(caller, (sql) => write(sql, overwrite, '1', {}), 'rollback');

    const content = await receive();
    checkLimits(limits, content);
    const version = randomUUID();
    await fs.mkdir(directory, { recursive: true, mode: 0o700 });
    await fs.writeFile(fileOf(version), content.bytes);
    const server: Caller = { ...caller, claims: { role: 'service_role' } };
    const [replaced] = await findAll(server, bucket, [name]);
    await asCaller(server, (sql) =>
      write(sql, true, version, {
        size: content.bytes.length,
        mimetype: content.type,
        eTag: `"${createHash('md5').update(content.bytes).digest('hex')}"`,
        cacheControl: content.cacheControl,
      }),
    );
    if (replaced) await removeFile(replaced.version);
    return (await get(server, { bucket, name })).id;
  }

  /** Objects that the caller may not remove are hidden by the policies, and cause no error. */
  async function remove(caller: Caller, bucket: string, names: string[]): Promise<StoredObject[]> {
    const removed = await asCaller(caller, async (sql) => {
      await sql(`select set_config('storage.allow_delete_query', 'true', true)`);
      return sql<StoredObject>(
        'delete from storage.objects where bucket_id = $1 and name = any($2) returning *',
        [bucket, names],
      );
    });
    await Promise.all(removed.map((object) => removeFile(object.version)));
    return removed;
  }

  /** Lists the objects and folders directly under a prefix. A folder has only a name. */
  function list(
    caller: Caller,
    bucket: string,
    page: { prefix: string; search: string; limit: number; offset: number; sortBy: SortOrder },
  ) {
    const folder = page.prefix.replace(/([^/])$/, '$1/');
    return asCaller(caller, (sql) =>
      sql(
        `select distinct entry.name, file.id, file.metadata, file.created_at, file.updated_at, file.last_accessed_at
         from storage.objects
         cross join split_part(substr(objects.name, length($2) + 1), '/', 1) as entry (name)
         left join lateral (select objects.* where objects.name = $2 || entry.name) file on true
         where objects.bucket_id = $1 and starts_with(objects.name, $2 || $3)
         order by ${page.sortBy.column} ${page.sortBy.order} limit $4 offset $5`,
        [bucket, folder, page.search, page.limit, page.offset],
      ),
    );
  }

  async function read({ version, metadata }: StoredObject): Promise<ObjectContent> {
    return {
      bytes: await fs.readFile(fileOf(version)),
      type: metadata.mimetype,
      cacheControl: metadata.cacheControl,
    };
  }

  return { getBucket, findAll, get, put, remove, list, read };
}
