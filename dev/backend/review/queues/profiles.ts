import { MEMBER_NAME, type ReviewQueue } from './reviewQueue';

export const PROFILES: Record<string, ReviewQueue> = {
  profileClaims: {
    title: 'Claims of venues, artists, organizers and curators',
    waiting: `
      select claim.id, claim.created_at as since, entity.name as title, claim.claimant_user_id as sender,
        entity.entity_type as kind, entity.city_name as city, ${MEMBER_NAME} as by,
        case when claim.as_curator then 'curator' end as role,
        evidence.business_email as unproven_mail, evidence.business_phone as unproven_phone,
        evidence.website_url as address, evidence.note
      from entity_claims claim
      join public_entities entity on entity.id = claim.public_entity_id
      left join private.claim_evidence evidence on evidence.claim_id = claim.id
      left join profiles member on member.id = claim.claimant_user_id
      where claim.status = 'pending'`,
    decisions: {
      Approve: `update entity_claims set status = 'approved' where id = $1`,
      Refuse: `update entity_claims set status = 'rejected' where id = $1`,
    },
  },

  verifiedMembers: {
    title: 'Verified members with a new name',
    waiting: `
      select id, updated_at as since, display_name as title, username, bio, avatar_url as picture
      from profiles
      where awaits_verification`,
    decisions: {
      Verify: `update profiles set is_verified = true, awaits_verification = false where id = $1`,
      Refuse: `update profiles set awaits_verification = false where id = $1`,
    },
  },

  namedProfiles: {
    title: 'Artists, venues and organizers that only a member named',
    waiting: `
      select entity.id, entity.created_at as since, entity.name as title, submission.submitted_by as sender,
        entity.entity_type as kind, entity.city_name as city, entity.follower_count as followers
      from public_entities entity
      left join private.entity_submissions submission on submission.public_entity_id = entity.id
      where source_name = 'member_request' and status = 'active'`,
    decisions: {
      Approve: `update public_entities set source_name = null where id = $1`,
      Refuse: `update public_entities set status = 'removed' where id = $1`,
    },
  },

  organizerAccess: {
    title: 'Members who ask to work for an organizer',
    waiting: `
      select claim.id, claim.created_at as since, organizer.name as title, claim.claimant_user_id as sender,
        ${MEMBER_NAME} as by, evidence.note
      from organizer_claims claim
      left join private.organizer_claim_notes evidence on evidence.claim_id = claim.id
      join organizers organizer on organizer.id = claim.organizer_id
      left join profiles member on member.id = claim.claimant_user_id
      where claim.status = 'pending'`,
    decisions: {
      Approve: `update organizer_claims set status = 'approved' where id = $1`,
      Refuse: `update organizer_claims set status = 'rejected' where id = $1`,
    },
  },

  venuePromoAccess: {
    title: 'Members who ask to promote venues',
    waiting: `
      select request.id, request.created_at as since, ${MEMBER_NAME} as title, request.notes
      from private.venue_promo_requests request
      left join profiles member on member.id = request.user_id
      where request.status = 'pending'`,
    decisions: {
      Approve: `update private.venue_promo_requests set status = 'approved' where id = $1`,
      Refuse: `update private.venue_promo_requests set status = 'rejected' where id = $1`,
    },
  },

  partners: {
    title: 'Partners',
    waiting: `
      select entity.id, entity.created_at as since, entity.name as title, entity.entity_type as kind,
        entity.city_name as city, entity.avatar_url as picture
      from partner_entity_approvals approval
      join public_entities entity on entity.id = approval.public_entity_id
      where approval.approval_status = 'pending'`,
    decisions: {
      Approve: `
        update partner_entity_approvals set approval_status = 'approved', approved_at = now()
        where public_entity_id = $1`,
      Refuse: `update partner_entity_approvals set approval_status = 'revoked' where public_entity_id = $1`,
    },
  },

  categories: {
    title: 'Categories of artists, venues and scenes',
    waiting: `
      select concat_ws(' ', entity.id, category.category_group, category.category_key) as id,
        entity.created_at as since, entity.name as title, category.category_key as category, category.source
      from entity_categories category
      join public_entities entity on entity.id = category.entity_id
      where category.review_status = 'pending'`,
    decisions: {
      Approve: `
        update entity_categories set review_status = 'approved'
        where concat_ws(' ', entity_id, category_group, category_key) = $1`,
      Refuse: `
        update entity_categories set review_status = 'rejected'
        where concat_ws(' ', entity_id, category_group, category_key) = $1`,
    },
  },
};
