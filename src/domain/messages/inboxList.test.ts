import { initI18n, t } from '@i18n/i18n';

import type { Conversation } from './conversation';
import { filterConversationsBySearch, formatConversationPreview } from './inboxList';
import { describeFoundPerson, matchesMessageSearchQuery } from './messagePeople';

test('chats and new contacts are found without typing accents', () => {
  const person = { id: 'jose', username: 'jose_p', displayName: 'José Peña', avatar: '' };
  const chat = {
    type: 'direct',
    participants: [{ ...person, verified: false, onlineStatus: 'unknown' }],
    lastMessage: { previewText: '¿Vienes mañana?', content: '' },
  } as Conversation;

  for (const query of ['pena', ' PEÑA ', 'manana'])
    expect(filterConversationsBySearch([chat], query)).toEqual([chat]);
  expect(filterConversationsBySearch([chat], 'luis')).toEqual([]);
  expect(matchesMessageSearchQuery({ userId: 'jose', displayName: 'José Peña' }, '@jose p')).toBe(true);
});

test('only the app’s own texts in a message are translated', async () => {
  await initI18n('es');
  const preview = (type: string, content: string) =>
    formatConversationPreview(
      { lastMessage: { type, content, previewText: '', senderId: 'maya' } as Conversation['lastMessage'] },
      'theo',
      t,
    );
  expect(preview('image', 'Photo')).toBe('Foto');
  for (const type of ['text', 'image', 'pulse_clip_share']) expect(preview(type, 'OK')).toBe('OK');
});

test.each([
  [{ city: 'Mexico City', primaryTeam: 'BR' }, 'Fan de Brasil en Ciudad de México'],
  [{ city: 'Mexico City', primaryTeam: null }, 'Ciudad de México'],
  [{ city: null, primaryTeam: 'BR' }, 'Brasil'],
  [{ city: null, primaryTeam: 'real-madrid' }, 'Real Madrid'],
  [{ city: null, primaryTeam: null }, undefined],
])('a person who was found with %j is described in Spanish', async (facts, subtitle) => {
  await initI18n('es');
  const person = { userId: 'jose', displayName: 'José', username: null, avatarUrl: null, isVerified: false };
  expect(describeFoundPerson({ ...person, ...facts }, t).subtitle).toBe(subtitle);
});
