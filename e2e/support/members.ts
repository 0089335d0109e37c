import { randomUUID } from 'node:crypto';

import type { Page } from '@playwright/test';

import type { BackendKit, Member } from '@dev/backend/testing/backendKit';

import type { TablesUpdate } from '@/core/backend/database.generated';

export interface MemberTraits {
  profile?: TablesUpdate<'profiles'>;
  passport?: TablesUpdate<'fan_passports'>;
}

export const uniqueName = (first: string) => `${first} ${randomUUID().slice(0, 8)}`;

export function livingIn(name: string, key = name.toLowerCase()): MemberTraits {
  return { passport: { home_city: name, home_city_name: name, home_city_key: key } };
}

export async function createOnboardedMember(backend: BackendKit, traits: MemberTraits = {}) {
  const member = await backend.createMember();
  const service = backend.service();

  await service
    .from('profiles')
    .upsert({
      id: member.id,
      display_name: 'Robin Vale',
      username: `robin_${randomUUID().slice(0, 8)}`,
      home_city: 'New York',
      onboarding_completed: true,
      ...traits.profile,
    })
    .throwOnError();
  await service
    .from('fan_passports')
    .upsert({
      user_id: member.id,
      home_city: 'New York',
      home_city_name: 'New York',
      home_city_key: 'nyc-new-jersey',
      home_country: 'US',
      ...traits.passport,
    })
    .throwOnError();
  // Add the welcome notification as read. Otherwise, the app would add an unread one, which the bell counts.
  await backend.sql(
    `insert into user_notifications (user_id, type, status, read_at, metadata)
     values ($1, 'system', 'read', now(), '{"notification_key": "welcome_oravine", "pipeline_type": "welcome"}')`,
    [member.id],
  );
  return member;
}

export async function storeSession(page: Page, backend: BackendKit, member: Member) {
  const { session } = await backend.signIn(member);
  const key = `sb-${new URL(backend.address.url).hostname.split('.')[0]}-auth-token`;

  // Storage belongs to an origin. So open a page of that origin that doesn't start the app.
  await page.route('/blank', (route) => route.fulfill({ contentType: 'text/html', body: '' }), { times: 1 });
  await page.goto('/blank');
  await page.evaluate(
    (item) => {
      // The app moves a session to secure storage. Remove an earlier member's session from there, because the app would
      // prefer it.
      for (const name of Object.keys(localStorage))
        if (name.includes(item.key)) localStorage.removeItem(name);
      localStorage.setItem(item.key, item.value);
    },
    {
      key,
      value: JSON.stringify(session),
    },
  );
}

export async function answerGoing(member: Member, eventId: string) {
  await member.client
    .from('event_rsvps')
    .insert({ event_id: eventId, user_id: member.id, status: 'going' })
    .throwOnError();
}
