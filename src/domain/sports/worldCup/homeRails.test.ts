/*
 * Checks that the rails come out at their full lengths of 4, 4, 4 and 6, and that the twelve items
 * of the first three have distinct ids.
 */
import { getWorldCupHomeRailCounts, worldCupHomeRails } from './homeRails';

test('the venue and host city tables fill every rail, without a repeat', () => {
  expect(getWorldCupHomeRailCounts()).toEqual({
    watchPartiesTonight: 4,
    fanZonesNearMe: 4,
    supporterScenesByTeam: 4,
    hostCityHighlights: 6,
  });
  const { watchPartiesTonight, fanZonesNearMe, supporterScenesByTeam } = worldCupHomeRails;
  const items = [...watchPartiesTonight, ...fanZonesNearMe, ...supporterScenesByTeam];
  expect(new Set(items.map(({ id }) => id)).size).toBe(items.length);
});
