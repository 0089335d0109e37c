import type { Conversation } from './conversation';
import { filterConversationsBySearch } from './inboxList';
import { matchesMessageSearchQuery } from './messagePeople';

test('people are found without their accents, among chats and among those to write to', () => {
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
