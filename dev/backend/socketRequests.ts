import http from 'node:http';
import { buffer } from 'node:stream/consumers';

type SocketRequest = { method: string; path: string; headers?: Record<string, string>; body?: Buffer };
export type SocketReply = { status: number; headers: http.IncomingHttpHeaders; body: Buffer };

export async function sendToSocket(
  socketPath: string,
  { body, ...request }: SocketRequest,
): Promise<SocketReply> {
  const reply = await new Promise<http.IncomingMessage>((resolve, reject) => {
    http
      .request({ ...request, socketPath }, resolve)
      .on('error', reject)
      .end(body);
  });
  return { status: reply.statusCode ?? 502, headers: reply.headers, body: await buffer(reply) };
}
