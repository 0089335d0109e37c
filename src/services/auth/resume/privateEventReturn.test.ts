import { takePendingUnlistedInviteSecret } from '@/services/events/invites/pendingInviteSecrets';

import { clearPendingAuthAction, getPendingAuthAction } from './pendingActions';
import { retainPrivateEventLink } from './privateEventReturn';

const eventId = '0e0e0e0e-0000-4000-8000-00000000000e';
const token = 'a'.repeat(64);

beforeEach(clearPendingAuthAction);

it.each([
  [{}, 'retained', 'save_event'],
  [{ recipientEmailToken: token }, 'retained', 'open_recipient_email_event'],
  [{ inviteToken: token, recipientEmailToken: token }, 'invalidLink', undefined],
  [{ inviteToken: token.slice(1) }, 'retainFailed', undefined],
])('a link with %j has the result %s', async (tokens, outcome, actionType) => {
  expect(await retainPrivateEventLink({ eventId, ...tokens })).toBe(outcome);
  expect((await getPendingAuthAction())?.type).toBe(actionType);
});

it('keeps an invite token in secure storage, and out of the pending action', async () => {
  await retainPrivateEventLink({ eventId, inviteToken: token });

  expect(JSON.stringify(await getPendingAuthAction())).not.toContain(token);
  expect(await takePendingUnlistedInviteSecret(eventId)).toBe(token);
});
