const { readNotificationPermission } =
  jest.requireActual<typeof import('./pushNotifications')>('./pushNotifications');

const mockPhone = { status: 'denied', canAskAgain: true };
jest.mock('expo-notifications', () => ({ getPermissionsAsync: async () => mockPhone }));

test('on Android, a permission that was never asked for is undetermined and not denied', async () => {
  expect(await readNotificationPermission()).toBe('undetermined');
  mockPhone.canAskAgain = false;
  expect(await readNotificationPermission()).toBe('denied');
});
