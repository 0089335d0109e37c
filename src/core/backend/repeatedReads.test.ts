import { isLostRead, repeatLostReads } from './repeatedReads';

const API = 'https://project.supabase.co/rest/v1';
const lose = () => Promise.reject(new TypeError('Failed to fetch'));
const breakDown = () => Promise.resolve(new Response('', { status: 503 }));

/** Sends requests over a line that loses the answers for which `outcomes` has a failure. */
function openLine(...outcomes: (() => Promise<Response>)[]) {
  const line = jest.fn(() => (outcomes.shift() ?? (() => Promise.resolve(new Response('[]'))))());
  return { line, send: repeatLostReads(line) };
}

test.each([
  ['GET', '/profiles', true],
  ['HEAD', '/profiles', true],
  ['POST', '/rpc/get_profile_cards?select=id', true],
  ['POST', '/functions/v1/get-live-join-token', true],
  ['POST', '/profiles', false],
  ['POST', '/rpc/get_or_create_direct_dm_conversation', false],
])('after a lost response, %s %s is repeated: %s', async (method, path, isRepeated) => {
  for (const failure of [lose, breakDown]) {
    const { line, send } = openLine(failure);
    const response = await send(API + path, { method }).catch(() => null);
    expect([response?.ok === true, line.mock.calls.length]).toEqual(isRepeated ? [true, 2] : [false, 1]);
  }
});

test('during an outage, nothing is repeated until a read succeeds', async () => {
  const { line, send } = openLine(lose, lose, lose);
  const error: unknown = await send(API).catch((cause: unknown) => cause);
  expect(isLostRead(error instanceof Error && `${error.name}: ${error.message}`)).toBe(true);
  await expect(send(API)).rejects.toThrow('Failed to fetch');
  expect(line).toHaveBeenCalledTimes(3);

  await send(API);
  line.mockImplementationOnce(lose);
  expect((await send(API)).ok).toBe(true);
});

test('a cancelled read is not repeated', async () => {
  const { line, send } = openLine(lose);
  await expect(send(API, { signal: AbortSignal.abort() })).rejects.toThrow();
  expect(line).toHaveBeenCalledTimes(1);
});
