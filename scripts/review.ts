import { openReviewServer } from '@dev/backend/review/reviewServer';

import { runScript } from './lib/runScript';

runScript(async () => {
  const { PROJECT_URL, PROJECT_SECRET_KEY, PROJECT_DATABASE_URL } = process.env;
  if (!PROJECT_URL || !PROJECT_SECRET_KEY || !PROJECT_DATABASE_URL) {
    throw new Error('Set PROJECT_URL, PROJECT_SECRET_KEY and PROJECT_DATABASE_URL to those of the project.');
  }
  const review = await openReviewServer({
    url: PROJECT_URL,
    secretKey: PROJECT_SECRET_KEY,
    databaseUrl: PROJECT_DATABASE_URL,
  });
  console.log(`Staff review ${review.url}\n\nPress Ctrl-C to stop.`);
});
