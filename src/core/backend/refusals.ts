/** Finds the meaning of a refusal by the reason that the database gives, such as "event_full". */
export function findRefusal<Meaning>(
  meanings: Readonly<Record<string, Meaning>>,
  error: { message: string } | null,
): [reason: string, meaning: Meaning] | undefined {
  const message = error?.message.toLowerCase();
  return message ? Object.entries(meanings).find(([reason]) => message.includes(reason)) : undefined;
}
