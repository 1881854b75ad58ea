/*
 * Checks how the system's status and `canAskAgain` become a permission: only a denial that can
 * still be asked about turns into undetermined.
 */
import { getPermissionsAsync, type NotificationPermissionsStatus } from 'expo-notifications'

import { notifications } from './index'

// `AndroidImportance` must exist, since `./index` reads its members while loading.
jest.mock('expo-notifications', () => ({ AndroidImportance: {}, getPermissionsAsync: jest.fn() }))

test.each([
  ['denied', true, 'undetermined'],
  ['denied', false, 'denied'],
  ['undetermined', true, 'undetermined'],
  ['granted', true, 'granted'],
])("reads the system's permission %s with canAskAgain %s as %s", async (status, canAskAgain, permission) => {
  jest.mocked(getPermissionsAsync).mockResolvedValue({ status, canAskAgain } as NotificationPermissionsStatus)
  expect(await notifications.readPermission()).toBe(permission)
})
