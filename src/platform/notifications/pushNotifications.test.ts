const { readNotificationPermission } =
  jest.requireActual<typeof import('./pushNotifications')>('./pushNotifications');

const mockPhone = { status: 'denied', canAskAgain: true };
jest.mock('expo-notifications', () => ({ getPermissionsAsync: async () => mockPhone }));

test('Android can be asked for notifications, which are off until then', async () => {
  expect(await readNotificationPermission()).toBe('undetermined');
  mockPhone.canAskAgain = false;
  expect(await readNotificationPermission()).toBe('denied');
});
