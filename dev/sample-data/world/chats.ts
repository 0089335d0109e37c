/**
 * Sample chats as scripts. Each line is `sender: message`, and an empty line starts a new day. The messages mention no
 * weekday and no weather, because they must fit any date.
 */
export const OMAR_CHAT = `
omar: is this Maya from the jazz thing? you left your scarf
maya: omg yes. blue one?
omar: blue one. it smells like fries
maya: it always smells like fries

omar: your scarf has been to three concerts with me now
maya: I hope it behaved
omar: it got a drink thrown on it at the second one
maya: so it had a better week than me

maya: ok how do I get it back
omar: trade. you tell me one band I don’t know
maya: The Quiet Ferries
omar: I KNOW the quiet ferries
maya: of course you do
omar: one more try
maya: my neighbor’s kid has a band called Soup Emergency
omar: the scarf is yours

omar: soup emergency have a song called “lid”
maya: told you
omar: I’ve played it nine times

maya: do you still have that spare record shelf
omar: the one that leans?
maya: I like that it leans
omar: then yes
maya: I can pick it up, my cousin has a car
omar: it comes with one free record. you don’t get to choose

maya: the free record is accordion covers of disco songs
omar: you’re welcome
maya: I hate how good it is

omar: what do you play before people arrive? I’m hosting six and panicking
maya: something without words until the second bottle
omar: and after the second bottle
maya: the accordion
omar: genius

omar: the accordion worked
omar: someone cried
maya: good crying?
omar: “this was at my parents’ wedding” crying
maya: that’s the best kind

maya: question. do I need a smoke machine for thirty people
omar: need? no
omar: want?
maya: yes
omar: then you need one
maya: this is why I ask you and not Priya

maya: Priya said no to the smoke machine
omar: Priya has a smoke detector
maya: fair point

omar: I’m in the line for coffee behind a man with a cello and he is LOSING
maya: to whom
omar: the door
maya: help him!!
omar: I helped. he’s playing on the corner later, we’re invited
maya: you collect people like other people collect magnets

maya: how was cello guy
omar: incredible. then he forgot the cello
maya: he FORGOT it?
omar: I ran after him for two blocks with a cello
maya: I’d pay to see that

omar: do you ever listen to the recordings from your disco
maya: never, I sound like a flight attendant
omar: “ladies and gentlemen, in a few minutes we’ll be landing in funk”
maya: stealing that

maya: I used the landing line
omar: AND
maya: a woman fastened an imaginary seatbelt
omar: we did that. that was us

omar: can you hear if a needle is broken or do you just know
maya: play me ten seconds over the phone
omar: calling
maya: it’s not the needle, it’s the record. and it’s also your speaker
omar: so everything
maya: everything except the needle

omar: new speaker. I can hear the singer breathing
maya: is that good
omar: it’s personal

maya: I found the second blue scarf
omar: there were TWO?
maya: I bought one when you kept mine
omar: so now we match
maya: don’t make it weird

maya: do you want to play the first hour next time? just records, nobody listens yet
omar: that’s the nicest way anyone has ever insulted me
maya: is that a yes
omar: yes. obviously yes
omar: accordion?
maya: NOT in the first hour
omar: second record, then

omar: I made a list for my first hour. it has 74 songs
maya: an hour has about fifteen
omar: so we agree it’s a long hour
maya: send it to me, I’ll be gentle
omar: sent
maya: why is “lid” on here four times
omar: different moods
`;

/**
 * The one empty line between messages makes this a chat of two days, with three messages on the
 * first and seven on the second. The string also begins and ends with a line break, so splitting
 * it into lines gives an empty line at each end that belongs to no day. All three senders are
 * handles from cast.ts and belong to New York; a new sender needs a handle from there too.
 */
export const CREW_CHAT = `
imani: Mirrorball crew, assemble 🪩
lucas: present
maya: I have glitter, a ladder and no plan

lucas: how many sequins are too many
imani: you’ll know when you can’t sit down
maya: we need somebody who holds the ladder, btw
lucas: I’m very good at standing still
imani: he isn’t
maya: Imani holds the ladder, Lucas holds the tape
lucas: promoted!!
`;

/**
 * No empty line separates the messages, so all five fall on one day. The chat names a time but no
 * day, which keeps it valid for any date. Maya is only talked about and never sends a line; the
 * last message says that she is about to be asked, so a line from her before it would break the
 * story.
 */
export const FOOTBALL_CHAT = `
tess: kickoff at ten, same pitch
andre: ten as in ten, or ten as in twenty past?
tess: Andre.
andre: ten it is
tess: we’re one short. I’m asking Maya, she runs like someone who has missed a lot of trains
`;

/**
 * These are single texts looked up by key, not a script, so they carry no sender and no day.
 * Several of them point at something beside the text: "Look at the sky", "what note is this" and
 * "This is the band" make sense only next to fitting content. Two also depend on what comes
 * before, since "So then" continues a conversation and "Yes!" answers a question. Changing what
 * accompanies a key therefore means checking its wording.
 */
export const PRIYA_LINES = {
  photo: 'Look at the sky on my way home. I stopped in the middle of the bike lane for this',
  voice: 'And what note is this?? My radiator has been singing it all day',
  video: 'This is the band I meant, by the way',
  highlight: 'Jonah was there too!',
  event: 'So then we have to go to this one',
  answer: 'Yes! Meet you at the door.',
};
