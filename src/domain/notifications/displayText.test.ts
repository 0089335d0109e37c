/*
 * Checks the texts shown for a notification: title, body, context line, date and the label test
 * for its button. The table sends each item through the remapping step and then through the
 * resolvers, so an expected text is the result of both. The other tests call the functions
 * directly and switch the language where they need French.
 */
import { notification } from '@dev/testing/fixtures/notifications';
import { initI18n, translatorFor } from '@i18n/i18n';

import { shouldRenderNotificationAction } from './actionLabels';
import {
  formatNotificationCanonicalDate,
  resolveNotificationDisplayBody,
  resolveNotificationDisplayContextLine,
  resolveNotificationDisplayTitle,
  shouldRenderNotificationBody,
} from './displayText';
import { remapNotificationItemCopy } from './notificationCopy';
import type { NotificationItem } from './notificationItem';

const t = translatorFor('en');

// A row sets just the fields that matter and leaves the rest to the fixture, so the first row,
// which has no body, expects the fixture's text there. The message row loses its exclamation mark
// because the sender's name is taken out of the title and put into a translated sentence. The row
// with `profile_like` has a body but expects none, as the resolver hides the body of such an item.
test.each<[Partial<NotificationItem>, string, string]>([
  [
    { title: 'Oravine member liked your scene' },
    'Someone liked your scene',
    'Find events, live highlights, and watch parties near you.',
  ],
  [{ type: 'dm_message', title: 'Ana sent you a message!', body: 'Hi' }, 'Ana sent you a message', 'Hi'],
  [
    { type: 'world_cup_started', title: 'FIFA is here', body: 'Now' },
    'Matchday is on',
    'Find watch parties and fan meetups near you.',
  ],
  [
    { type: 'event_update', title: 'NBA finals', body: 'Tonight' },
    'Event update',
    'Something changed at one of your events.',
  ],
  [
    { title: 'notifications.nothing.here', body: 'x' },
    'Welcome to Oravine',
    'Find events, live highlights, and watch parties near you.',
  ],
  [
    {
      metadata: { notification_key: 'welcome_oravine' },
      title: 'Te damos la bienvenida a Oravine',
      body: 'Encuentra eventos cerca de ti.',
    },
    'Welcome to Oravine',
    'Find events, live highlights, and watch parties near you.',
  ],
  [
    {
      metadata: { notification_key: 'event_rejected:1' },
      title: 'x',
      body: 'Your event "Gig" was not approved. Too loud',
    },
    'Event not approved',
    'Gig was not approved. Too loud',
  ],
  [
    {
      title: 'x',
      body: 'y',
      metadata: { i18n_title_key: 'notifications.invite.title', i18n_params: { actor: 'Ana' } },
    },
    'Ana invited you',
    'y',
  ],
  [
    {
      title: 'x',
      body: 'y',
      metadata: { i18n_body_key: 'notifications.reminder.inHours', i18n_params: { name: 'Gig', count: 2 } },
    },
    'x',
    'Gig starts in about 2 hours',
  ],
  [{ title: 'Liked', body: 'z', metadata: { pipeline_type: 'profile_like' } }, 'Liked', ''],
  [
    {
      title: 'Nuevo roundup · Washington',
      body: 'Weekend Picks is here! 🎉',
      metadata: {
        campaign: 'curated_roundup',
        city_key: 'washington-dc',
        i18n_params: { city: 'Washington', list: 'Weekend Picks' },
      },
    },
    'New local roundup · Washington',
    "Weekend Picks is here! Explore this area's newest picks.",
  ],
  [
    {
      type: 'system',
      title: 'x',
      body: '',
      metadata: { i18n_body_key: 'notices.crewInvite.body', i18n_params: { target: null } },
    },
    'x',
    '',
  ],
])('a notification with %j is shown with the title "%s" and the text "%s"', (fields, title, body) => {
  // The resolvers must get the remapped item. With the raw one, the rows would test only half of
  // the path.
  const item = remapNotificationItemCopy(notification(fields));
  expect([resolveNotificationDisplayTitle(item, t), resolveNotificationDisplayBody(item, t)]).toEqual([
    title,
    body,
  ]);
});

// The line `Schedule change · Gig` is split at the event name and its first half is translated.
// The name is then dropped because the body is exactly `Gig` and the title contains it.
test('the lines of a notification don’t repeat each other in any language, and a badge’s name is translated', async () => {
  const item = notification({
    title: 'Gig moved',
    body: 'Gig',
    contextLine: 'Schedule change · Gig',
    entity: { type: 'event', id: '1', name: 'Gig' },
  });
  expect(resolveNotificationDisplayContextLine(item, t)).toBe('Schedule change');
  await initI18n('fr');
  expect(resolveNotificationDisplayContextLine(item, translatorFor('fr'))).toBe('Changement de programme');
  // The body holds the English name, while `scene-goer` in the key identifies the badge, which is
  // how its French name can be found.
  const badge = notification({
    body: 'You earned Scene Goer.',
    metadata: { notification_key: 'badge_earned:scene-goer' },
  });
  expect(resolveNotificationDisplayBody(badge, translatorFor('fr'))).toBe(
    'Vous avez gagné « Habitué en devenir ».',
  );
  // Puts English back, the language in which the next test expects its dates.
  await initI18n('en');
  // The comparison goes one way: a body that the title contains is hidden, but a body that says
  // more than the title is shown.
  expect(shouldRenderNotificationBody(undefined, 'Gig', 'Gig moved')).toBe(false);
  expect(shouldRenderNotificationBody(undefined, 'Gig moved to nine', 'Gig')).toBe(true);
});

test('the date of a notification starts with "Today", "Yesterday" or the day', () => {
  // Month 5 is June, as months count from 0. At noon on the 11th, 23:59 on the 10th is only about
  // twelve hours ago but still has to read "Yesterday".
  const now = new Date(2026, 5, 11, 12).getTime();
  const dates = [new Date(2026, 5, 11, 9, 5), new Date(2026, 5, 10, 23, 59), new Date(2026, 5, 1, 8)];
  // Some versions of the locale data put a narrow no-break space before AM and PM. Replacing it
  // keeps the expected texts independent of that.
  expect(
    dates.map((date) =>
      formatNotificationCanonicalDate(date.toISOString(), t, now).replaceAll('\u202f', ' '),
    ),
  ).toEqual(['Today · 9:05 AM', 'Yesterday · 11:59 PM', 'Mon, Jun 1 · 8:00 AM']);
});

test('an "Open" button is left out in every language, but a button with a more specific label is shown', async () => {
  await initI18n('fr');
  // The id, kind and route stay the same, so only the label can change the result.
  const shows = (label: string) =>
    shouldRenderNotificationAction(
      { id: 'open-deep-link', label, kind: 'primary', route: '/' },
      notification(),
    );
  // The English `Open` is left out while French is active, too.
  expect(['Open', 'Ouvrir', 'Voir le match'].map(shows)).toEqual([false, false, true]);
});
