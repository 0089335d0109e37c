import { rememberReturnTarget, takeReturnTarget } from './returnTarget';

test.each([
  ['/my-plans?pop=true&initial=true&state=undefined&path=my-plans', '/my-plans'],
  ['/event/7?initial=true&invite=a%3Fb', '/event/7?invite=a%3Fb'],
])('after a visit to %s, the member returns to %s', async (address, target) => {
  await rememberReturnTarget(address);
  expect(await takeReturnTarget()).toBe(target);
  expect(await takeReturnTarget()).toBeNull();
});
