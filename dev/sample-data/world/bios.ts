/*
 * Holds the profile texts of the sample world in two lookup tables, one for members and one for
 * organizers and artists. The second table is keyed by the exact names in cast.ts, and its type
 * demands an entry for each of them: a new name without a text, or a text under a misspelled name,
 * doesn't compile. loadVenues reads that table and writes a text only where the entity has no bio
 * yet, so editing a text here leaves a bio that is already stored unchanged.
 */
import type { ArtistName, OrganizerName } from './cast';

/**
 * The keys are member handles, which cast.ts makes from the lower-case first name, so "Maya
 * Okafor" finds her text under maya. Any string is accepted as a key, so the compiler notices
 * neither a missing member nor a misspelled handle, and such a lookup gives undefined at run time.
 * Renaming a member's first name means renaming the key here as well. Some texts name a
 * neighbourhood, such as Wynwood for diego or Echo Park for lola, and fit only while that member
 * stays listed under the same city.
 */
export const MEMBER_BIOS: Readonly<Record<string, string>> = {
  maya: 'Front row or nothing. I host a disco once a month and always own one ticket too many.',
  jonah: 'Will cross two rivers for a good match and a better taco.',
  priya: 'Galleries first, dinner second, and a long walk home between the two.',
  theo: 'Slowest person in every run club. Knows where the good coffee is.',
  imani: 'If there’s a rooftop and a bass line, I’m on my way up.',
  lucas: 'Empanadas, late kickoffs and last trains. Ask me about penalties.',
  hana: 'I draw strangers at concerts and give them the drawing.',
  marcus: 'Up before the birds. Runs a bit, talks a lot, brings the orange slices.',
  noor: 'New in the city, saying yes to everything with live music.',
  elena: 'Watches the match, then the analysis, then the match again.',
  andre: 'Third-generation jazz listener, first-generation sourdough baker.',
  sasha: 'Cold water, warm buns. Looking for people to cycle with at a humane speed.',
  kofi: 'Highlife on Sundays, house the rest of the week.',
  wren: 'I keep score on paper and grudges in my heart. Kidding about the first.',
  rafael: 'Cook on weekdays, guest on weekends. Will ask for your recipe.',
  yuna: 'Climbs things, hikes up other things, then naps in the park.',
  omar: 'Always late, never misses the encore.',
  tess: 'Sunday football, Monday ice pack.',
  diego: 'Pinto murales y hago un flan muy serio. Wynwood born and raised.',
  camila: 'Sunrise swims and farmers markets. I know the mango people.',
  mateo: 'I DJ weddings, quinceañeras and one time a dentist’s opening.',
  valentina: 'Heat games, loud shirts and louder opinions.',
  jules: 'Poems in Kreyòl, dinner for twelve, no table big enough.',
  bianca: 'Capoeira teacher. Yes, I can show you. No, not in this bar.',
  nico: 'Vinyl hoarder. My neighbors know all the words by now.',
  daniela: 'If there’s a screen and wings, save me a seat.',
  isaiah: 'Architect of tiny houses and large lunches.',
  paloma: 'Kayak in the car, sand in the kayak.',
  thiago: 'Samba first, questions later.',
  renata: 'Goalkeeper. I’ve seen things.',
  chloe: 'Restores old frames, falls for what’s in them. Toronto by way of Trois-Rivières.',
  arjun: 'Ravine runner. I’ll stop for every dog.',
  amara: 'Sings in two choirs and one shower.',
  felix: 'Hockey on the ice, hockey on the radio, hockey in my sleep.',
  mina: 'Reads menus like novels. Saffron in everything.',
  ximena: 'En bici por la Condesa, con parada obligatoria por pan.',
  emilio: 'Colecciono conciertos y playeras que ya no me quedan.',
  itzel: 'Portera los domingos. Antojitos todos los días.',
  santiago: 'Museo, sobremesa, repetir.',
  devon: 'Hikes at dawn, naps at noon. In that order, please.',
  lola: 'Backing vocals for half of Echo Park.',
  kenji: 'Dodger dog historian. Amateur, but committed.',
  nadia: 'Pierogi, print shops and plays in basements.',
  miles: 'Lakefront trail, both directions, any weather.',
};

/** These texts must fit every city, because organizers and artists can have events in any of them. */
export const PUBLIC_BIOS: Readonly<Record<OrganizerName | ArtistName, string>> = {
  'Night Shift Collective':
    'Dark rooms, kind doors and sound systems that we tune ourselves. It began in a laundromat basement in Queens, and crews in other cities have joined since.',
  'Sobremesa Club':
    'Long tables for people who haven’t met yet. Each city has its own cooks, and the talk after dessert is the point.',
  'Low Tide Presents':
    'Bands that we would pay to see, in halls where you can see them. Booked city by city, by people who live there.',
  'Good Neighbor Society':
    'Markets, mixers and folding chairs. Volunteers in every city do the work, and you are welcome to carry something.',
  'Twelfth Player':
    'For everyone who has never been picked and shouts anyway: watch parties, fan zones and pickup games.',
  'Paper Lantern Arts':
    'Exhibitions, puppets and other things made of paper. Artists hang their own work and are around to talk.',
  'Casa Ritmo':
    'Salsa, reggaeton and whatever your aunt dances to, mostly on rooftops. There is always a lesson for beginners somewhere.',
  'Early Bird Athletics':
    'We run, stretch and shoot hoops, then we have coffee. Free groups for all levels, led by local volunteers.',
  'Northern Static':
    'Guitars, feedback and festivals in parks. Started as a college radio show that nobody switched off.',
  'Second Helping':
    'Tastings and dinners by cooks and bartenders on their day off. Whatever is left over goes to a community fridge.',
  'Velvet Hour': 'Jazz, jokes and good drinks in small rooms, at a volume that lets you talk in the break.',
  'Open Window Projects':
    'Stages and studios for people who are trying something for the first time. Come and watch, or put your name on the list.',

  'Luna Marea': 'Plays house slow enough to swim to. Grew up behind the counter of her parents’ record shop.',
  'Nico Solano': 'Cumbia edits, disco strings and one very large hat.',
  'Kairo Bloom': 'Afro house and broken beats. Once played eleven hours and asked for one more.',
  'Neon Almanac': 'Two sisters, four decks and a card index of every song that ever filled a floor.',
  'Sister Meridian': 'Gospel into techno and safely back. Brings her own fog machine.',
  'Zuri Lake': 'Amapiano, soul and the occasional lullaby for whoever stays to the end.',
  'Patio Radio': 'Two neighbors, one balcony, every kind of cumbia.',
  'Las Primas': 'Cousins who fight over every record and agree on all of them.',
  'Coral & Clay': 'Island soul, soft house and a strict no-shoes policy.',
  'Sunday Dial': 'Plays what the radio played when your parents cleaned the house.',
  'Mango Static': 'Tropical bass with some dust left on it.',
  'The Slow Elevators': 'Disco for people who are in no hurry to get upstairs.',
  'Odessa Gray': 'Songs for the last train home, written on the first one.',
  'The Quiet Ferries': 'Five people, three harmonies and very small amplifiers.',
  'Velvet Orchard': 'Loud guitars about quiet places.',
  'Juniper Vale': 'Folk songs with a drum machine that has a mind of its own.',
  'Los Faros del Sur': 'Boleros con distorsión. Four cousins and a borrowed trumpet.',
  'Copper Saints':
    'A brass band that fell in love with soul music. There are nine of us, so please mind the trombone.',
  'Ada Winterbourne': 'Pianist. Left hand from Harlem, right hand from Havana.',
  'Marlowe Finch': 'Tenor saxophone, long tones and short stories.',
  'Tomás Aurelio': 'Guitarist who plays bossa nova as if the neighbors were asleep.',
  'Ines Calloway': 'Sings standards the way you half remember them.',
  'Theodora Quill': 'Double bass, and patience.',
  'Silas Monroe': 'Trumpet with a hat on it. Forty years of second sets.',
};
