import { MEMBER_NAME, type ReviewQueue } from './reviewQueue';

export const LIST_VENUE = 'Approve and list the venue';

/** Continues a statement whose first query is `venue`. Lists the venue, unless it is listed already, as `place`. */
export const LISTED_PLACE = `
  known as (
    select listed.id from watch_places listed join venue on venue.address = listed.address_display
    where lower(listed.name) = lower(venue.name) and listed.is_listed limit 1),
  added as (
    insert into watch_places (
      name, address_display, city_key, city_name, country_code, lat, lng, general_venue_review_status)
    select name, address, city_key, city_name, country_code, lat, lng, 'approved' from venue
    where not exists (select from known)
    returning id),
  place as (select id from known union all select id from added)`;

export const PLACES: Record<string, ReviewQueue> = {
  places: {
    title: 'Requested places',
    waiting: `
      select place.id, place.created_at as since, place.name as title, place.address_display as address,
        place.city_name as city, place.lat || ', ' || place.lng as position, place.notes, ${MEMBER_NAME} as by,
        place.created_by as sender,
        case when not place.is_suggestion or place.lat is null or place.address_display is null then '${LIST_VENUE}' end as except,
        (select string_agg(reason, ', ') from candidate_place_review_queue where candidate_place_id = place.id) as reasons
      from candidate_places place
      left join profiles member on member.id = place.created_by
      where place.review_status not in ('approved', 'rejected')`,
    decisions: {
      Approve: `update candidate_places set review_status = 'approved' where id = $1`,
      [LIST_VENUE]: `
        with venue as (
          update candidate_places set review_status = 'approved', promotion_status = 'promoted' where id = $1
          returning name, replace(address_display, name || ', ', '') as address, city_key, city_name,
            null as country_code, lat, lng),
        ${LISTED_PLACE}
        select from place`,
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
