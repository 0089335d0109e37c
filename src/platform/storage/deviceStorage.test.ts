const { deviceStorage } = jest.requireActual<typeof import('./deviceStorage')>('./deviceStorage');

const mockStored = new Map<string, string>();
const mockFolder = { name: 'first' };
const mockCache = () => `file:///var/mobile/Containers/Data/Application/${mockFolder.name}/Library/Caches/`;

jest.mock('@react-native-async-storage/async-storage', () => ({
  getItem: async (key: string) => mockStored.get(key) ?? null,
  setItem: async (key: string, value: string) => void mockStored.set(key, value),
}));
jest.mock('expo-file-system', () => ({
  Paths: {
    get cache() {
      return { uri: mockCache() };
    },
  },
}));

test("an unsent video is still found after an update of the iPhone's app, which moves its files to a new folder", async () => {
  const describeDraft = () =>
    JSON.stringify({
      text: 'Doors at 9',
      mediaUrl: `${mockCache()}Camera/1.mov`,
      cover: 'https://a.example/1',
    });
  await deviceStorage.setItem('draft', describeDraft());

  mockFolder.name = 'second';
  expect(await deviceStorage.getItem('draft')).toBe(describeDraft());
  expect(await deviceStorage.getItem('nothing')).toBeNull();
});
