import { loadCaptures } from './captures';
import { loadConversations } from './conversations';
import { loadCuratedLists } from './curatedLists';
import { loadEventPages } from './eventPages';
import { loadEvents, loadGuests } from './events';
import { loadFestivalProgramme } from './festivals';
import { loadSportsParties } from './gameParties';
import { loadHospitality } from './hospitality';
import { loadCatalogPictures } from './imagery';
import { loadManagedEvents } from './managedEvents';
import { loadMembers } from './members';
import { loadMessages } from './messages';
import { loadNotifications } from './notifications';
import { loadPlaces } from './places';
import { loadProfessionalNews, loadProfessionals } from './professionals';
import { loadPulse } from './pulse';
import { loadRankingSignals } from './ranking';
import { loadRoomPlans } from './roomPlans';
import type { SampleStep } from './runner/sampleContext';
import { loadSceneStatuses } from './sceneStatuses';
import { loadSearchables } from './search';
import { loadEntityFollows, loadProfileLikes } from './social';
import { loadSports } from './sports';
import { loadVenues } from './venues';
import { loadVideoMoments } from './videoMoments';
import { loadWatchSpots } from './watchSpots';
import { loadWorldCupScenes } from './worldCup';

/** A step can use the rows of earlier steps. */
export const SAMPLE_STEPS: SampleStep[] = [
  // People and places
  loadMembers,
  loadPlaces,
  loadProfessionals,
  loadWatchSpots,
  loadVenues,

  // Events and games
  loadSports,
  loadEvents,
  loadGuests,
  loadSportsParties,
  loadWorldCupScenes,
  loadEntityFollows,
  loadEventPages,
  loadManagedEvents,
  loadProfessionalNews,
  loadCuratedLists,
  loadConversations,
  loadRoomPlans,
  loadFestivalProgramme,
  loadHospitality,
  loadRankingSignals,
  loadCatalogPictures,

  // Members' posts and messages
  loadPulse,
  loadVideoMoments,
  loadCaptures,
  loadSearchables,
  loadMessages,
  loadSceneStatuses,
  loadProfileLikes,
  loadNotifications,
];
