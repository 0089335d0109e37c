import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import type { PromotableContentType } from '@/domain/create/promotableItem';

export type PromotionRequest = {
  contentType: PromotableContentType;
  contentId: string;
  cityKey?: string;
  audience?: string;
};

const LABEL = { feature: 'create', action: 'requestPromotion' };

export const submitContentPromotionRequest = neverThrowing(
  { ...LABEL, message: 'promotion_request_failed' },
  async ({
    contentType,
    contentId,
    cityKey,
    audience,
  }: PromotionRequest): Promise<BackendResult<{ queueId: string }>> => {
    const write = await beginWrite({ ...LABEL, kind: 'create' });
    if (!write.ok) return write;

    const { client, fail } = write.data;
    const id = contentId.trim();
    if (!isUuid(id))
      return fail.invalid('content_id_not_backend_uuid', { userMessage: 'create.promotion.selectItem' });
    const { data, error } = await withTransientRetry(() =>
      client.rpc('enqueue_content_promotion_request', {
        p_content_type: contentType,
        p_content_id: id,
        p_city_key: trimToUndefined(cityKey),
        p_audience: trimToUndefined(audience),
      }),
    );
    return error
      ? fail.fromDatabase(error, { sourceStatus: 'fallback', userMessage: 'create.promotion.error' })
      : createBackendSuccess({ queueId: data });
  },
);
