const { readLocationPermission } = jest.requireActual<typeof import('./location')>('./location');

const mockPhone = { status: 'denied', granted: false, canAskAgain: true };
jest.mock('expo-location', () => ({
  getForegroundPermissionsAsync: async () => mockPhone,
}));

test('on Android, a permission that was only given once is undetermined afterwards and not denied', async () => {
  expect((await readLocationPermission()).status).toBe('undetermined');
  mockPhone.canAskAgain = false;
  expect((await readLocationPermission()).status).toBe('denied');
});
