import {
  clampSceneStatusGenreTags,
  getSceneStatusDurationPresets,
  isSceneStatusExpired,
} from './sceneStatus';

test.each([
  [10, 0, [180, 1200, 960, 720]],
  [21, 0, [180, 540, 300, 720]],
  [22, 0.5, [180, 480, 240, 720]],
  [23, 0, [180, 420, 720]],
  [2, 0, [180, 240, 1440, 720]],
  [3, 0, [180, 1380, 720]],
  [1, 50, [180, 250, 15, 720]],
])('at %i h %d min, a status can last for %j minutes', (hour, minute, expected) => {
  const now = new Date(2026, 5, 12, hour, Math.floor(minute), (minute % 1) * 60);
  expect(getSceneStatusDurationPresets(now).map(({ minutes }) => minutes)).toEqual(expected);
});

test('a status has at most three different tags, and ends on time', () => {
  expect(clampSceneStatusGenreTags([' Chill ', 'chill', '', 'Latin', 'dance', 'rooftop'])).toEqual([
    'Chill',
    'Latin',
    'dance',
  ]);
  const end = '2026-06-12T22:00:00Z';
  expect([-1, 0].map((late) => isSceneStatusExpired(end, Date.parse(end) + late))).toEqual([false, true]);
  expect(isSceneStatusExpired('soon')).toBe(true);
});
