import { act, renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { deviceContacts } from '@dev/testing/deviceContacts';

import { syncOwnContactHashes } from '@/services/social/contacts/ownContactHashes';

import { useContactDiscovery } from './useContactDiscovery';

const app = setUpApp();

async function allowContacts() {
  const { result } = renderHook(useContactDiscovery);
  await waitFor(() => expect(result.current.phase).toBe('intro'));
  await act(result.current.allow);
  await waitFor(() => expect(result.current.phase).not.toBe('matching'));
  return result.current;
}

test('a friend is found even if their address is in capitals in the contacts, and repeating a search does not count towards the quota', async () => {
  const friend = await app.signInNewMember();
  await app.backend
    .service()
    .from('profiles')
    .upsert({ id: friend.id, display_name: 'Bea', onboarding_completed: true, is_contact_discoverable: true })
    .throwOnError();
  await syncOwnContactHashes();

  await app.signInNewMember();
  const strangers = Array.from({ length: 2300 }, (_, index) => `stranger${index}@example.com`);
  deviceContacts.emails = ['not an address', ` ${friend.email.toUpperCase()} `, friend.email, ...strangers];

  const found = { phase: 'found', matches: [{ userId: friend.id, reason: 'In your contacts' }] };
  expect(await allowContacts()).toMatchObject(found);
  expect(await allowContacts()).toMatchObject(found);

  deviceContacts.emails = ['somebody.else@example.com'];
  expect(await allowContacts()).toMatchObject({ phase: 'quota' });
});

test('a refusal at the system prompt ends the search', async () => {
  await app.signInNewMember();
  Object.assign(deviceContacts, { permission: 'undetermined', answer: 'denied' });
  expect(await allowContacts()).toMatchObject({ phase: 'denied', matches: [] });
});
