import { MEMBER_NAME, type ReviewQueue } from './reviewQueue';

export const PLACES: Record<string, ReviewQueue> = {
  places: {
    title: 'Requested places',
    waiting: `
      select place.id, place.created_at as since, place.name as title, place.address_display as address,
        place.city_name as city, place.notes, ${MEMBER_NAME} as by,
        (select string_agg(reason, ', ') from candidate_place_review_queue where candidate_place_id = place.id) as reasons
      from candidate_places place
      left join profiles member on member.id = place.created_by
      where place.review_status not in ('approved', 'rejected')`,
    decisions: {
      Approve: `update candidate_places set review_status = 'approved' where id = $1`,
      Refuse: `update candidate_places set review_status = 'rejected' where id = $1`,
    },
    note: {
      label: 'What everyone may read about it',
      store: `update candidate_places set public_caption = left($2, 300) where id = $1`,
    },
  },

  venues: {
    title: 'Venues to list',
    waiting: `
      select id, created_at as since, name as title, address_display as address, city_name as city,
        coalesce(hero_image_url, image_url) as picture
      from watch_places
      where general_venue_review_status = 'pending'`,
    decisions: {
      Approve: `update watch_places set general_venue_review_status = 'approved' where id = $1`,
      Refuse: `update watch_places set general_venue_review_status = 'rejected' where id = $1`,
    },
  },
};
