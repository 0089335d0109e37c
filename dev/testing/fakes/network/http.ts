import type * as Adapter from '@/platform/network/http';

import { device } from '../../device';

export const httpFetch: typeof Adapter.httpFetch = async (input, init) => {
  const { pathname, search } = new URL(input instanceof Request ? input.url : input);
  const request = `${init?.method ?? 'GET'} ${pathname}${search}`;
  device.requests.push(request);
  if (!device.isOnline) throw new TypeError('Network request failed');

  const interception = device.interceptions.find(({ fragment }) => request.includes(fragment));
  device.interceptions = device.interceptions.filter((other) => other !== interception);
  const send = () => {
    const response = fetch(input, init);
    device.responses.push(response);
    return response;
  };
  return interception ? interception.handle(send) : send();
};
