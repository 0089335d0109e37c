import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import { DatabaseError } from 'pg';
import { z } from 'zod';

export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

export function asRefusal(error: unknown): Refusal {
  if (error instanceof Refusal) return error;
  // Error codes of class 22 mean an invalid value, such as text with a null character.
  if (error instanceof DatabaseError && error.code?.startsWith('22')) {
    return new Refusal(400, 'validation_failed', error.message);
  }
  console.error(error);
  return new Refusal(500, 'unexpected_failure', 'Unexpected failure, please check the server log');
}

export function parseInput<T>(shape: z.ZodType<T>, input: unknown): T {
  const parsed = shape.safeParse(input);
  if (!parsed.success) throw new Refusal(400, 'validation_failed', z.prettifyError(parsed.error));
  return parsed.data;
}

export async function readBody<T>(c: Context, shape: z.ZodType<T>): Promise<T> {
  const body: unknown = await c.req.json().catch(() => {
    throw new Refusal(400, 'bad_json', 'Could not parse request body as JSON');
  });
  return parseInput(shape, body);
}
