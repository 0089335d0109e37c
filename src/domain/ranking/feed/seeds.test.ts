import { allocateDiscoveryRankQuotas } from './personalizedRanking';
import { shuffleWithinScoreBands } from './seeds';

test('a seed changes the order only of events with similar scores', () => {
  const scored = [50, 47, 46.5, 45, 40].map((score) => ({ score, event: { id: String(score) } }));
  const orders = ['a', 'b', 'c', 'd'].map((seed) =>
    shuffleWithinScoreBands(scored, seed).map(({ score }) => score),
  );
  expect(new Set(orders.map(String)).size).toBeGreaterThan(1);
  for (const order of orders) expect(order.slice(3)).toEqual([45, 40]);
});

test.each([
  [5, false, [3, 1, 1]],
  [10, true, [5, 1, 4]],
  [250, true, [125, 37, 88]],
  [NaN, false, [0, 0, 0]],
])(
  'divides %d positions between the strong, popular and explore lanes ("Mix it up" is on: %s)',
  (total, upForRandom, [strong, popular, explore]) => {
    expect(allocateDiscoveryRankQuotas(total, upForRandom)).toEqual({ strong, popular, explore });
  },
);
