import type { BackendKit, Member } from '@dev/backend/testing/backendKit';

type Notice = {
  key: string;
  status: string;
  told: string | null;
  params: Record<string, unknown> | null;
  entity_id: string | null;
  link: string | null;
};

export function createInboxes(backend: BackendKit) {
  const finishWork = () => backend.runJob('continue-work');

  async function join(name: string): Promise<Member> {
    const member = await backend.createMember();
    await backend.sql('insert into profiles (id, display_name) values ($1, $2)', [member.id, name]);
    return member;
  }

  /** The notifications that a member sees, without badges, because almost every activity earns one. */
  const inboxOf = ({ id }: Member, where = 'true') =>
    backend.sql<Notice>(
      `select metadata ->> 'notification_key' as key, status, metadata ->> 'told' as told, metadata -> 'i18n_params' as params,
       entity_id, metadata ->> 'deep_link' as link
     from (
       select worded.* from user_notifications stored cross join lateral private.fill_notice_names(stored) worded
       where stored.user_id = $1 and private.still_holds(stored)
     ) n
     where status <> 'dismissed' and metadata ->> 'notification_key' not like 'badge_earned:%' and ${where}
     order by created_at desc`,
      [id],
    );

  const readAll = ({ id }: Member) =>
    backend.sql(
      "update user_notifications set status = 'read', read_at = now() where user_id = $1 and status = 'unread'",
      [id],
    );

  const comment = (by: Member, eventId: string, fields = {}) =>
    by.client
      .from('content_comments')
      .insert({ user_id: by.id, content_type: 'event', content_id: eventId, body: 'Hello', ...fields })
      .select('id')
      .single()
      .throwOnError();

  async function answer({ id, client }: Member, eventId: string, status: string) {
    const key = { event_id: eventId, user_id: id };
    const { data } = await client
      .from('event_rsvps')
      .update({ status })
      .match(key)
      .select('id')
      .throwOnError();
    if (data.length === 0)
      await client
        .from('event_rsvps')
        .insert({ ...key, status })
        .throwOnError();
  }

  return { finishWork, join, inboxOf, readAll, comment, answer };
}
