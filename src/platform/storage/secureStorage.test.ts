const { secureStorage } = jest.requireActual<typeof import('./secureStorage')>('./secureStorage');

const mockKeystore = new Map([['session', 'first']]);
let mockReads = 0;

jest.mock('expo-secure-store', () => ({
  async getItemAsync(key: string) {
    mockReads++;
    if (mockReads === 1) throw new Error('The phone is locked');
    return mockKeystore.get(key) ?? null;
  },
  setItemAsync: async (key: string, value: string) => void mockKeystore.set(key, value),
  deleteItemAsync: async (key: string) => void mockKeystore.delete(key),
}));

test('a secret is decrypted once, and again only after a change or a failure', async () => {
  const readTwice = () => Promise.all([secureStorage.getItem('session'), secureStorage.getItem('session')]);

  await expect(secureStorage.getItem('session')).rejects.toThrow('locked');
  expect(await readTwice()).toEqual(['first', 'first']);
  await secureStorage.setItem('session', 'second');
  expect(await readTwice()).toEqual(['second', 'second']);
  await secureStorage.removeItem('session');
  expect(await readTwice()).toEqual([null, null]);
  expect(mockReads).toBe(4);
});
