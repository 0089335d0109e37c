const { httpFetch } = jest.requireActual<typeof import('./http')>('./http');

const ask = (arrived: string | ReadableStream, method = 'GET') => {
  const headers = { 'content-type': 'application/json; charset=utf-8' };
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(arrived, { headers }));
  return httpFetch('https://project.supabase.co/rest/v1/watch_events', { method });
};

test('an incomplete response counts as a lost connection', async () => {
  for (const whole of ['[]', '[{"id":1}]', '{"a":[1]}\n', '"ok"', 'null', '3'])
    expect(await (await ask(whole)).text()).toBe(whole);
  expect((await ask('', 'HEAD')).ok).toBe(true);
  const failing = new ReadableStream({ start: (body) => body.error(new Error('Verbindung unterbrochen')) });
  for (const part of ['', '[', '[{"id":1}', '{"a":[1]', '"o', failing])
    await expect(ask(part)).rejects.toThrow('Network request failed');
});
