// Written by "npm run generate": the English texts that the app needs at its start. Do not edit.
import citiesTexts from './locales/en/cities.json';
import commonTexts from './locales/en/common.json';
import copyTexts from './locales/en/copy.json';
import eventDiscoveryDecisionTexts from './locales/en/eventDiscoveryDecision.json';
import homeTexts from './locales/en/home.json';
import interestCatalogTexts from './locales/en/interestCatalog.json';
import knownTexts from './locales/en/known.json';
import sceneCatalogTexts from './locales/en/sceneCatalog.json';
import vibeCatalogTexts from './locales/en/vibeCatalog.json';

export const bundle = {
  a11y: {
  "goBack": "Go back",
  "skipOnboarding": "Skip this step",
  "viewEventDetails": "View event details",
  "skip": "Skip"
},
  appLock: {
  "title": "Oravine is locked",
  "unlock": "Unlock",
  "signInAgain": "Sign in again",
  "refused": "That didn’t work. Try again, or sign in again."
},
  auth: {
  "biometric": {
    "prompt": "Unlock Oravine",
    "fingerprint": "your fingerprint",
    "face": "face unlock",
    "generic": "biometrics",
    "useToUnlock": "Use {{label}} to unlock Oravine on this device.",
    "timedOut": "Your session timed out. Sign in again to continue.",
    "mismatched": "This device unlock does not match your signed-in account. Sign in again."
  },
  "callbackTimedOut": "Signing in is taking longer than expected. Please try again.",
  "temporaryServiceFailureGeneric": "We couldn't complete that right now. Try again in a moment.",
  "recoverySessionMissingBody": "Open the link in your reset email on this device, or request a new one.",
  "linkMissingCredentials": "This link is incomplete. Open it straight from your email, or request a new one.",
  "linkAlreadyUsedDescription": "This link was already used, or was requested on another device. Request a new one here.",
  "resetLinkAlreadyUsedBody": "This reset link was already used, or was requested on another device. Request a new one here.",
  "linkExpiredDescription": "This link has expired or was already used. Request a new one to sign in.",
  "resetLinkExpiredBody": "This reset link has expired. Request a new one to choose a password.",
  "linkInvalidDescription": "This link isn’t valid. Request a new one to sign in.",
  "resetLinkInvalidBody": "This reset link isn’t valid. Request a new one to choose a password.",
  "profileRepairPermissionFailed": "We couldn’t open your profile. Sign out, then sign in again.",
  "profileRepairNetworkFailed": "We couldn’t reach your profile. Check your connection and try again.",
  "profileRepairConflictFailed": "Your profile was being changed somewhere else. Please try again.",
  "profileRepairTimeoutFailed": "Loading your profile is taking too long. Please try again.",
  "profileRepairRetryFailed": "We couldn’t finish setting up your profile. Please try again.",
  "service": {
    "sendingInProgress": "Already sending. One moment.",
    "verifyingInProgress": "Already checking your code. One moment.",
    "invalidEmail": "Enter a valid email address.",
    "enterVerificationCode": "Enter the code from your email.",
    "passwordTooShort": "Use at least 8 characters.",
    "passwordWeak": "That password is too easy to guess. Choose a stronger one.",
    "passwordUnchanged": "Choose a password that’s different from your current one.",
    "recoveryMismatch": "This reset link is for a different account than the one you’re signed in to.",
    "wrongCode": "That code isn’t right or no longer works. Check it, or ask for a new one.",
    "tooManyAttempts": "Too many attempts. Try again in {{seconds}}s."
  },
  "prompt": {
    "default": {
      "title": "Sign in required",
      "message": "Sign in to continue this action."
    },
    "rsvp": {
      "message": "Create your Oravine account to save your spot."
    },
    "save_event": {
      "message": "Sign in to save this event for later."
    },
    "create_event": {
      "message": "Create your account to host events on Oravine."
    },
    "edit_event": {
      "message": "Sign in to manage your event details."
    },
    "promote_event": {
      "message": "Sign in to request promotion."
    },
    "check_in": {
      "message": "Sign in to check in and help the crowd feel alive."
    },
    "follow": {
      "message": "Sign in to follow this."
    },
    "like": {
      "message": "Sign in to like this."
    },
    "comment": {
      "message": "Sign in to join the conversation."
    },
    "repost": {
      "title": "Sign in to repost",
      "message": "Create your Oravine account to repost events."
    },
    "enable_notifications": {
      "message": "Sign in to get event updates and alerts."
    },
    "claim_venue": {
      "message": "Sign in to claim and manage this venue."
    },
    "report": {
      "message": "Sign in to report this safely."
    },
    "send_message": {
      "message": "Sign in to send a direct message."
    },
    "open_unlisted_event": {
      "message": "Sign in to open this private event link."
    },
    "open_recipient_email_event": {
      "message": "Sign in with the invited email to open this private event."
    }
  },
  "legalAgreePrefix": "By continuing, you agree to our",
  "terms": "Terms",
  "legalAgreeMiddle": "and",
  "privacyPolicy": "Privacy Policy",
  "legalAgreeSuffix": ".",
  "highlights": {
    "events": "Live events",
    "crowd": "Real crowd",
    "people": "Your people"
  },
  "repair": {
    "workingTitle": "Setting up your profile",
    "workingBody": "This only takes a moment.",
    "failedTitle": "We couldn’t load your profile",
    "finishingTitle": "Your profile is almost ready",
    "signOut": "Sign out"
  },
  "temporaryServiceFailureMagicLink": "We couldn't send the sign-in link right now. Try again in a moment.",
  "temporaryServiceFailurePassword": "We couldn't sign you in right now. Try again in a moment.",
  "showPassword": "Show password",
  "hidePassword": "Hide password",
  "passwordToggleShow": "Show",
  "passwordToggleHide": "Hide",
  "sessionEnded": "Your session has ended. Sign in again to continue."
},
  cities: citiesTexts,
  cityEdition: {
  "miami": {
    "discoverTitle": "Miami, turned up",
    "discoverSubtitle": "From Wynwood walls to South Beach sunsets.",
    "artWeekTitle": "It’s Art Week",
    "artWeekSubtitle": "Fairs, openings and the parties after."
  }
},
  comments: {
  "reported": "Thanks. We’ll take a look.",
  "alreadyReported": "You already reported this comment.",
  "sendFailure": {
    "generic": "Your comment wasn’t sent. Please try again later.",
    "policy": "That message includes words not allowed on Oravine. Edit it and try again.",
    "access": "You don't have access to this conversation.",
    "reply": "That reply target is no longer available in this conversation.",
    "session": "Sign in again to send this comment.",
    "unavailable": "Comments aren’t available right now.",
    "connection": "Your comment wasn’t sent. Check your connection and try again.",
    "input": "Check your comment and try again."
  }
},
  common: commonTexts,
  copy: copyTexts,
  create: {
  "creatorState": {
    "media": {
      "published": {
        "title": "Published",
        "subtitle": "Your media is live."
      },
      "rejected": {
        "title": "Not approved",
        "subtitle": "This media doesn’t meet our community guidelines."
      },
      "review": {
        "title": "In review",
        "subtitle": "Our team is taking a look before it goes live."
      },
      "failed": {
        "title": "Upload didn’t finish",
        "subtitle": "Something went wrong. Try uploading it again."
      },
      "processing": {
        "title": "Processing",
        "subtitle": "We’re getting your media ready. It will appear as soon as it’s done."
      }
    }
  },
  "statusBadge": {
    "published": "Published",
    "pendingReview": "Pending review",
    "rejected": "Rejected",
    "removed": "Removed",
    "draft": "Draft",
    "created": "Created",
    "soldOut": "Sold out",
    "live": "Happening now",
    "startingSoon": "Starting soon",
    "needsReview": "In review",
    "cancelled": "Cancelled",
    "postponed": "Postponed",
    "full": "Full",
    "ended": "Ended",
    "scheduled": "Scheduled",
    "merged": "Merged"
  },
  "mediaErrors": {
    "signIn": "Sign in to upload media.",
    "fileTooLarge": "This file is too large. The limit is 25 MB.",
    "uploadIncomplete": "The upload did not finish. Try again.",
    "cancelled": "Publish was cancelled.",
    "uploadFailed": "Could not upload this file. Check your connection and try again.",
    "emptyFile": "This file is empty. Choose another one.",
    "wrongType": "This kind of file cannot be published. Choose a photo, or an MP4 or MOV video.",
    "tooManyWaiting": "You have 100 uploads waiting for review. You can add more once some of them are approved."
  },
  "publishing": {
    "eventClosed": "This event is no longer open to you, so you can’t post to it.",
    "failed": {
      "event": "Your event wasn’t saved",
      "pulse_post": "Your update wasn’t posted",
      "pulse_clip": "Your photo or video wasn’t posted"
    },
    "open": "Open draft",
    "eventOpened": "The host has made this event public, so everyone could see this. Try again if you still want to share it."
  },
  "addOns": {
    "title": "Add-ons",
    "subtitle": "Tell guests what they need to know.",
    "capacity": "Capacity",
    "cost": "Cost",
    "link": "Event link",
    "rsvpDeadline": "RSVP deadline",
    "playlist": "Playlist",
    "dressCode": "Dress code",
    "pickDeadline": "Choose a day"
  },
  "vibes": {
    "addOneA11y": "Add “{{tag}}”",
    "noMatches": "No vibes match",
    "showFewer": "Show fewer",
    "tags": {
      "loud_crowd": "loud crowd",
      "bar_watch": "bar watch",
      "rooftop": "rooftop",
      "social": "social",
      "game_day": "game day",
      "dj_set": "dj set",
      "after_dark": "after dark",
      "dance": "dance",
      "dressy": "dressy",
      "high_energy": "high energy",
      "live_music": "live music",
      "concert": "concert",
      "open_mic": "open mic",
      "foodie": "foodie",
      "casual": "casual",
      "outdoor": "outdoor",
      "tasting": "tasting",
      "pop-up": "pop-up",
      "team_spirit": "team spirit",
      "watch_party": "watch party",
      "community": "community",
      "pregame": "pregame",
      "family_friendly": "family friendly",
      "creative": "creative",
      "local": "local",
      "meetup": "meetup",
      "networking": "networking",
      "world_cup": "world cup",
      "fan_meetup": "fan meetup",
      "supporters": "supporters",
      "chill": "chill",
      "latin": "latin",
      "afrobeats": "afrobeats",
      "reggaeton": "reggaeton",
      "indoor": "indoor",
      "late_night": "late night",
      "day_party": "day party",
      "wellness": "wellness",
      "artsy": "artsy",
      "food_trucks": "food trucks",
      "free_entry": "free entry"
    }
  }
},
  curatedLists: {
  "homeSectionTitleInCity": "Lists for {{city}}",
  "homeSectionTitle": "Lists near you",
  "discoveryGenre": {
    "music": "Music",
    "nightlife": "Nightlife",
    "food": "Food",
    "fitness": "Fitness & Wellness",
    "sports": "Sports",
    "arts": "Arts",
    "community": "Community",
    "family": "Family",
    "watch_party": "Watch parties",
    "fan_zone": "Fan zones"
  },
  "eventFestivals": "Festivals",
  "directoryEntry": "Explore curated lists by location",
  "directoryEntryHint": "Local guides and recommendations"
},
  discovery: {
  "yourArea": "your area",
  "timeFilter": {
    "nothingNow": "Nothing happening right now",
    "nothingToday": "No events happening today",
    "laterToday_one": "{{count}} event is happening later today.",
    "laterToday_other": "{{count}} events are happening later today.",
    "upcoming_one": "{{count}} upcoming event is available.",
    "upcoming_other": "{{count}} upcoming events are available.",
    "showToday": "Show Happening Today",
    "showAll": "Show All Events",
    "reset": "Reset Filters"
  }
},
  displayTags: {
  "community": "Community",
  "sports": "Sports",
  "music": "Music",
  "nightlife": "Nightlife"
},
  dm: {
  "sceneReply": {
    "unavailableTitle": "Reply not sent",
    "partialSend": "Your comment was posted, but this member isn’t taking direct messages from you.",
    "partialSendRetry": "Your comment was posted, but the direct message wasn’t sent. Send again to finish it.",
    "placeholder": "Add a comment...",
    "signInPlaceholder": "Sign in to add a comment...",
    "sent": "Message sent",
    "commentPosted": "Comment posted",
    "failed": "Couldn't post comment. Try again.",
    "sceneGone": "This scene is no longer available."
  }
},
  entityProfile: {
  "partners": {
    "title": "Local partners",
    "exploreLabel": "Explore {{name}}"
  },
  "editorial": {
    "partner": "Partner"
  },
  "claimFailedTitle": "Couldn’t claim this profile"
},
  errors: {
  "couldNotLoad": "Couldn’t load that",
  "somethingWrongEyebrow": "Unexpected error",
  "somethingWrong": "Something went wrong",
  "somethingWrongHint": "This screen ran into a problem. Try again, or head back home.",
  "somethingWrongHome": "Go home",
  "noConnectionTitle": "No connection",
  "noConnectionHint": "This screen opens as soon as you’re connected again.",
  "pageNotFoundEyebrow": "Not found",
  "pageNotFoundTitle": "We can’t find that page",
  "pageNotFoundMessage": "The link may be broken, or the page may have moved.",
  "pageNotFoundHome": "Go home",
  "notAvailableTitle": "Not available",
  "eventUnavailableMessage": "This event may have ended or been removed, or the link is broken.",
  "eventUnavailableTitle": "Event unavailable",
  "cameraOpenFailed": "The camera couldn’t open",
  "goBackAndRetry": "Go back and try again.",
  "conversationLoadFailed": "This conversation could not be shown",
  "superBowlArchivedTitle": "The Super Bowl is over",
  "superBowlArchivedMessage": "Thanks for being part of it. There is always something else going on.",
  "superBowlArchivedBack": "Back",
  "unansweredTitle": "Not confirmed",
  "unanswered": "We didn’t hear back, so this may have worked. Check your connection, and try again if it didn’t."
},
  eventCard: {
  "moreTimes_one": "+{{count}} more time",
  "moreTimes_other": "+{{count}} more times",
  "crowd": {
    "going_one": "{{people}} going",
    "going_other": "{{people}} going",
    "maybe": "{{people}} maybe",
    "hereNow": "{{people}} here"
  },
  "categories": {
    "sports": "Sports",
    "fitness": "Fitness",
    "family": "Family",
    "art": "Arts",
    "music": "Music",
    "food": "Food & drink",
    "nightlife": "Nightlife",
    "community": "Community",
    "festival": "Festival",
    "watch_party": "Watch party",
    "fan_zone": "Fan zone",
    "general_event": "General event",
    "fan_meetup": "Fan meetup"
  }
},
  eventDetail: {
  "curatedBy": "Curated by {{name}}",
  "credit": {
    "fromSource": "From",
    "title": "Behind the event",
    "host": "Host",
    "venue": "Venue",
    "series": "Part of a series",
    "partner": "Approved Oravine partner",
    "referrals": "RSVPs through your link",
    "hostedBy": "Hosted by",
    "promotedBy": "Promoted by",
    "producedBy": "Produced by",
    "presentedBy": "Presented by",
    "coPresentedBy": "Co-presented by",
    "curatedBy": "Curated by",
    "featuredBy": "Featured by",
    "submittedBy": "Submitted by",
    "foundVia": "Found via",
    "shareLink": "Share your promoter link"
  },
  "extras": {
    "title": "Good to know",
    "cost": "Cost: {{value}}",
    "dressCode": "Dress code: {{value}}",
    "capacity": "Capacity: {{value}}",
    "rsvpBy": "RSVP by {{value}}",
    "playlist": "Open the playlist",
    "eventLink": "Open the event link",
    "cohosts_one": "Co-host: {{names}}",
    "cohosts_other": "Co-hosts: {{names}}"
  },
  "bar": {
    "save": "Save",
    "like": "Like",
    "repost": "Repost",
    "going": "I’m going",
    "waitlist": "Waitlist",
    "failed": "That didn’t go through. Try again.",
    "share": "Share"
  },
  "errors": {
    "saveRsvp": "Couldn’t save your RSVP",
    "cancelRsvp": "Couldn’t cancel your RSVP",
    "checkIn": "Could not check in. Try again."
  },
  "report": {
    "title": "Report this event",
    "body": "What’s wrong with it? The host won’t know who reported it.",
    "spam": "Spam or scam",
    "safety": "Safety concern",
    "childSafety": "Child safety",
    "incorrect": "Incorrect information",
    "failedTitle": "Report not sent",
    "alreadySubmittedTitle": "Already reported",
    "alreadySubmittedBody": "We already have your report of this event.",
    "submittedTitle": "Report sent",
    "submittedBody": "Thank you. We’ll take a look."
  },
  "toast": {
    "saveFailed": "Couldn’t save the event. Try again."
  }
},
  eventDiscoveryDecision: eventDiscoveryDecisionTexts,
  eventFeatures: {
  "verifiedVenue": "Verified venue"
},
  eventPlanningHub: {
  "choices": {
    "going": "Going",
    "maybe": "Maybe"
  }
},
  eventRoom: {
  "plans": {
    "start": "Make a plan",
    "emptyTitle": "No plans yet",
    "emptyBody": "Share a ride, grab food before, or pick a spot to meet.",
    "kind": "What’s the plan?",
    "title": "Title (optional)",
    "details": "Details (optional)",
    "meetingPoint": "Meeting point",
    "meetingPointHint": "Pick a public place that is easy to find.",
    "meetingPointRequired": "Say where to meet.",
    "groupSize": "Group size (optional)",
    "groupSizeInvalid": "Enter a number from {{min}} to {{max}}.",
    "when": "When are you meeting?",
    "post": "Post plan",
    "removeTitle": "Remove this plan?",
    "audience": {
      "event": "Everyone",
      "followers": "My followers",
      "private": "Only me"
    },
    "audienceLabel": "Who sees this plan",
    "untitled": "Plan"
  }
},
  events: {
  "trustBadges": {
    "verification_pending": "Verification Pending",
    "pending_review": "Pending Review",
    "user_event": "Community submitted",
    "community_event": "Community submitted",
    "community_confirmed": "Community Confirmed",
    "verified_host": "Official source",
    "venue_verified": "Verified venue",
    "partner_spot": "Partner",
    "official_fan_zone": "Official source"
  },
  "invite": {
    "title": "Invite people",
    "search": "Search people to invite",
    "loadFailed": "Some people couldn’t be loaded.",
    "failed_one": "{{count}} invitation wasn’t sent",
    "failed_other": "{{count}} invitations weren’t sent",
    "emptyTitle": "No one found",
    "emptyBody": "Search by name or username.",
    "inviterFallback": "A friend",
    "alreadyGoingToast": "They're already going",
    "inviteSentToast": "Invitation sent",
    "buttonRetry": "Retry",
    "buttonInvite": "Invite",
    "buttonGoing": "Going",
    "buttonSent": "Invited",
    "reason": {
      "mutual": "You follow each other",
      "following": "You follow them",
      "follower": "Follows you",
      "recentlyMessaged": "Recent chat",
      "previouslyInvited": "Invited before",
      "nearby": "In your city",
      "suggested": "Suggested for you",
      "search": "On Oravine"
    },
    "section": {
      "suggested": "Suggested",
      "following": "Following",
      "followers": "Followers",
      "recent": "Recent",
      "nearby": "Nearby",
      "search": "Search results"
    }
  },
  "eventRoomPlanPregame": "Pregame",
  "eventRoomPlanMeetEntrance": "Meet at entrance",
  "eventRoomPlanRideshare": "Rideshare",
  "eventRoomPlanFoodBefore": "Food before",
  "eventRoomPlanAfterparty": "Afterparty",
  "eventRoomPlanMeetup": "Group meetup",
  "eventRoomPlanGoingAlone": "Going alone — link up",
  "eventRoomPlanOther": "Other"
},
  festivalHub: {
  "viewSchedule": "View Schedule",
  "liveNow": "LIVE NOW",
  "upNext": "Up Next",
  "saveFailed": "Couldn’t update your saved sets. Try again."
},
  follow: {
  "failure": {
    "user": {
      "title": "Couldn't follow this person",
      "message": "Couldn't follow this person. Please try again."
    },
    "team": {
      "title": "Couldn't update team",
      "message": "Couldn't update team. Please try again."
    },
    "venue": {
      "title": "Couldn't update venue follow",
      "message": "Couldn't follow this venue. Please try again."
    },
    "organizer": {
      "title": "Couldn't update organizer follow",
      "message": "Couldn't follow this organizer. Please try again."
    },
    "artist": {
      "title": "Couldn't update artist follow",
      "message": "Couldn't follow this artist. Please try again."
    },
    "event_series": {
      "title": "Couldn't update series follow",
      "message": "Couldn't follow this series. Please try again."
    },
    "scene": {
      "title": "Couldn't update scene follow",
      "message": "Couldn't follow this scene. Please try again."
    },
    "profile": {
      "title": "Couldn't update profile follow",
      "message": "Couldn't follow this profile. Please try again."
    }
  },
  "toastFollowError": "Couldn’t follow. Please try again later.",
  "toastFollowing": "Following",
  "toastUnfollowed": "Unfollowed",
  "updateFailed": "Couldn't update follow. Please try again."
},
  following: {
  "contextFromFollow": "Because you follow {{name}}",
  "reasons": {
    "suggested": "Suggested for you",
    "yourTeam": "One of your teams",
    "localTeam": "Based in your selected city",
    "yourTeams": "Also follows your teams",
    "sameEvent": "Going to the same event",
    "nearYou": "Fan near you",
    "mayKnow": "Fan you may know",
    "activeHere": "Active in your city",
    "inContacts": "In your contacts",
    "yourScene": "Matches your scene",
    "yourInterests": "Matches your interests",
    "nearbyVenue": "Venue with events near you",
    "hostsYourScene": "Hosts scenes like yours",
    "hostsEvents": "Hosts events you may like",
    "nearbyArtist": "Artist performing near you",
    "mutual_one": "{{count}} mutual follow",
    "mutual_other": "{{count}} mutual follows",
    "alsoFollows": "Also follows {{name}}",
    "activeIn": "Active in {{name}}",
    "popularIn": "Popular in {{name}}",
    "visitingIn": "In {{name}}"
  }
},
  guestHub: {
  "statusGoing": "Going",
  "statusMaybe": "Maybe",
  "statusOnthewaitlist": "On the waitlist",
  "statusAwaitinghostapproval": "Awaiting host approval",
  "statusRequestnotapproved": "Request not approved",
  "statusNoresponseyet": "No response yet",
  "statusNotgoing": "Not going",
  "ownGoing": "Going",
  "ownNotgoing": "Not going"
},
  home: homeTexts,
  inbox: {
  "startConversation": "Start a conversation",
  "ownPreview": "You: {{text}}",
  "openA11y": "Messages",
  "openUnreadA11y_one": "Messages, {{count}} unread",
  "openUnreadA11y_other": "Messages, {{count}} unread",
  "sharedEvent": "Shared an event: {{title}}"
},
  interestCatalog: interestCatalogTexts,
  known: knownTexts,
  language: {
  "profileLanguages": {
    "en": "English",
    "es": "Spanish",
    "fr": "French",
    "pt": "Portuguese",
    "de": "German",
    "it": "Italian",
    "ar": "Arabic",
    "ko": "Korean",
    "ja": "Japanese",
    "zh": "Chinese",
    "hi": "Hindi",
    "pl": "Polish",
    "nl": "Dutch",
    "tr": "Turkish"
  },
  "chooseTitle": "Choose your language",
  "chooseSubtitle": "Pick your preferred app language. You can change this later in settings."
},
  location: {
  "metroFallback": {
    "title": "No events right in {{area}} yet",
    "body": "Showing nearby {{metro}} activity.",
    "thisArea": "this area",
    "yourArea": "your area"
  },
  "arrival": {
    "title": "Welcome to {{city}}",
    "body": "Looks like you’re in {{city}}, but you’re browsing {{discoveryCity}}.",
    "returnTitle": "Back in {{city}}?",
    "returnBody": "You’re still exploring {{discoveryCity}}.",
    "explore": "Explore here",
    "returnAction": "Show my city",
    "travel": "Set trip dates",
    "dismiss": "Dismiss suggestion"
  },
  "banner": {
    "cityPrompt": "Where should we look? Use your location or choose a city.",
    "showingSelectedCity": "Location is off. Showing scenes for {{city}}.",
    "showingCityShort": "Showing {{city}}",
    "finding": "Finding your city…",
    "offMessage": "Location is off. You can still browse, but Pulse works better with location.",
    "undeterminedMessage": "Enable location for nearby events and a more relevant Pulse. Your exact position is not shared automatically.",
    "openSettings": "Open Settings",
    "turnOn": "Turn on location",
    "turnOnA11y": "Turn on location",
    "useMyLocation": "Use my location",
    "chooseCity": "Choose a city",
    "cityPlaceholder": "Search cities",
    "deniedHelp": "Location isn’t allowed. You can allow it for Oravine in your settings.",
    "unavailableHelp": "Location isn’t available right now. Try again in a moment.",
    "showingNearest": "We’re not in {{city}} yet. Showing {{nearest}}, the nearest city."
  }
},
  majorSports: {
  "officialSchedule": "Official schedule",
  "officialLeaderboard": "Official leaderboard",
  "officialTeeTimes": "Official tee times",
  "sports": {
    "tennis": "Tennis",
    "golf": "Golf",
    "football": "Football",
    "baseball": "Baseball",
    "basketball": "Basketball",
    "hockey": "Hockey"
  },
  "status": {
    "upcoming": "Upcoming",
    "seasonActive": "In season",
    "scheduled": "Scheduled",
    "happeningNow": "Happening now",
    "complete": "Complete",
    "startsTomorrow": "Starts tomorrow"
  },
  "usOpen": {
    "dateLabel": "Aug 23 – Sep 13, 2026",
    "statusNow": "Happening now",
    "sessions": {
      "fanWeek": "Fan Week opens",
      "draw": "Singles draw",
      "fanWeekFinale": "Fan Week finale",
      "round1": "First round",
      "round2": "Second round",
      "round3": "Third round",
      "round4": "Round of 16",
      "quarterfinals": "Quarterfinals",
      "semifinals": "Semifinals",
      "womensFinal": "Women’s final",
      "mensFinal": "Men’s final"
    }
  },
  "tourChampionship": {
    "dateLabel": "Aug 27 – 30, 2026",
    "statusTomorrow": "Starts tomorrow"
  },
  "nfl": {
    "dateLabel": "2026–27 season",
    "statusPreseason": "Preseason",
    "dateLabelRegularSeason": "2026–27 season"
  },
  "baseball": {
    "dateLabel": "2026 season"
  },
  "basketball": {
    "dateLabel": "2026–27 season"
  },
  "hockey": {
    "dateLabel": "2026–27 season"
  },
  "marchMadness": {
    "dates": "Mar 14 – Apr 5, 2027",
    "description": "Three weeks of college basketball, ending in Detroit. Find where your city is watching."
  },
  "euro": {
    "dates": "Jun 9 – Jul 9, 2028",
    "description": "Europe’s national teams meet in the UK and Ireland, from Cardiff to the final at Wembley."
  },
  "olympics": {
    "title": "LA28 Olympic Games",
    "dates": "Jul 14 – 30, 2028",
    "description": "The Summer Games return to Los Angeles. Find places to watch and celebrate together."
  }
},
  notifications: {
  "bellA11y": "Notifications",
  "bellUnreadA11y_one": "Notifications, {{count}} unread",
  "bellUnreadA11y_other": "Notifications, {{count}} unread",
  "countdown": {
    "minutes": "{{count}} MIN",
    "hours": "{{count}} HR",
    "days": "{{count}} DAY"
  },
  "reminder": {
    "title": "Event reminder",
    "startingSoon": "Starting soon",
    "unnamedEvent": "Your event",
    "soon": "{{name}} is coming up soon",
    "started": "{{name}} already started",
    "inHours_one": "{{name}} starts in about {{count}} hour",
    "inHours_other": "{{name}} starts in about {{count}} hours",
    "inMinutes_one": "{{name}} starts in about {{count}} minute",
    "inMinutes_other": "{{name}} starts in about {{count}} minutes"
  },
  "fallback": {
    "generic": {
      "title": "New notification",
      "body": "There’s something new for you."
    },
    "system": {
      "title": "Welcome to Oravine",
      "body": "Find events, live highlights, and watch parties near you."
    },
    "invite": {
      "title": "You’re invited",
      "body": "Someone invited you to an event."
    },
    "eventUpdate": {
      "title": "Event update",
      "body": "Something changed at one of your events."
    },
    "savedEvent": {
      "title": "Saved event",
      "body": "There’s news about an event you saved."
    },
    "rsvpActivity": {
      "title": "RSVP activity",
      "body": "Someone responded to one of your events."
    },
    "followingActivity": {
      "title": "New activity",
      "body": "There’s something new from people you know."
    },
    "ownedEvent": {
      "title": "Your event",
      "body": "There’s news about an event you host."
    },
    "verification": {
      "title": "Review update",
      "body": "There’s news about something you submitted."
    },
    "pulseAlert": {
      "title": "Happening near you",
      "body": "Something is gaining momentum nearby."
    },
    "reminder": {
      "title": "Event reminder",
      "body": "One of your events is coming up."
    },
    "dmMessage": {
      "title": "New message",
      "body": "You have a new message."
    },
    "goLiveStarted": {
      "title": "Live now",
      "body": "Someone just went live."
    },
    "goLiveClipAdded": {
      "title": "New clip",
      "body": "A clip was added to a live scene."
    },
    "majorEventAnnouncement": {
      "title": "Something big is coming",
      "body": "See what’s planned around you."
    },
    "worldCupStarted": {
      "title": "Matchday is on",
      "body": "Find watch parties and fan meetups near you."
    },
    "appUpdate": {
      "title": "Oravine has an update",
      "body": "See what’s new in the app."
    },
    "teamMatchSoon": {
      "title": "Match starting soon",
      "body": "A match you follow kicks off soon."
    }
  },
  "gate": {
    "loadErrorTitle": "Couldn’t load your notifications",
    "loadErrorBody": "Check your connection and try again.",
    "retryLabel": "Try again"
  },
  "intelligence": {
    "holidays": {
      "valentinesDay": "Valentine’s Day",
      "stPatricksDay": "St. Patrick’s Day",
      "cincoDeMayo": "Cinco de Mayo",
      "usMemorialDay": "Memorial Day",
      "juneteenth": "Juneteenth",
      "pride": "Pride",
      "usIndependenceDay": "Independence Day",
      "usLaborDay": "Labor Day",
      "halloween": "Halloween",
      "thanksgiving": "Thanksgiving",
      "christmas": "Christmas",
      "usNewYearsEve": "New Year’s Eve"
    },
    "holiday": {
      "today": "It’s {{holiday}}",
      "soon_one": "{{holiday}} is tomorrow",
      "soon_other": "{{holiday}} is in {{count}} days",
      "body": "See what’s planned around you, or plan something yourself."
    },
    "travel": {
      "title": "This weekend in {{city}}",
      "body_one": "{{count}} event is waiting for you.",
      "body_other": "{{count}} events are waiting for you."
    },
    "match": {
      "title": "Your team’s next match"
    },
    "creator": {
      "title": "Host your first event",
      "body": "All you really need is a place and a time."
    },
    "travelMode": {
      "title": "Going away soon?",
      "body": "Travel Mode shows what’s on where you’re headed."
    },
    "heat": {
      "body": "See what’s planned, or host something yourself."
    }
  }
},
  onboarding: {
  "languageCulture": {
    "cultureOptions": {
      "culture-latam": "Latin American",
      "culture-euro-football": "Spanish / European football culture",
      "culture-brazilian-pt": "Brazilian / Portuguese-speaking",
      "culture-caribbean": "Caribbean",
      "culture-african-diaspora": "African diaspora",
      "culture-asian-football": "Asian football culture",
      "culture-middle-eastern": "Middle Eastern",
      "culture-euro-nightlife": "European nightlife",
      "culture-nyc-local": "Local scene insider",
      "culture-jersey-local": "Neighborhood regular",
      "culture-intl-students": "International students",
      "culture-expats": "Expats",
      "culture-family-friendly": "Family-friendly",
      "culture-lgbtq-friendly": "LGBTQ+ friendly",
      "culture-women-led": "Women-led spaces"
    },
    "title": "Feel at home",
    "subtitle": "Tell us your languages and your communities. It’s all optional.",
    "languages": "Languages",
    "culture": "Culture and community"
  },
  "getStarted": "Get started",
  "signIn": "I already have an account",
  "welcomeDescription": "What’s on tonight, and who’s already there.",
  "v6Welcome": {
    "title": "Find your scene",
    "discover": {
      "title": "Discover what’s live",
      "body": "Shows, games and nights out near you."
    },
    "plans": {
      "title": "Make plans together",
      "body": "See who’s going and bring your people."
    },
    "create": {
      "title": "Start something",
      "body": "Host an event or share the moment."
    }
  }
},
  outcomes: {
  "travelCityRequired": "City is required when Travel Mode is enabled.",
  "travelStartInvalid": "Select a valid start date.",
  "travelStartPast": "Start date cannot be before today.",
  "travelEndInvalid": "Select a valid end date.",
  "travelEndBeforeStart": "End date must be on or after start date.",
  "travelTooLong": "Travel Mode can be set for up to {{days}} days.",
  "rsvpClosed": "RSVP for this event has closed.",
  "eventFull": "This event is full.",
  "rsvpUnconfirmed": "Your RSVP wasn’t saved. Access to this event may have changed.",
  "profileSaveFailed": "Could not save your profile. Please try again.",
  "privacySaveFailed": "Could not save your privacy settings. Please try again.",
  "profilePrivateShareDenied": "Only a profile that everyone can open can be shared. You choose who can open yours under Privacy.",
  "usernameRequired": "Username is required.",
  "usernameTooShort": "Usernames must be at least {{min}} characters.",
  "usernameTooLong": "Usernames must be {{max}} characters or fewer.",
  "usernameCharacters": "Use only lowercase letters, numbers, and underscores.",
  "usernameReserved": "That username is reserved.",
  "usernameTaken": "That username is already taken.",
  "usernameInvalid": "Invalid username.",
  "usernameCurrent": "Current username",
  "avatarChoose": "Choose a photo from your library to upload.",
  "avatarWrongType": "This image type is not supported for profile photos.",
  "avatarTooLarge": "Profile photos must be 5MB or smaller.",
  "avatarNotStored": "Could not upload avatar right now. Your current photo is unchanged.",
  "avatarNotRead": "Could not upload avatar right now. Your photo stays on this device.",
  "coverChoose": "Choose a cover photo from your library first.",
  "coverWrongType": "This image type is not supported for cover photos.",
  "coverTooLarge": "Cover photos must be 5MB or smaller.",
  "coverNotStored": "Could not upload cover right now. Your current photo is unchanged.",
  "coverNotRead": "Could not upload cover right now. Your photo stays on this device.",
  "photoNotSubmitted": "Could not submit your photo for review. Your current photo is unchanged.",
  "uploadDenied": "Could not upload this file. Please try again.",
  "uploadFailed": "Could not upload this file. Try again.",
  "uploadUnavailable": "Upload is not available yet. Please try again later.",
  "blockedUsersNotLoaded": "Could not load blocked users.",
  "blockNotVerified": "Could not verify blocked user status.",
  "reportingDisabled": "Reporting is not enabled in this build yet.",
  "reportNotSubmitted": "Could not submit report. Try again.",
  "reportUnconfirmed": "Could not confirm your report. Please check before trying again.",
  "reportOtherAccount": "Could not confirm your report for this account.",
  "authNetwork": "We couldn't reach Oravine. Check your connection and try again.",
  "authInvalidPassword": "Invalid password.",
  "authInvalidEmail": "Invalid email.",
  "authEmailNotConfirmed": "Confirm your email from the inbox link, then try again.",
  "authInviteOnly": "Oravine beta is invite-only. Use the email invited through TestFlight or contact the Oravine team.",
  "authBetaCheckFailed": "Could not verify beta access right now. Try again in a moment.",
  "authSwitchFailed": "We could not switch accounts safely. Please try signing in again.",
  "authNoAccount": "No account found for this email. Create an account instead.",
  "authProfileNotSetUp": "We signed you in, but could not finish setting up your profile. Try again.",
  "authActionUnavailable": "That action is no longer available. Please try again from the event screen.",
  "onboardingIdentityRequired": "Add your display name and handle before finishing onboarding.",
  "pulseThisEventIsNotAvailableFor": "This event is not available for RSVP yet.",
  "pulseYouAreReportingTooQuicklyTry": "You are reporting too quickly. Try again in a few minutes.",
  "pulseReportsAreOnlyAvailableForPublished": "Reports are only available for published backend events right now.",
  "pulseCouldNotLoadThisLiveSession": "Could not load this live session. Try again.",
  "pulseCouldNotLoadTheLiveClip": "Could not load the live clip. Try again.",
  "pulseLiveSessionNotFound": "Live session not found.",
  "pulseYouCanOnlyEndYourOwn": "You can only end your own live session.",
  "commentMediaSize": "Media must be 10MB or smaller.",
  "commentMediaUpload": "Could not upload this media. Try again.",
  "commentMediaType": "This media type is not supported.",
  "commentReportFailed": "Could not submit this report. Please try again.",
  "reportReasonRequired": "Choose a reason for this report.",
  "blockedWords": "That message includes words not allowed on Oravine. Edit it and try again.",
  "guestHubMissing": "Guest Hub is not available for this event yet.",
  "guestHubDenied": "Your access changed. Refresh this event or sign in again.",
  "guestHubTooManyNames": "Add no more names than your plus-one count.",
  "guestHubFailed": "Could not complete this action. Refresh the event and try again.",
  "actionNotAvailable": "This action is not available yet.",
  "actionNotOnDatabase": "This action is not available on the current database yet.",
  "featureNotAvailable": "This feature is not available yet.",
  "couldNotConnect": "We couldn't connect right now.",
  "couldNotComplete": "We couldn't complete this right now.",
  "couldNotLoad": "We couldn't load this right now.",
  "couldNotSave": "Couldn't save right now. Please try again.",
  "actionRefused": "Couldn't complete this action. Please try again.",
  "signInToContinue": "Sign in to continue.",
  "signInToSync": "Sign in with a real account to sync this action.",
  "checkInput": "Please check your input and try again.",
  "contentGone": "This content is no longer available.",
  "screenGone": "This screen is no longer available.",
  "waitAMoment": "Please wait a moment and try again.",
  "usingOfflineData": "Using offline data for now.",
  "unknownFailure": "Something went wrong.",
  "savingDisabled": "Saving is not enabled in this build yet.",
  "profileSyncDisabled": "Profile sync is not enabled in this build yet.",
  "linkIncomplete": "This link is incomplete.",
  "loadedIncorrectly": "Something loaded incorrectly.",
  "screenSlow": "This screen is taking longer than expected.",
  "takingTooLong": "This is taking too long. Please try again.",
  "noAccessYet": "You don't have access to this yet.",
  "imageUnavailable": "Image unavailable.",
  "notSavedLocally": "Your changes may not have been saved locally.",
  "conversationNoAccess": "You don't have access to this conversation.",
  "conversationArchived": "This conversation has been archived.",
  "replyTargetGone": "That reply target is no longer available in this conversation.",
  "commentsDisabled": "Comments are not enabled in this build yet.",
  "commentEmpty": "Add a comment before posting.",
  "commentsNotReady": "This event is not ready for comments yet.",
  "commentPhotoNotAttached": "Couldn't attach this photo. Please try again.",
  "commentNotDeleted": "Couldn't delete this comment right now. Please try again.",
  "commentDeletionUnconfirmed": "Couldn't confirm this comment was deleted. Please refresh and try again.",
  "commentNotReported": "Could not submit this report.",
  "commentReportsUnavailable": "Reporting comments is not available yet.",
  "reportNotConfirmed": "Could not confirm your report. Please try again.",
  "followingDisabled": "Following is not enabled in this build yet.",
  "dmUnavailable": "This user is not available to message yet.",
  "dmBlocked": "You cannot message this user.",
  "dmStartFailed": "We could not start this chat. Try again.",
  "wordsRefused": "Some of these words are not allowed here.",
  "nameLooksOfficial": "This name looks like an official account. Leave out “Oravine”, check marks and titles such as “Support”. If it’s your own name, add your last name.",
  "nameHasAddress": "A name can’t contain a web address.",
  "dmImageType": "This image type is not supported.",
  "dmImageSize": "Photos must be 10MB or smaller.",
  "dmImageUpload": "Could not upload this photo. Try again.",
  "dmImageReview": "Couldn't finish sending this photo. Please try again.",
  "dmVideoType": "This video type is not supported.",
  "dmVideoSize": "Videos must be 10MB or smaller.",
  "dmVideoUpload": "Could not upload this video. Try again.",
  "dmVideoReview": "Couldn't finish sending this video. Please try again.",
  "dmVoiceSize": "Voice messages must be 10MB or smaller.",
  "dmVoiceUpload": "Could not send this voice message. Try again.",
  "dmVoiceEmpty": "The recording was empty. Try recording again.",
  "dmThreadNotLoaded": "We couldn't load this conversation right now.",
  "guestRequestChanged": "This guest now wants to bring more people. Look again before you approve.",
  "checkInDisabled": "Check-in is not enabled in this build yet.",
  "likesDisabled": "Likes are not enabled in this build yet.",
  "likeFailed": "Couldn't like this right now. Please try again.",
  "unlikeFailed": "Couldn't unlike this right now. Please try again.",
  "repostsDisabled": "Reposts are not enabled in this build yet.",
  "repostFailed": "Couldn't repost this right now. Please try again.",
  "repostNotRemoved": "Couldn't remove this repost right now. Please try again.",
  "avatarDisabled": "Avatar upload is not enabled in this build yet.",
  "statusNotPosted": "Couldn't post your status. Please try again.",
  "reportWithoutNotes": "This report form cannot include notes yet.",
  "publishingDisabled": "Publishing is not enabled in this build yet.",
  "avatarInReview": "Profile photo submitted for review. Your current photo remains visible.",
  "coverInReview": "Cover photo submitted for review. Your current photo remains visible.",
  "dmReservedBeginning": "A message can’t start with “test-”, “debug-”, “verify-” or “seed-”. Try a different start.",
  "guestRequestAnswered": "Another host has already answered this request.",
  "tooOften": "You’ve done this very often. You can do it again from {{time}}.",
  "guestRequestGone": "This request isn’t available anymore."
},
  professional: {
  "refusals": {
    "signInToClaimVenue": "Sign in to claim this venue.",
    "venueClaimed": "This venue is already claimed.",
    "notAVenue": "Only venue profiles can be claimed here.",
    "venueNotLinked": "This venue is not linked to a place yet.",
    "venueNotActive": "This venue profile is not active.",
    "venueNotFound": "Venue not found.",
    "notVenueOwner": "Only the venue owner can edit this profile.",
    "signInToClaimProfile": "Sign in to claim this profile.",
    "profileClaimed": "This profile is already claimed.",
    "typeNotClaimable": "This profile type cannot be claimed here.",
    "organizerNotLinked": "This organizer is not linked yet.",
    "profileNotActive": "This profile is not active.",
    "profileNotFound": "Profile not found.",
    "notProfileOwner": "Only the profile owner can edit this.",
    "words": "Some of these words are not allowed here.",
    "claimFailed": "Could not submit this claim.",
    "profileClaimFailed": "Could not claim this profile.",
    "updateFailed": "Could not update profile.",
    "signIn": "Sign in to continue.",
    "organizationExists": "This organization already exists — search for it instead of adding it again.",
    "organizationAwaitsReview": "Somebody has already asked us to add this organization. You can claim it here once our team has approved it.",
    "organizationInDirectory": "This organization already exists in our canonical directory — search for it instead.",
    "organizationName": "Add a name for the organization.",
    "pilotOnly": "Promoter tools are in a limited pilot right now — you don’t have access yet.",
    "organizationClaimed": "This organization is already claimed.",
    "notClaimableHere": "This profile can’t be claimed here.",
    "organizationNotActive": "This organization profile is not active.",
    "organizationNotFound": "Organization not found.",
    "searchFailed": "Could not search organizations. Try again.",
    "addOrganizationFailed": "Could not add this organization.",
    "noAccessRequests": "This organization does not support staff access requests yet.",
    "requestsUnknown": "Could not check existing requests. Try again.",
    "requestApproved": "This organization already approved your request.",
    "requestFailed": "Could not submit the access request. Try again.",
    "signInToPromote": "Sign in to activate a promoter profile.",
    "promoterName": "Add a name for your promoter profile.",
    "promoterFailed": "Could not activate your promoter profile.",
    "promoterNotActive": "Your promoter profile was taken down, so it can’t be activated again here.",
    "notManager": "You are not an authorized manager of this profile.",
    "eventNotLinked": "One of the events you attached isn’t linked to this profile yet.",
    "publishFailed": "Could not publish this update.",
    "analyticsFailed": "Could not load analytics right now.",
    "notACurator": "Only organization or person profiles can be claimed as curators.",
    "curatorName": "Enter a name for your curator profile.",
    "curatorCity": "Enter the city your curation is based in.",
    "curatorTopics": "Choose at least one curation topic.",
    "curatorExists": "A curator with this name already exists.",
    "curatorFailed": "Could not create curator profile.",
    "signInForAccess": "Sign in to request organization access.",
    "address": "Enter a link that starts with https://",
    "tooLong": "Keep your texts to 2,000 characters, and your list to 30 cities.",
    "promoterNameTaken": "An organizer already goes by this name. Choose another one."
  }
},
  profile: {
  "sceneStats": {
    "attended_one": "Event Attended",
    "attended_other": "Events Attended",
    "hosted_one": "Event Hosted",
    "hosted_other": "Events Hosted",
    "categories": {
      "sports_one": "Sports Event",
      "sports_other": "Sports Events",
      "music_one": "Music Event",
      "music_other": "Music Events",
      "nightlife_one": "Nightlife Event",
      "nightlife_other": "Nightlife Events",
      "wellness_one": "Wellness Event",
      "wellness_other": "Wellness Events",
      "fan_zone_one": "Public Viewing Event",
      "fan_zone_other": "Public Viewing Events",
      "ticketed_event_one": "Ticketed Event",
      "ticketed_event_other": "Ticketed Events",
      "other_one": "Scene Event",
      "other_other": "Scene Events"
    }
  }
},
  profileTab: {
  "quickTour": "Quick tour"
},
  pulse: {
  "tabs": {
    "travel": {
      "subtitle": "What’s happening in {{city}}",
      "liveAroundTitle": "Live around {{city}}",
      "heatingTitle": "Heating up in {{city}}",
      "liveInCityPill": "Live in {{city}}"
    },
    "nearby": {
      "subtitle": "What’s happening near you",
      "liveAroundTitle": "Live around you",
      "label": "Nearby",
      "liveStripTitle": "Highlights near you",
      "rsvpSectionTitle": "Who's going",
      "primarySectionTitle": "Popular nearby",
      "emptyTitle": "It’s quiet around here",
      "emptyBody": "Check back soon, or explore another city."
    },
    "trending": {
      "liveAroundTitle": "Heating up near you",
      "label": "Trending",
      "subtitle": "What everyone is talking about",
      "liveStripTitle": "Trending highlights",
      "rsvpSectionTitle": "Who’s joining",
      "primarySectionTitle": "Trending now",
      "emptyTitle": "Nothing is trending yet",
      "emptyBody": "Events rise here as people RSVP and check in.",
      "fallbackBody": "Nothing is trending yet. These are worth a look."
    },
    "live_now": {
      "label": "Live now",
      "subtitle": "Happening right now",
      "liveAroundTitle": "Live around you",
      "liveStripTitle": "Live highlights",
      "rsvpSectionTitle": "Who’s there",
      "primarySectionTitle": "Happening now",
      "emptyTitle": "No public broadcasts right now",
      "emptyBody": "Broadcasts for everyone show up here as soon as they start.",
      "fallbackBody": "No public broadcasts yet. These are on now or start soon."
    },
    "following": {
      "label": "Following",
      "subtitle": "From people and places you follow",
      "liveAroundTitle": "Live from your circle",
      "liveStripTitle": "Highlights from your circle",
      "rsvpSectionTitle": "Where friends are going",
      "primarySectionTitle": "From your follows",
      "emptyTitle": "Nothing from your follows yet",
      "emptyBody": "Follow people, venues and teams to see their plans here."
    },
    "world_cup": {
      "label": "World Cup",
      "subtitle": "Watch parties and fan zones",
      "liveAroundTitle": "Fans live around you",
      "liveStripTitle": "Matchday highlights",
      "rsvpSectionTitle": "Fans going",
      "primarySectionTitle": "Where to watch",
      "emptyTitle": "No watch parties yet",
      "emptyBody": "They show up here as matchday gets closer.",
      "fallbackBody": "No watch parties yet. Here is what else is on."
    },
    "sports": {
      "label": "Sports",
      "subtitle": "Games and watch parties",
      "liveAroundTitle": "Sports live around you",
      "liveStripTitle": "Sports highlights",
      "rsvpSectionTitle": "Fans going",
      "primarySectionTitle": "Sports near you",
      "emptyTitle": "No games nearby",
      "emptyBody": "Check back closer to game time.",
      "fallbackBody": "No games right now. Here is what else is on."
    },
    "music": {
      "label": "Music",
      "subtitle": "Shows, sets and sessions",
      "liveAroundTitle": "Music live around you",
      "liveStripTitle": "Music highlights",
      "rsvpSectionTitle": "Who's going",
      "primarySectionTitle": "Music near you",
      "emptyTitle": "No shows nearby",
      "emptyBody": "New shows are added all the time.",
      "fallbackBody": "No shows right now. Here is what else is on."
    },
    "nightlife": {
      "label": "Nightlife",
      "subtitle": "Where the night is going",
      "liveAroundTitle": "Nightlife live around you",
      "liveStripTitle": "Nightlife highlights",
      "rsvpSectionTitle": "Who’s going out",
      "primarySectionTitle": "Nights out near you",
      "emptyTitle": "The night hasn’t started",
      "emptyBody": "Check back this evening.",
      "fallbackBody": "No parties right now. Here is what else is on."
    }
  },
  "liveNearbyPill": "Live nearby",
  "actionFailed": "That didn’t go through. Try again.",
  "postDetail": {
    "title": "Post",
    "openPost": "Open post",
    "comments": "Comments",
    "placeholder": "Add a comment",
    "noCommentsTitle": "No comments yet",
    "noCommentsBody": "Be the first to say something.",
    "emptyTitle": "This post isn’t available",
    "emptyBody": "It may have been hidden or removed.",
    "errorTitle": "We couldn’t load this post",
    "errorBody": "Check your connection and try again.",
    "delete": "Delete post",
    "deleteTitle": "Delete this post?",
    "report": "Report post",
    "reportTitle": "Why are you reporting this post?",
    "alreadyReported": "You already reported this post."
  }
},
  quickTour: {
  "progress": "Step {{number}} of {{total}}",
  "end": "End the tour",
  "steps": {
    "discover": {
      "title": "Find your next plan",
      "body": "Events shows what’s on in your city, picked for your tastes."
    },
    "map": {
      "title": "See what’s around you",
      "body": "The map puts every event and venue in its place."
    },
    "following": {
      "title": "Keep up with your people",
      "body": "The people, venues and artists you follow all show up here."
    },
    "search": {
      "title": "Know what you want?",
      "body": "Search for an event, a venue or an artist by name."
    },
    "pulse": {
      "title": "Feel the crowd",
      "body": "Pulse is what people are sharing from the city right now."
    },
    "pulse_filters": {
      "title": "Tune your Pulse",
      "body": "Use the filters to see only what you care about."
    },
    "create": {
      "title": "Start something",
      "body": "Host an event or share a moment of your own."
    }
  }
},
  routeLoading: {
  "profile": "Opening profile…",
  "globe": "Opening the map…"
},
  routeNotFound: {
  "profileTitle": "Profile not found",
  "publicProfileUnavailable": "This profile isn’t available. The link may be broken, the account may be gone, or only followers can open it.",
  "listTitle": "List not found",
  "listBroken": "This link to a list is broken.",
  "listUnavailable": "This list is not available."
},
  sceneCatalog: sceneCatalogTexts,
  sceneFit: {
  "tags": {
    "local_favorite": "Local favorite",
    "not_influencer_bait": "The real deal",
    "small_crowd": "Small crowd",
    "hidden_ish": "Under the radar",
    "low_key": "Low-key",
    "watch_party": "Watch party",
    "live_music": "Live music",
    "rooftop": "Rooftop",
    "outdoor": "Outdoors",
    "family_friendly": "Family friendly",
    "grown_crowd": "Grown crowd",
    "free": "Free",
    "late_night": "Late night",
    "wellness": "Wellness"
  },
  "crowd": {
    "overhyped": "Overhyped",
    "packed": "Packed",
    "getting_active": "Getting active",
    "limited_space": "Limited space",
    "local_favorite": "Local favorite",
    "hidden_ish": "Under the radar",
    "low_key": "Low-key"
  },
  "pulse": {
    "packedButFun": "Packed but fun",
    "startingToFill": "Starting to fill up",
    "active": "Active now",
    "updatedAgo": "{{minutes}} min ago"
  },
  "reasons": {
    "outsideUsualPicks": "Outside your usual picks",
    "followedNeighborhood": "At a place you follow",
    "likesLowKey": "You like it low-key",
    "matchesVibe": "Matches your vibe",
    "watchPartyNearYou": "Watch party near you",
    "travelCity": "In your travel city",
    "localPickNearYou": "Local pick near you",
    "pulseActiveLive": "Active on Pulse now"
  }
},
  sceneSearch: {
  "evidence": {
    "markedGoing_one": "{{count}} marked going",
    "markedGoing_other": "{{count}} marked going",
    "pulseTier": {
      "quiet": "Quiet",
      "active": "Active",
      "trending": "Trending",
      "hot": "Hot"
    }
  },
  "nearMe": "{{topic}} near me"
},
  sceneStatus: {
  "checking": "Checking your status…",
  "homeCta": "What's your plan tonight?",
  "until": "Until",
  "friendsStripTitle": "Friends are open to plans",
  "others_one": "{{name}} + {{count}} other",
  "others_other": "{{name}} + {{count}} others",
  "intents": {
    "outside_tonight": "Outside tonight",
    "looking_for_plans": "Looking for plans",
    "down_for_random": "Down for something random",
    "maybe_later": "Maybe later",
    "already_out": "Already out"
  },
  "friends": {
    "outside_tonight_one": "{{names}} is outside tonight",
    "outside_tonight_other": "{{names}} are outside tonight",
    "looking_for_plans_one": "{{names}} is looking for plans",
    "looking_for_plans_other": "{{names}} are looking for plans",
    "down_for_random_one": "{{names}} is down for something random",
    "down_for_random_other": "{{names}} are down for something random",
    "maybe_later_one": "{{names}} may be out later",
    "maybe_later_other": "{{names}} may be out later",
    "already_out_one": "{{names}} is already out",
    "already_out_other": "{{names}} are already out"
  },
  "vibes": {
    "social": "Social",
    "meetup": "Meetup",
    "local": "Local",
    "creative": "Creative",
    "community": "Community",
    "loud_crowd": "Loud crowd",
    "bar_watch": "Bar watch",
    "rooftop": "Rooftop",
    "game_day": "Game day",
    "dj_set": "DJ set",
    "after_dark": "After dark",
    "dance": "Dance",
    "dressy": "Dressy",
    "high_energy": "High energy",
    "live_music": "Live music",
    "concert": "Concert"
  }
},
  settings: {
  "fanEnergyInfoTitle": "Help Power Pulse",
  "fanEnergyInfoBody": "When enabled, anonymous activity signals such as RSVPs, attendance, and location participation help power Oravine Pulse.\n\nYour identity is never shared publicly.\n\nThe more people who contribute energy, the more accurate crowd activity becomes across events, venues, and cities.",
  "upForRandom": {
    "infoBody": "We'll mix in great events, venues and scenes outside your usual interests — while still respecting your location, dates and privacy.",
    "headerCue": "✨ Mix it up",
    "infoLead": "Discover something different.",
    "whatChanges": "What changes",
    "changeVariety": "✓ More variety in your recommendations",
    "changeCategories": "✓ New categories, venues and neighborhoods",
    "changeRelevant": "✓ Still relevant to where you're exploring",
    "whatDoesNotChange": "What doesn't change",
    "keepLocation": "• Your location",
    "keepTravel": "• Travel Mode dates",
    "keepPrivacy": "• Privacy settings",
    "keepHereNow": "• Here Now / physical location",
    "gotIt": "Got it",
    "savedOnDevice": "Recommendations mixed up\nWe'll add more variety to your picks.",
    "turnedOff": "Mix it up turned off",
    "saveFailed": "Could not save Mix it up. Try again."
  },
  "upForRandomTitle": "Mix it up",
  "sportsMatchday": {
    "title": "Sports and teams",
    "subtitle": "The sports you follow and the teams you support",
    "choose": "Sports you follow",
    "teams": "Soccer teams",
    "teamsHint": "National teams and clubs, with their alerts",
    "saved": "Your sports are saved.",
    "saveFailed": "Could not save your sports. Try again.",
    "noProfileTitle": "Your profile did not load",
    "noProfileBody": "Your sports are part of it. Check your connection and try again.",
    "sports": {
      "footballSoccer": "Soccer",
      "americanFootball": "Football",
      "basketball": "Basketball",
      "baseball": "Baseball",
      "hockey": "Hockey",
      "tennis": "Tennis",
      "golf": "Golf",
      "trackField": "Track and field"
    },
    "dynamic": {
      "hint": "Choose what you want to see of {{sport}}.",
      "showEvents": "Show {{sport}} events",
      "alerts": "{{sport}} alerts",
      "favorites": "Your favorites in {{sport}}",
      "search": "Search {{sport}}",
      "showAllFavorites": "Show {{count}} more",
      "showFewerFavorites": "Show fewer",
      "catalogPending": "There are no favorites to choose for {{sport}}."
    }
  }
},
  startup: {
  "slow": "This is taking longer than usual. Check your connection and try again.",
  "minimalModal": "This modal route is intentionally minimal."
},
  states: {
  "notAvailable": "Not available"
},
  tabs: {
  "home": "Home",
  "pulse": "Pulse",
  "create": "Create",
  "profile": "Profile",
  "tabA11y": "{{label}}"
},
  time: {
  "justNow": "Just now",
  "allDay": "All day",
  "today": "Today",
  "todayWithTime": "Today · {{time}}",
  "tomorrow": "Tomorrow",
  "tomorrowWithTime": "Tomorrow · {{time}}",
  "dateWithTime": "{{date}} · {{time}}"
},
  tourChampionship: {
  "hub": {
    "rounds": {
      "round1": "Round 1",
      "round2": "Round 2",
      "round3": "Round 3",
      "round4": "Final round"
    }
  }
},
  travelMode: {
  "setTravelMode": "Set travel mode",
  "screen": {
    "startDate": "Start date",
    "endDate": "End date",
    "title": "Travel Mode",
    "city": "City",
    "cityPlaceholder": "Where to?",
    "state": "Region",
    "statePlaceholder": "Optional",
    "suggestions": "Destinations",
    "searching": "Searching…",
    "noMatch": "No match. Check the spelling, or save the city as you typed it.",
    "searchFailed": "City search isn’t working. Check your connection, then type the city again.",
    "previewHint": "YOUR TRIP",
    "endInPast": "End date cannot be before today.",
    "save": "Turn on Travel Mode",
    "saveChanges": "Save changes",
    "infoTitle": "See it before you land",
    "infoBody": "Home, the map and Pulse show your destination as soon as you save. Your own city comes back after the last day.",
    "tip": "Plans change. You can edit or extend a trip at any time.",
    "loadFailed": "We couldn’t load your trip."
  },
  "home": {
    "planningFor": "Planning for {{city}}",
    "scenesIn": "Scenes in {{city}}",
    "discoveringPrefix": "Discovering {{city}}",
    "seeAllCityCta": "See all of {{city}}",
    "searchCityCta": "Search the city",
    "emptyTripWindowTitle": "Nothing in {{city}} on your dates yet",
    "emptyTripWindowTitleGeneric": "Nothing on your dates yet",
    "emptyTripWindowBody": "No events are listed for {{range}}. More tend to appear closer to the date.",
    "emptyInventoryTitle": "No events in {{city}} yet",
    "emptyInventoryTitleGeneric": "No events at your destination yet",
    "emptyInventoryBody": "We’re still adding scenes in {{city}}. Check back before you go.",
    "emptyInventoryBodyGeneric": "We’re still adding scenes there. Check back before you go.",
    "fallbackTag": "Outside city"
  },
  "notifications": {
    "alerts": "Travel alerts for {{city}}",
    "alertsWithDates": "Travel alerts for {{city}} ({{range}})"
  },
  "save": {
    "failed": "We couldn't save Travel Mode. Please try again.",
    "stale": "Your trip was changed on another device, so this wasn’t saved. Check it and try again.",
    "destinationVerificationFailed": "We couldn’t confirm that destination. Try again or choose another.",
    "successSynced": "Travel Mode is on",
    "successLocal": "Saved on this device. It will sync when you’re back online.",
    "turnedOff": "Travel Mode is off"
  },
  "extensionReminder": {
    "title": "Staying longer?",
    "today": "Your trip to {{city}} ends today.",
    "tomorrow": "Your trip to {{city}} ends tomorrow.",
    "keepDates": "Keep dates",
    "extend": "Extend trip"
  }
},
  updates: {
  "readyTitle": "A new version is ready",
  "later": "Later",
  "restart": "Restart"
},
  vibeCatalog: vibeCatalogTexts,
};
