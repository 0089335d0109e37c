import {
  type PulsePostOpenTarget,
  resolvePulsePostContextTarget,
  resolvePulsePostDetailTarget,
} from '@/domain/pulse/postTargets';
import type { PulsePost } from '@/domain/pulse/pulsePost';
import type { RouteHref } from '@/domain/shell/routeHref';
import { pushHrefOnce, type PushRouter } from '@/services/shell/navigation/pushOnce';

function hrefOf(target: PulsePostOpenTarget): RouteHref {
  switch (target.kind) {
    case 'post_detail':
      return { pathname: '/pulse/post/[id]', params: { id: target.postId } };
    case 'event':
      return { pathname: '/event/[id]', params: { id: target.eventId } };
    case 'place':
      return { pathname: '/place/[id]', params: { id: target.placeId } };
    case 'live_session':
      return { pathname: '/pulse/live/[sessionId]', params: { sessionId: target.sessionId } };
  }
}

export function pushPulsePostOpenTarget(router: PushRouter, target: PulsePostOpenTarget | null): boolean {
  if (target) pushHrefOnce(router, hrefOf(target));
  return target !== null;
}

export function navigateToPulsePostDetail(router: PushRouter, post: Pick<PulsePost, 'id'>): boolean {
  return pushPulsePostOpenTarget(router, resolvePulsePostDetailTarget(post));
}

export function navigateToPulsePostContext(router: PushRouter, post: PulsePost): boolean {
  return pushPulsePostOpenTarget(router, resolvePulsePostContextTarget(post));
}
