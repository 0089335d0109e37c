import { splitFoldedWords } from '@/core/text/fold';
import { GENERAL_VENUE_FILTER_TYPES } from '@/domain/places/generalVenueFilters';
import { CLUB_TEAM_CATALOG } from '@/domain/sports/catalogs/clubTeams';

import type { Wording } from './questionWords';

// Subjects of events (such as jazz), kinds of place (such as a bar), and qualities of both (such as "cheap").

/** Names of soccer clubs. Leaves out names that usually mean a city, such as "Barcelona" and "Orlando City". */
export const CLUB_NAMES = CLUB_TEAM_CATALOG.map(({ label }) => splitFoldedWords(label).join(' ')).filter(
  (name) => name.includes(' ') && !name.endsWith(' city'),
);

/** A subject that an event can have. Its phrases are looked for in the event's texts. */
export interface Subject extends Wording {
  /** Event categories in which every event is about this subject. */
  categories?: readonly string[];
  /**
   * If the query also has a narrower subject, this one only ranks events. For example, "jazz" decides which events
   * match "jazz concert", and "concert" only ranks them.
   */
  isBroad?: true;
  /** Ranks matching events higher, but never excludes others. */
  isWish?: true;
  /** Few places offer this. So "a bar with karaoke" finds only bars whose details mention karaoke. */
  isRare?: true;
}

// prettier-ignore
export const MUSIC = {
  music: {
    en: 'music, live( (music|bands?|shows?|sets?))?, bands?, concerts?, gigs?, who s playing, (local )?(artists?|musicians?|singers?), live performances?, (cover|tribute) bands?, album releases?, recitals?', es: 'musica( en (vivo|directo))?, en vivo, conciertos?, recital(es)?, bandas?, quien toca, (artistas?|musicos?|cantantes?)( locales)?, tocadas?, toquin(es)?, penas?, trova, tributos?',
    fr: 'musique( (live|en direct))?, en direct, concerts?, (artistes?|musiciens?|chante(ur|use)s?)( loca(l|le|ux|les))?, groupes, spectacles? musica(l|ux), chansonniers?, boites? a chansons, groupes? hommages?, lancements? d albums?', pt: 'musica( ao vivo)?, ao vivo, concertos?, shows? (ao vivo|de musica|de), um show, bandas?, (artistas?|musicos?|cantores?)( loca(l|is))?, som ao vivo, cantoras?, rodas? de samba, (bandas?|shows?) cover, tributos?, lancamentos? de (disco|album)',
    categories: ['music'], isBroad: true,
  },
  acoustic: { en: 'acoustic( (sets?|music))?, unplugged, singer songwriters?', es: '(musica )?acustic[oa]s?, unplugged', fr: '(musique )?acoustiques?', pt: '(musica )?acustic[oa]s?, voz e violao' },
  dj: { en: 'djs?, dj sets?, disc jockeys?', es: 'djs?, sesion(es)? de dj', fr: 'djs?, dj sets?', pt: 'djs?, sets? de dj, discotecagem' },
} satisfies Record<string, Subject>;

// prettier-ignore
export const GENRES = {
  reggaeton:  { en: 'reggaeton, reggeaton', es: 'reguet?t?on, reggaeton, perreo, reguetton', fr: 'reggaeton', pt: 'reggaeton, regueton' },
  latin:      { en: 'latin( music)?', es: '(musica )?latin[oa], ritmos latinos', fr: '(musique )?latin[oe]', pt: '(musica )?latina' },
  salsa:      { en: 'salsa( dancing)?', es: 'salsa, bailar salsa', fr: 'salsa', pt: 'salsa' },
  bachata:    { en: 'bachata', es: 'bachata', fr: 'bachata', pt: 'bachata' },
  cumbia:     { en: 'cumbia', es: 'cumbias?', fr: 'cumbia', pt: 'cumbia' },
  dembow:     { en: 'dembow', es: 'dembow', fr: 'dembow', pt: 'dembow' },
  merengue:   { en: 'merengue', es: 'merengue', fr: 'merengue', pt: 'merengue' },
  mexican:    { en: 'mariachis?, mexican music, norteno, rancheras?, banda music', es: 'mariachis?, (musica )?(nortena|ranchera|mexicana|regional( mexicana)?|de banda), rancheras?, corridos( tumbados)?, boleros?, son jarocho', fr: 'mariachis?, musique mexicaine', pt: 'mariachis?, musica mexicana' },
  hip_hop:    { en: 'hip ?hop, rap, trap, r ?n ?b, r (and )?b', es: 'hip ?hop, rap', fr: 'hip ?hop, rap', pt: 'hip ?hop, rap' },
  punk:       { en: 'punk( rock)?', es: 'punk', fr: 'punk', pt: 'punk' },
  edm:        { en: 'edm, electronic( music)?, electro, trance, drum (and|n) bass, dnb, dubstep, psy ?trance', es: '(musica )?electronica', fr: '(musique )?electro(nique)?', pt: '(musica )?eletronica' },
  techno:     { en: 'techno', es: 'techno, tecno', fr: 'techno', pt: 'techno, tecno' },
  house:      { en: '(deep )?house music, deep house, (tech|afro) house', es: 'musica house', fr: 'musique house', pt: 'musica house' },
  jazz:       { en: 'jazz( music)?', es: 'jazz', fr: 'jazz', pt: 'jazz' },
  bossa_nova: { en: 'bossa( nova)?', es: 'bossa( nova)?', fr: 'bossa( nova)?', pt: 'bossa( nova)?' },
  rock:       { en: 'rock( music)?, (classic|hard) rock, rock (and|n) roll, (heavy )?metal, grunge', es: 'rock, rock (nacional|en espanol)', fr: 'rock', pt: 'rock' },
  indie:      { en: 'indie( music)?, indie (rock|pop), alternative (music|rock)', es: 'indie, musica alternativa', fr: 'indie, (musique|rock) alternati(f|ve)', pt: 'indie' },
  afrobeats:  { en: 'afro ?beats?', es: 'afro ?beats?', fr: 'afro ?beats?', pt: 'afro ?beats?' },
  amapiano:   { en: 'amapiano', es: 'amapiano', fr: 'amapiano', pt: 'amapiano' },
  reggae:     { en: 'reggae, dancehall', es: 'reggae', fr: 'reggae', pt: 'reggae' },
  disco:      { en: 'disco( music)?', es: '(musica )?disco', fr: 'disco', pt: 'disco' },
  classical:  { en: 'classical( music)?, orchestras?, symphon(y|ies), philharmonic, chamber music, string quartets?', es: '(musica )?clasica, orquestas?, sinfonic[oa]s?, filarmonica', fr: '(musique )?classique, orchestres?, symphoni(e|que)s?', pt: '(musica )?classica, orquestras?, musica erudita' },
  blues:      { en: 'blues', es: 'blues', fr: 'blues', pt: 'blues' },
  soul:       { en: 'soul( music)?, motown, funk', es: 'soul, funk', fr: 'soul, funk', pt: 'soul, funk' },
  country:    { en: 'country (music|bars?|concerts?), honky tonk', es: 'musica country', fr: 'musique country', pt: 'musica country, sertanej[oa]' },
  folk:       { en: 'folk( music)?', es: 'folk, folclore?, folklore, folcloric[oa]s?', fr: 'folk, musique folklorique', pt: 'folk, folclore' },
  pop:        { en: 'pop (music|concerts?|songs?), k ?pop', es: 'musica pop', fr: 'musique pop', pt: 'musica pop' },
  oldies:     { en: 'oldies, old ?school, [789]0s( (music|hits))?', es: '(musica de los |anos )[789]0s?', fr: 'annees [789]0', pt: 'anos [789]0' },
  tango:      { en: 'tango', es: 'tangos?, milongas?', fr: 'tango', pt: 'tango' },
  flamenco:   { en: 'flamenco', es: 'flamenco, tablaos?', fr: 'flamenco', pt: 'flamenco' },
  samba:      { en: 'samba', es: 'samba', fr: 'samba', pt: 'samba, pagodes?, samba de raiz, sambar, chor(o|inho)s?' },
  forro:      { en: 'forro', es: 'forro', fr: 'forro', pt: 'forro' },
} satisfies Record<string, Wording>;

// prettier-ignore
export const NIGHTLIFE = {
  going_out: {
    en: '(go|going) out, nights? out, hit the town', es: 'salir( de (noche|fiesta|copas))?, (ir|irse) de (fiesta|copas), (salir |ir |irse )?de (joda|farra|marcha|carrete|parranda), (salir |ir |irse )de (antros?|canas|rumba), parrandear', fr: 'sortir, sorties? nocturnes?, faire la fete, virees?, faire la (teuf|bringue)', pt: 'sair( (a|de) noite)?, noitadas?, curtir a noite',
    categories: ['nightlife', 'music', 'festival'],
  },
  party: {
    en: 'part(y|ies), night ?life, clubbing, dancing, dance part(y|ies), club nights?, raves?, after ?part(y|ies), dance, go dancing, house part(y|ies), pre ?game, turn up, dance ?floors?, silent disco, warehouse part(y|ies)',
    es: 'fiestas?, vida nocturna, fiestear, (a )?bailar, baile, rumba, raves?, pachangas?, jodas?, parrandas?, farras?, reventon(es)?, guateques?, perrear, pistas? de baile, bailongos?, antrear, precopeos?', fr: 'soirees?, vie nocturne, fetes?, danser, danses?, raves?, teufs?, boums?, pistes? de danse', pt: 'festas?, vida noturna, baladas?, dancar, dancas?, raves?, festinhas?, bailes?( funk)?, bailao, pistas? de danca, esquentas?',
    categories: ['nightlife'], isBroad: true,
  },
} satisfies Record<string, Subject>;

// prettier-ignore
export const SPORTS = {
  sports:     { en: 'sports?, sporting events?, games?, match(es)?, tournaments?, leagues?, playoffs?, finals?, pick ?up games?', es: 'deport(es?|iv[oa]s?), partidos?, juego, torneos?, ligas?, final(es)?', fr: 'sports?, sporti(f|ve)s?, matchs?, tournois?, finales?', pt: 'esport(es?|iv[oa]s?), jogos?, torneios?, desportos?, campeonatos?, partidas?', categories: ['sports', 'soccer'], isBroad: true },
  soccer:     { en: 'soccer, world cup, five a side, footy, futsal, (pick ?up|indoor) soccer, 5 a side, mls, premier league, champions( league)?, fifa, ' + CLUB_NAMES.join(', '), es: 'chivas, pumas, rayados, futbol, mundial, fut, futbolito, cascaritas?, futbol (5|7|sala), la liga, liga mx, libertadores, copa america, futbol rapido', fr: 'foot, coupe du monde, foot a (5|7), ligue (1|des champions)', pt: 'futebol, copa do mundo, peladas?, brasileirao, jogar bola, rachas?', categories: ['soccer'] },
  football:   { en: '(american )?football, nfl, (college|flag) football', es: 'futbol americano', fr: 'football( americain)?', pt: 'futebol americano' },
  basketball: { en: 'basketball, hoops, nba, b ?ball, wnba, pick ?up basketball, basketball courts?', es: 'baloncesto, basquet(bol)?', fr: 'basket( ?ball)?', pt: 'basquete(bol)?' },
  super_bowl: { en: 'super ?bowl', es: 'super ?bowl', fr: 'super ?bowl', pt: 'super ?bowl' },
  baseball:   { en: 'baseball, mlb, softball', es: 'beisbol', fr: 'baseball', pt: 'beisebol' },
  hockey:     { en: '(ice )?hockey, nhl', es: 'hockey', fr: 'hockey, hockey sur glace', pt: 'hoquei' },
  tennis:     { en: 'tennis', es: 'tenis', fr: 'tennis', pt: 'tenis' },
  rugby:      { en: 'rugby', es: 'rugby', fr: 'rugby', pt: 'rugby' },
  cricket:    { en: 'cricket', es: 'criquet', fr: 'cricket', pt: 'criquete' },
  boxing:     { en: 'boxing, ufc, mma, fight nights?, fights?, wrestling', es: 'boxeo, lucha libre, box, peleas?', fr: 'boxe, combats?', pt: 'boxe, lutas?' },
  golf:       { en: 'golf', es: 'golf', fr: 'golf', pt: 'golfe' },
  volleyball: { en: 'volleyball, beach volley(ball)?', es: 'vole(i|y)?bol, voley( playa)?, voleibol de playa', fr: 'volley( ?ball)?, beach volley', pt: 'volei, futevolei, volei de praia' },
  racing:     { en: 'f1, formula (1|one), nascar, (car|motor) racing, grand prix', es: 'formula 1, automovilismo, carreras? de autos', fr: 'formule 1, courses? automobiles?', pt: 'formula 1, automobilismo, corridas? de carros?' },
  table_tennis: { en: 'table tennis, ping ?pong', es: 'tenis de mesa', fr: 'tennis de table', pt: 'tenis de mesa' },
  martial_arts: { en: 'martial arts', es: 'artes marciales', fr: 'arts martiaux', pt: 'artes marciais' },
} satisfies Record<string, Subject>;

/** More dishes, such as tacos, are in `CUISINES`. */
// prettier-ignore
export const DISHES = {
  pizza:     { en: 'pizzas?( marg(a|he)ritas?)?, pizza slices?, pizzerias?', es: 'pizzas?, pizzerias?', fr: 'pizzas?, pizzerias?', pt: 'pizzas?, pizzarias?' },
  pasta:     { en: 'pastas?, spaghetti, lasagna', es: 'pastas?, espaguetis?, lasana', fr: 'pates, spaghettis?, lasagnes?', pt: 'massas, macarrao, espaguete, lasanha' },
  ramen:     { en: 'ramen, noodles?, pho, udon', es: 'ramen, fideos', fr: 'ramen, nouilles', pt: 'ramen, lamen, macarrao oriental' },
  sushi:     { en: 'sushi, sashimi, poke( bowls?)?', es: 'sushi', fr: 'sushis?', pt: 'sushi, temakis?' },
  dumplings: { en: 'dumplings?, dim sum, bao( buns?)?, gyoza', es: 'dumplings?, gyozas?', fr: 'raviolis? chinois, gyozas?', pt: 'guiozas?, dumplings?' },
  burgers:   { en: '(ham|cheese)?burgers?, fries', es: 'hamburguesas?', fr: '(hamburgers?|burgers?), poutines?', pt: 'hamburguer(es)?, hamburgueria' },
  sandwich:  { en: 'sandwich(es)?, bagels?, hot ?dogs?', es: 'tortas, bocadillos?, emparedados?, perritos? calientes?', fr: 'sandwichs?, hot ?dogs?', pt: 'sanduiches?, cachorros? quentes?' },
  wings:     { en: '(chicken|buffalo|hot) wings, fried chicken', es: 'alitas, pollo frito', fr: 'ailes de poulet, poulet frit', pt: 'asinhas, frango frito' },
  steak:     { en: 'steaks?', es: 'bistecs?, cortes de carne', fr: 'steaks?, grillade', pt: 'bifes?, picanha, rodizios?' },
  curry:     { en: 'curr(y|ies)', es: 'curry', fr: 'curry', pt: 'curry' },
  empanadas: { en: 'empanadas?, arepas?, tamales?', es: 'empanadas?, arepas?, tamal(es)?, pupusas?', fr: 'empanadas?', pt: 'empanadas?, pasteis, coxinhas?, acaraje' },
} satisfies Record<string, Subject>;

// prettier-ignore
export const TOPICS = {
  volunteering: { en: 'volunteer(ing|s)?, charit(y|ies), (beach |park )?clean ?ups?, fund ?raisers?, non ?profits?, community service, give back', es: 'voluntari(ado|o|a)s?, caridad, benefic(o|a|encia), solidari[oa]s?, limpieza de (playas?|parques?)', fr: 'benevol(at|e)s?, caritati(f|ve)s?, solidaires?, collectes? de fonds', pt: 'acoes? voluntarias?, voluntari(ado|o|a)s?, trabalhos? voluntarios?, beneficentes?, caridade, mutir(ao|oes)' },
  comedy: { en: 'comed(y|ians?)( (shows?|nights?))?, stand ?up, improv, laughs?, funny, jokes?, humou?r', es: 'comedia, comediantes?, comicos?, monologos?, humor, reir(se|nos)?, improvisacion, standuper[oa]s?, chistes?, risas?, gracios[oa]s?, impro', fr: 'humour, humoristes?, comedies?, comiques?, one man shows?, rire, impro, droles?, rigoler, blagues?, improvisation, ligues? d impro', pt: 'comedia, comediantes?, humor, humoristas?, rir, improviso, piadas?, risadas?, engracad[oa]s?' },
  art: { en: 'art, art (shows?|walks?|fairs?), artists?, exhibit(ion)?s?, painters?, paintings?, group shows?, open studios?, photography, sculpture, murals?, street art, drawing, (gallery|art) openings?, paint and sip, (art(ists?)?( s)? )?studio (visits?|tours?), artists? studios?, (print|zine) fairs?, zines?, posters?', es: 'arte, artistas?, exposicion(es)?, pintura, expos?, exhibicion(es)?, muestras, una muestra, fotografia, esculturas?, murales, arte callejero, dibujo, pintar, (visitas? (a |de )?)?(talleres|taller|estudios?) (de artistas?|abiertos?), grabados?, carteles', fr: 'expos?, expositions?, artistes?, vernissages?, peinture, photo(graphie)?s?, sculpture, art (urbain|contemporain), dessin, (visites? (d |des )?)?ateliers? (d artistes?|ouverts?), affiches?, estampes?, gravures?', pt: 'arte, artistas?, exposic(ao|oes), vernissages?, pintura, mostras?, fotografia, esculturas?, arte de rua, grafite, desenho, pintar, (visitas? (a |aos? )?)?(atelies?|ateliers?|estudios?) (de artistas?|abertos?), gravuras?, cartazes' },
  culture: { en: 'arts, (arts? (and )?)?cultur(e|al), heritage, histor(y|ical), artsy', es: 'artes, (artes? y )?cultura(l(es)?)?, patrimonio', fr: 'arts, (arts? et )?cultur(e|elle?|el|ale)s?, patrimoine, histoire', pt: 'artes, (artes? e )?cultura(l|is)?, patrimonio', categories: ['arts'] },
  shows: { en: 'shows?', es: 'shows?, espectaculos?, obras?', fr: 'spectacles?', pt: 'shows?, espetaculos?', isBroad: true },
  poetry: { en: 'poetry( slams?)?, poets?, spoken word, poetry readings?', es: 'poesia, poetas?', fr: 'poesie, slam, poetes?', pt: 'poesia, saraus?, poetas?' },
  storytelling: { en: 'story ?telling, (true )?stories, story ?times?', es: 'cuentacuentos, cuentos?, historias', fr: 'contes, heures? du conte', pt: 'contacao de historias, contos?, historias' },
  film: { en: 'films?, movies?, screenings?, documentar(y|ies), (movie|film) nights?', es: 'cine, peliculas?, pelis?, documental(es)?, cortos, cortometrajes?, funcion(es)? de cine, autocines?', fr: 'films?, cinema, cine, projections?, courts? metrages?, documentaires?', pt: 'cinema, filmes?, documentarios?, curtas?( metragens?)?, sess(ao|oes) de cinema, cineclubes?' },
  circus: { en: 'circus(es)?, magic shows?, magicians?', es: 'circos?, (shows? |espectaculos? )?de magia, magos?', fr: 'cirques?, spectacles? de magie, magiciens?', pt: 'circos?, shows? de magica, magicos?' },
  cabaret: { en: 'cabarets?, drag( (shows?|queens?))?, burlesque', es: 'cabarets?, transformistas?', fr: 'cabarets?, transformistes?', pt: 'cabares?, transformistas?' },
  ballet: { en: 'ballets?, (contemporary|modern) dance, dance performances?', es: 'ballets?, danza( contemporanea)?', fr: 'ballets?, danse contemporaine', pt: 'bales?, danca contemporanea' },
  opera: { en: 'operas?', es: 'operas?', fr: 'operas?', pt: 'operas?' },
  choir: { en: 'choirs?, chorus', es: 'coros?', fr: 'chorales?, ch(oe|œ)urs?', pt: 'corais, canto coral' },
  puppets: { en: 'puppets?( (shows?|theat(er|re)s?))?', es: 'titeres, marionetas, (teatros? de )?munecos', fr: 'marionnettes, guignol', pt: 'fantoches, marionetes, (teatros? de )?bonecos' },
  books: { en: 'book clubs?, literature, books, book (signings?|fairs?|launch(es)?), reading groups?, author (talks?|readings?), bookstores?, librar(y|ies), writing', es: 'club(es)? de lectura, literatura, clubs? de libros?, libros, ferias? del libro, presentacion(es)? de libros?, librerias?, bibliotecas?, lectura, escritura', fr: 'clubs? de lecture, litterature, livres, salons? du livre, dedicaces?, librairies?, bibliotheques?, ecriture', pt: 'clubes? d[oe] livro, literatura, clubes? de leitura, livros, feiras? do livro, lancamentos? de livros?, livrarias?, bibliotecas?, leitura, escrita' },
  talks: { en: 'talks, lectures?, conferences?, seminars?, panels?', es: 'charlas?, conferencias?, seminarios?, platicas?, coloquios?', fr: 'conferences?, seminaires?, colloques?, debats?', pt: 'palestras?, conferencias?, seminarios?, debates?' },
  cooking: { en: 'cooking( (class(es)?|workshops?|lessons?))?, baking( class(es)?)?', es: 'cocinar, (clases?|cursos?|taller|talleres) de (cocina|reposteria), reposteria', fr: 'cuisiner, cours de (cuisine|patisserie), ateliers? (de )?(cuisine|patisserie)', pt: 'cozinhar, culinaria, (aulas?|cursos?|oficinas?) de (culinaria|cozinha|confeitaria)' },
  workshop: { en: 'workshops?, lessons?, class(es)?, learn( to)?, courses?, learning, master ?class(es)?, training, tutorials?', es: 'talleres, taller, clases?, aprender( a)?, cursos?, clases? magistral(es)?, capacitacion(es)?', fr: 'ateliers?, cours, apprendre( a)?, formations?, lecons?, initiations?', pt: 'oficinas?, aulas?, aprender( a)?, cursos?, aul(ao|oes), lic(ao|oes)', isBroad: true },
  market: { en: '(farmers?|makers|street|night|craft) markets?, markets?, shopping, (street|craft) fairs?, fairs?, farmer s markets?, (christmas|holiday|green) markets?, pop ?ups? (shops?|markets?|stores?), bazaars?', es: 'mercad(o|illo)s?( de (productores|agricultores|granjeros))?, ferias?, tianguis, artesanias?, compras, mercaditos?, bazar(es)?, ferias? artesanales?, mercad(o|illo)s? (navidenos?|de navidad)', fr: 'marches?, artisanat, magasiner, marches? (de (noel|producteurs)|nocturnes?|fermiers?|artisana(l|ux)), bazars?, artisans?, marches? bio, marches? publics?', pt: 'feir(inh)?as?, mercados?( de organicos)?, artesanato, compras, bazar(es)?, feir(inh)?as? (livres?|de (artesanato|natal|produtores|organicos)), mercados? de natal, mercadao, lojas?' },
  vintage: { en: 'vintage( (markets?|fairs?|shops?|stores?|clothes|clothing))?, flea markets?, thrift( (shops?|stores?))?, thrifting, antiques?( (markets?|fairs?|shops?))?, car boot sales?, (garage|yard|stoop) sales?, swap meets?, clothing swaps?, second ?hand( (shops?|stores?))?, (used|second ?hand) (clothes|clothing|books|furniture)', es: '((mercad(o|illo)s?|ferias?|ropa|tiendas?) )?(de |de la )?(segunda mano|antiguedades|pulgas|ropa usada), ropa (usada|vintage), rastros?, rastrillos?, pulgueros?, ferias? americanas?', fr: 'brocantes?, (marches? aux )?puces, vide greniers?, antiquites, friperies?, vide dressings?, braderies?, ventes? de garage, (de )?seconde main, (vetements|livres|meubles) d occasion', pt: 'brechos?, (feir(inh)?as?|mercados?|lojas?) (de (antiguidades|pulgas|usados|velharias)|da ladra), antiguidades, velharias, (roupas?|livros|moveis) usad[oa]s?, (roupas? )?de segunda mao' },
  vinyl: { en: 'vinyls?, (vinyl )?records?, record (stores?|shops?)', es: 'vinilos?, discos, disquerias?, tiendas? de discos', fr: 'vinyles?, disques, disquaires?', pt: 'vini(l|s), discos, lojas? de discos' },
  festival: { en: 'fest(ival)?s?, carnivals?', es: 'festival(es)?, carnaval(es)?, kermes(es)?, verbenas?, fiestas? (patronal(es)?|popular(es)?)', fr: 'festivals?, carnavals?, kermesses?, fetes? foraines?', pt: 'festiva(l|is), carnaval, bloc(o|os|inhos?), quermesses?, arraia(l|is), festas? juninas?', categories: ['festival'] },
  parade: { en: 'parades?', es: 'desfiles?, cabalgatas?', fr: 'defiles?, parades?', pt: 'desfiles?' },
  fireworks: { en: 'fireworks', es: 'fuegos artificiales', fr: 'feux? d artifice', pt: 'fogos( de artificio)?' },
  christmas: { en: 'christmas( eve)?, xmas', es: 'navidad(es)?, naviden[oa]s?, nochebuena, posadas?', fr: 'noel', pt: '(vespera de )?natal, natalin[oa]s?' },
  networking: { en: 'network(ing)?, mixers?, meet ?ups?, (meet|meeting) (new )?people, (make|making) (new )?friends, new in town, founders, start ?ups?, tech(nology)?, sociali[sz](e|ing), social (clubs?|events?|mixers?), singles( (nights?|mixers?|events?))?, speed dating, (young )?professionals, business, hackathons?, coding, expats?, (just )?moved here, career fairs?', es: 'networking, encuentros?, conocer gente( nueva)?, hacer amig[oa]s, emprendedor(es)?, tecnologia, socializar, conocer personas, nuev[oa]s amig[oa]s, solter[oa]s, citas rapidas, negocios, expatriad[oa]s, recien llegad[oa]s?, (soy )?nuev[oa] en la ciudad', fr: 'networking, rencontrer (du monde|des gens), (se )?faire des amis, rencontres?, entrepreneurs?, technologie, reseautage, faire (des rencontres|connaissance), nouveaux amis, celibataires?, expat(s|ries?), nouve(au|lle) en ville', pt: 'networking, encontros?, conhecer (gente|pessoas)( nov[oa]s?)?, fazer amig[oa]s, empreendedor(es)?, tecnologia, fazer amizades?, nov[oa]s (amig[oa]s|amizades), solteir[oa]s, empreendedorismo, negocios, socializar, expatriad[oa]s, nov[oa] na cidade' },
  language_exchange: { en: 'language exchanges?, languages?, (who )?speaks? (english|spanish|french|portuguese), (practic?se|practice|learn|speak) (spanish|english|french|portuguese), (spanish|english|french|portuguese) (conversation|practice), practi[sc]e my (spanish|english|french|portuguese), (spanish|english|french|portuguese|italian|german) (class(es)?|lessons?|conversation|speaking), polyglots?', es: '(intercambios? de )?idiomas?, (que )?habl(a|e|an|en) (ingles|espanol|frances|portugues), (practicar |hablar |aprender )?(ingles|frances|portugues), intercambios?, (clases? de |conversacion en |practicar )(ingles|espanol|frances|portugues)', fr: 'echanges? (linguistiques?|de langues), langues, (qui )?parlent (anglais|espagnol|francais|portugais), (pratiquer|parler|apprendre) (l |mon )?(anglais|espagnol|portugais), cours d (anglais|espagnol), conversation en (anglais|espagnol|francais), polyglottes?', pt: '(intercambio|troca) de idiomas?, idiomas?, (que )?fal(a|e|am|em) (ingles|espanhol|frances|portugues), (praticar|falar|aprender) (ingles|espanhol|frances), intercambios?, linguas?, (aulas? de |conversacao em |treinar )(ingles|espanhol|frances)' },
  board_games: { en: 'board ?games?( nights?)?, game nights?, gaming, chess, card games?, poker( nights?)?, bingo( nights?)?, arcades?, video ?games?, escape (rooms?|games?), dungeons and dragons, d d, puzzles?, table ?top games?', es: 'juegos? de mesa, noches? de juegos, juegos? de (cartas|rol), ajedrez, domino, loteria, videojuegos?, salas? de escape', fr: 'jeux de societe, soirees? jeux, jeux? (de (societe|cartes|role)|video), echecs, loto, bars? a jeux, donjons et dragons', pt: 'jogos? de tabuleiro, noites? de jogos, jogos? de cartas, xadrez, baralho, fliperamas?, rpg', isRare: true },
  trivia: { en: 'trivia( nights?)?, quiz(zes)?, pub quiz, quiz nights?', es: 'trivias?, preguntas y respuestas', fr: 'quiz, quizz, blind tests?', pt: 'quiz', isRare: true },
  karaoke: { en: 'karaoke, kareoke, sing(ing)?, sing ?alongs?', es: 'karaoke, cantar', fr: 'karaoke, chanter', pt: 'karaoke, caraoque, cantar, videoke', isRare: true },
  open_mic: { en: 'open mics?, open mikes?', es: 'microfono abierto, mic abierto', fr: 'scenes? ouvertes?, micros? ouverts?', pt: 'microfone aberto, palco aberto', isRare: true },
  jam_session: { en: 'jams?( sessions?)?', es: 'jam( sessions?)?', fr: 'jam( sessions?)?, boeufs?', pt: 'jam( sessions?)?' },
  crafts: { en: '(arts? (and )?)?crafts?, d ?i ?y, knitting, crochet, sewing, embroidery, (candle|jewelry) making', es: 'manualidades, tej(er|ido), costura, bordado', fr: 'bricolage, artisanat, loisirs creatifs, tricot, couture, broderie', pt: 'trabalhos manuais, trico, croche, costura, bordado' },
  pottery: { en: 'pottery, ceramics?', es: 'ceramica, alfareria', fr: 'poterie, ceramique', pt: 'ceramica, olaria' },
  beach: { en: 'beach(es)?, waterfront, sea ?side, (ocean|lake|river) ?front, by the (water|sea|ocean|lake|river)', es: 'playas?, (frente |junto )?al mar, malecon', fr: 'plages?, (au )?bord de (mer|l eau)', pt: 'praias?, (a )?beira mar, orla' },
  boat: { en: 'boats?( (part(y|ies)|rides?|trips?|tours?))?, cruises?, sailing', es: '((en|paseos? en) )?(barcos?|lanchas?), cruceros?', fr: '(en )?bateaux?, croisieres?, voile', pt: '(passeios? de )?barcos?, cruzeiros?' },
  pool: { en: 'pool ?(side|part(y|ies))?, pools?, swim(ming)?, water ?parks?', es: '(en (la |una )?)?(piscinas?|albercas?|piletas?), nadar, natacion', fr: '(a la |au bord de la )?piscines?, nager, natation, (se )?baigner, baignade', pt: '(na )?piscinas?, nadar, natacao', isRare: true },
  sunset: { en: '(at )?sunsets?, golden hour, sundowners?', es: '(al )?atardecer(es)?, puestas? de sol', fr: '(au )?couchers? de soleil, (au )?couchers? du soleil', pt: '(ao )?por do sol, entardecer, fim de tarde' },
  block_party: { en: 'block part(y|ies), street part(y|ies)', es: 'fiestas? (de barrio|callejeras?)', fr: 'fetes? de quartier, fetes? des voisins', pt: 'festas? de (rua|bairro)' },
  barbecue: { en: 'barbecues?, bbqs?, cook ?outs?', es: 'barbacoas?, asados?, parrilladas?, carne asada', fr: 'barbecues?, grillades?', pt: 'churrascos?' },
  yoga: { en: 'yoga( class(es)?)?, meditation, (hot |vinyasa )?yoga, vinyasa, mindfulness, breath ?work, sound (baths?|healing), tai chi, reiki, stretch(es|ing)?', es: '(clases? de )?yoga, meditacion, estiramientos?, estirar(se)?', fr: '(cours de )?yoga, meditation, etirements?, s etirer', pt: '(aulas? de )?(y|i)oga, meditacao, alongamentos?, alongar' },
  spa: { en: 'spas?( days?)?, massages?, saunas?, self care, hot springs, sound baths?', es: 'spas?, masajes?, saunas?, temazcal(es)?, aguas termales, banos? de sonido', fr: 'spas?, massages?, saunas?, hammams?, thermes, bains? sonores?', pt: 'spas?, massage(m|ns), saunas?, termas, banhos? de som' },
  running: { en: 'run( ?clubs?)?, runs, running( (clubs?|groups?))?, jog(ging)?, 5ks?, (half )?marathons?, 10ks?, races?, runners?, trail running', es: '(salir a )?correr, corredores, club(es)? de (corredores|running), running, carreras?, maraton(es)?, trot(ar|e)', fr: 'courir, course a pied, clubs? de course, footing, running, (semi )?marathons?, jogging, groupes? de course, courir en groupe, courses? (de )?\\d+ km', pt: '(grupos? de )?corrida, correr, (meia )?maratonas?, corridas? de rua, clubes? de corrida, corredor(es)?, corridas? (de )?\\d+ ?km' },
  hiking: { en: 'hik(e|es|ing|ers?), trails?, nature walks?, camping', es: 'senderismo, caminatas?, excursion(es)?, trekking, acampar', fr: 'rand(o|onnee)s?, balades?, excursions?, marche a pied', pt: 'trilhas?, caminhadas?, excurs(ao|oes), acampar' },
  tours: { en: '(walking|guided|city) tours?', es: 'recorridos?( guiados?)?, (paseos?|visitas?) guiad[oa]s?, tours? a pie', fr: '(visites?|balades?) guidees?, visites? a pied', pt: '(passeios?|visitas?) guiad[oa]s?' },
  climbing: { en: '(rock )?climbing( gyms?)?, bouldering', es: 'escala(da|r)', fr: 'escalade', pt: 'escala(da|r)', isRare: true },
  skating: { en: '(ice |roller )?skat(e|es|ing)( rinks?)?, skateboarding, roller ?blading', es: 'patina(je|r)( sobre hielo)?, pistas? de (hielo|patinaje)', fr: 'patin(age|er|s)?, patinoires?', pt: 'patina(cao|r)( no gelo)?', isRare: true },
  skiing: { en: 'ski(ing)?, snowboard(ing)?', es: 'esqui(ar)?', fr: 'ski(er)?', pt: 'esqui(ar)?' },
  bowling: { en: 'bowling', es: 'bolos, bolera', fr: 'bowling, quilles', pt: 'boliche', isRare: true },
  billiards: { en: 'billiards, pool (tables?|halls?), snooker', es: 'billar(es)?', fr: 'billards?', pt: 'sinuca, bilhar', isRare: true },
  kayaking: { en: 'kayak(s|ing)?, canoe(s|ing)?, paddle ?board(s|ing)?', es: 'kayaks?, remo', fr: 'kayaks?, canoes?, aviron', pt: 'caiaques?, remo' },
  cycling: { en: 'bik(e|es|ing)( (rides?|paths?|lanes?))?, cycling, bicycles?, group rides?, spin(ning)?( class(es)?)?', es: '(paseo )?(en )?bici(cleta)?s?, ciclismo, (andar|salir|montar) en bici(cleta)?, rodadas?( ciclistas?)?, ciclovias?, bicicletadas?', fr: '(balades? )?(a |en )?velos?, (faire du|sorties?) velo, cyclisme, pedaler, (pistes? )?cyclables?', pt: '(passeios? )?(de )?biciclet?as?, pedal(ar)?, ciclismo, ciclovias?, (andar |passeios? )?de bike, andar de bicicleta, pedaladas?' },
  fitness: { en: 'fitness( class(es)?)?, work ?outs?, exercise, wellness, work(ing)? out, hiit, zumba, boot ?camps?, calisthenics', es: 'ejercicio, entrenar, entrenamiento, bienestar, hacer (ejercicio|deporte), entreno, ponerse en forma', fr: 'fitness, remise en forme, bien etre, muscu(lation)?, (s )?entrain(er|ement), faire du sport, gym douce', pt: 'exercicios?, treinar, treinos?, bem estar, musculacao, ginastica, malha(r|cao), treino funcional, atividades? fisicas?', categories: ['fitness'], isBroad: true },
  vegetarian: { en: 'vegans?, vegetarians?, veggie, plant based', es: 'vegan[oa]s?, vegetarian[oa]s?', fr: 'vegane?s?, vegetarien(ne)?s?, vege, vegetaliens?', pt: 'vegan[oa]s?, vegetarian[oa]s?' },
  dogs: { en: '(with )?(my |a |the )?dogs?( friendly)?, pet friendly, pets?, pupp(y|ies), pups?, dogs (allowed|welcome)', es: '(con )?(mi |el |los )?perr[oa]s?, mascotas?, perrit[oa]s?, (admiten?|permiten|aceptan) (perros|mascotas)', fr: '(avec )?(mon |le |les )?chiens?, chiots?, toutous?, (chiens|animaux)( acceptes| admis)?', pt: '(com )?(meu |o )?cachorros?, c(ao|aes), doguinhos?, (aceita |com )(pets?|cachorros?)' },
  food: { en: 'foods?, foodies?, food (and )?drinks?, (places? )?(to )?eat(s|ing)?, dining, lunch, grub, snacks?, (i m )?hungry, (grab )?(a )?bite( to eat)?, food trucks?, street food, soul food', es: 'comidas?( y bebidas?)?, (a )?comer, gastronomi(a|c[oa]s?), almorzar, almuerzo, antojitos?, comida callejera, picar( algo)?, meriend(a|as), merendar, (tengo )?hambre, morfar, comer (rico|bien), puestos? de comida', fr: '(a )?manger, bouffe, (bouffe|cuisine) et boissons?, nourriture, gastronomi(e|ques?), dejeuner, (j ai )?faim, gouter, casse croute, street food, bouffe de rue, camions? de bouffe', pt: 'comidas?( e bebidas?)?, comer, gastronomi(a|c[oa]s?), almoco, almocar, lanch(e|es|ar), petisc(o|os|ar), ((estou |to )?com )?fome, rango, comidas? de rua', categories: ['food_drink', 'food'], isBroad: true },
  brunch: { en: 'brunch(es)?, breakfasts?, bottomless brunch(es)?, mimosas', es: 'brunch(ear)?, desayun(o|ar), desayunos', fr: 'brunch(s|er)?, petit dejeuner, petits? dej', pt: 'brunch, cafe da manha, pequenos? almocos?' },
  dinner: { en: 'dinners?, supper( clubs?)?, chef s tables?', es: 'cenas?, cenar', fr: 'diners?, diner, souper', pt: 'jantar(es)?, jantinha, jantar fora' },
  cocktails: { en: 'cocktails?( (workshops?|class(es)?))?, mixology, bartenders?, mocktails?, mixed drinks, (cocktail|drink) making, (make|making|mix|mixing) (cocktails|drinks), non alcoholic( (bars?|drinks?))?, alcohol free, sober( bars?)?', es: 'coctel(es)?, (taller|clase)(es|s)? de cocteles, (taller|clase)(es|s)? de cocteleria, mixologia, (preparar|hacer) (tragos|cocteles|bebidas), sin alcohol', fr: 'cocktails?, (preparer|faire) (des )?(cocktails|drinks), mixologie, sans alcool', pt: 'coquete(l|is), drinques?, (fazer|preparar) (drinks|drinques|coqueteis), coquetelaria, (aulas?|oficinas?) de (drinks|coqueteis|coquetelaria), sem alcool' },
  wine: { en: '(natural )?wines?( tastings?)?, (glass(es)?|bottles?) of wine, winer(y|ies), vineyards?', es: 'vinos?, catas? de vinos?, (tomar )?(una )?(copas?|botellas?) de vino, vinos? natural(es)?, enologia, vinedos?', fr: 'vins?, degustations? de vins?, (boire |prendre )?(un |une )?(verres?|bouteilles?) de vin, vins? nature(ls?)?, (oe|œ)nologie', pt: 'vinhos?, degustac(ao|oes) de vinhos?, (tomar )?(uma )?(tacas?|garrafas?) de vinho, vinhos? natura(l|is), vinicolas?' },
  tasting: { en: 'tastings?, taste', es: 'catas?, degustacion(es)?', fr: 'degustations?', pt: 'degustac(ao|oes)' },
  community: { en: 'communit(y|ies)( events?)?, neighbou?rs?', es: 'comunidad(es)?, comunitari[oa]s?, vecinos, vecinal(es)?', fr: 'communaute, quartier, voisins, associati(f|ve)s?', pt: 'comunidades?, comunitari[oa]s?, vizinhos, vizinhanca', categories: ['community'], isBroad: true },
} satisfies Record<string, Subject>;

export interface PlaceKind extends Wording {
  /** The venue types and categories of this kind. If empty, any place matches. */
  types: readonly string[];
  /** The usual subject of events at places of this kind. */
  about?: string;
  /** Genres whose dances are taught there. */
  teaches?: readonly string[];
}

/** More places for food and drink are in `CUISINES` and `VENUE_CATEGORIES`. */
// prettier-ignore
export const PLACE_KINDS = {
  bar: { en: '(cocktail |wine |dive )?bars?, pubs?, taverns?, taprooms?, lounges?, speakeas(y|ies), brewer(y|ies), beer gardens?, (craft )?beers?, happy hours?, (grab |get |have |for )?(a drink|drinks?|drinking), biergartens?, shots, booze, whisk(e)?ys?, tequilas?, mezcal(es)?, margaritas?, martinis?, mojitos?, negronis?, sangrias?, spritz(es)?', es: 'beber, (tomar )?(algo|una|unas|un) (copas?|cervezas?|tragos?|chelas?), copas, tragos, cervezas?( artesanal(es)?)?, bar(es)?( de copas)?, pubs?, cantinas?, tabernas?, cervecerias?, coctelerias?, tomar algo, birras?, chelas?, canas, vermut, mezcalerias?, pulquerias?, tapear, chupitos?, micheladas?, botan(as?|ear), after office, (tomar )?(un )?(mezcal(es|ito)?|tequil(a|ita)s?|pulques?|rones|ron), chelear, barra libre', fr: 'bars?( a (vins?|cocktails)| salons?)?, pubs?, brasseries?, (boire |prendre )?(un verre|des verres|un coup), picoler, apero, bieres?( artisanales?)?, aperos?, (un )?afterworks?, micro ?brasseries?, tavernes?, pintes?, (un )?5 a 7, 5 7, (boire |prendre )?une (biere|pinte)', pt: 'bar(es)?, barzinhos?, botecos?, pubs?, cervejarias?, (tomar )?(uma|umas|um) (cervejas?|drinks?|chopes?|brejas?), drinks, beber, cervejas?( artesanal| artesanais)?, tomar umas, botequi(m|ns), chopes?, chopps?, brejas?, biritas?, tascas?, caipirinhas?, copos', types: GENERAL_VENUE_FILTER_TYPES.bars_pubs, about: 'party' },
  club: { en: 'nightclubs?, (night |dance )?clubs?', es: 'clubs?, clubes, antros?, discotecas?, boliches?, clubs? nocturnos?', fr: 'clubs?, boites?( de nuit)?, discotheques?', pt: 'clubes, clubs?, boates?, danceterias?, discotecas?, (clubes?|casas?) noturn[oa]s?', types: ['nightclub', 'nightlife', 'club', 'dance_hall'], about: 'party' },
  restaurant: { en: 'restaurants?, bistros?, eater(y|ies)', es: 'restaurantes?, restos?, fondas?, comedor(es)?', fr: 'restaurants?, restos?, bistrots?, restaus?, cantines?', pt: 'restaurantes?, lanchonetes?, churrascarias?', types: GENERAL_VENUE_FILTER_TYPES.food, about: 'food' },
  cafe: { en: 'coffee( (shops?|houses?))?, cafes?, espresso, lattes?, matcha, tea( ?(houses?|rooms?|shops?))?, boba, bubble tea, to read( a book)?', es: 'cafes?, cafeterias?, cafecitos?, (salon(es)?|casas?) de te, para leer( un libro)?', fr: 'cafes?, salons? de the, (pour |ou )lire( un livre)?', pt: 'cafes?, cafeterias?, cafezinhos?, cha, casas? de cha, (para|pra) ler( um livro)?', types: GENERAL_VENUE_FILTER_TYPES.coffee },
  breakfast: { en: 'breakfasts?( (places?|spots?))?', es: 'desayun(o|ar), desayunos', fr: 'petit dejeuner, petits? dej', pt: 'cafe da manha, pequenos? almocos?', types: [...GENERAL_VENUE_FILTER_TYPES.coffee, ...GENERAL_VENUE_FILTER_TYPES.food] },
  sports_bar: { en: '(sports?|soccer|football) (bars?|pubs?), (bars?|pubs?) (showing|that shows?|with|to watch|for) (the )?(games?|match(es)?|sports?|soccer|football|basketball|baseball|hockey), (see|watch(ing)?) (the |a )?(games?|match(es)?|sports?|soccer|football|basketball|baseball|hockey) (at|in) (a |the )?(bars?|pubs?)', es: 'bar(es)? (deportivos?|de (futbol|deportes)), bar(es)? (donde |que |para )*(ver|pas[ae]n?|pon(en|gan)|transmit[ea]n) (el |los )?(partidos?|futbol|basquetbol|beisbol), (ver|mirar) (el |un |los )?(partidos?|futbol|basquetbol|beisbol) en (un |el )?bar(es)?', fr: 'bars? (sportifs?|de (foot|soccer|sport)), bars? (qui diffuse(nt)?|pour (voir|regarder)|avec) (le |les )?(matchs?|foot|basket|rugby), (voir|regarder) (le |un |les )?(matchs?|foot|basket|rugby) (dans (un |le |les )?|au )bars?', pt: 'bar(es)? (esportivos?|de (futebol|esportes?)), bar(es)? (que (passam?|transmitem?)|passando|para (ver|assistir)) (o |os )?(jogos?|futebol|basquete), (ver|assistir)( a| ao)? ?(o |um |os )?(jogos?|futebol|basquete) (num|no|em|em um) bar(es)?', types: ['sports_bar', 'soccer_bar'], about: 'watching' },
  rooftop: { en: '(roof ?tops?|roof)( (bars?|lounges?|part(y|ies)))?, terraces?, skyline, with (a |great )?views?, sky ?bars?', es: '(bar(es)? en )?(terrazas?|azoteas?|rooftops?), con (buenas? )?vistas?', fr: '(bars? (sur le|en) )?(toits?( terrasses?)?|terrasses?|rooftops?), avec (une )?(belle )?vue', pt: '(bar(es)? (no|em) )?(terracos?|rooftops?|cobertura), com (bela )?vista, esplanadas?, lajes?', types: ['rooftop', 'rooftop_bar'] },
  music_venue: { en: '(live )?music (venues?|halls?|clubs?|bars?), concert halls?, jazz (clubs?|bars?)', es: 'salas? de conciertos?, bar(es)? de (jazz|musica)', fr: 'salles? de concerts?, (clubs?|bars?) de jazz', pt: 'casas? de shows?, bar(es)? de (jazz|musica)', types: GENERAL_VENUE_FILTER_TYPES.music, about: 'music' },
  comedy_club: { en: 'comedy clubs?', es: '(clubs?|clubes|bar(es)?) de (comedia|humor)', fr: 'comedy clubs?, cafes? theatres?', pt: '(clubs?|clubes|casas?) de (comedia|humor)', types: ['comedy_club'], about: 'comedy' },
  theater: { en: 'theat(er|re)s?, playhouses?, plays, musicals?, broadway', es: 'teatros?, obras? de teatro, musicales', fr: 'theatres?, pieces? de theatre', pt: 'teatros?, pecas?( de teatro)?, musicais', types: ['theater', 'theatre'] },
  gallery: { en: '(art )?galler(y|ies), museums?, art spaces?, cultural cent(er|re)s?', es: 'galerias?( de arte)?, museos?, centros? cultural(es)?', fr: 'galeries?( d art)?, musees?, centres? culturels?', pt: 'galerias?( de arte)?, museus?, centros? cultura(l|is)', types: ['gallery', 'art_gallery', 'museum', 'arts_venue', 'arts_center', 'cultural_center'], about: 'art' },
  gym: { en: 'gyms?, gymnasiums?, crossfit, (yoga |pilates |fitness )studios?, pilates', es: 'gimnasios?, gym, pilates, estudios? de yoga', fr: 'salles? de (sport|gym|muscu(lation)?), gym, pilates, studios? de yoga', pt: 'academias?( de ginastica)?, pilates, estudios? de yoga', types: GENERAL_VENUE_FILTER_TYPES.fitness, about: 'fitness' },
  dance_studio: { en: 'dance (studios?|schools?|class(es)?|lessons?), learn (to|how to) dance, (ballroom|swing|line) (dancing|lessons?), (swing|line) dance', es: '(academias?|escuelas?|estudios?|clases?) de baile, (academias?|escuelas?|estudios?|clases?) de danza, (taller|talleres) de (baile|danza), aprender a bailar', fr: '(ecoles?|studios?|cours) de danse, ateliers? (de )?danse, apprendre a danser, danse (swing|en ligne)', pt: '(escolas?|estudios?|aulas?) de danca, oficinas? de danca, aprender a dancar', types: ['dance_studio'], teaches: ['salsa', 'bachata', 'cumbia', 'merengue', 'reggaeton', 'latin', 'tango', 'flamenco', 'samba', 'forro'] },
  coworking: { en: 'co ?working( spaces?)?, (a |quiet )*(places?|spots?|somewhere|where) to (work|study), shared offices?, (study|work) spots?, work remotely, remote work, laptop friendly, wi ?fi, to work( on my laptop)?, (on )?(my )?laptops?', es: 'coworkings?, (un )?(lugar|sitio)(es)? para (trabajar|estudiar), para (trabajar|estudiar), trabajar, estudiar, teletrabajo', fr: 'co ?workings?, espaces? de co ?working, (ou )?(travailler|etudier), reviser, teletravail, bosser', pt: 'co ?workings?, lugar(es)? (para|pra) (trabalhar|estudar), (para|pra) (trabalhar|estudar), trabalhar, estudar, home office', types: GENERAL_VENUE_FILTER_TYPES.coworking },
  park: { en: 'parks?, gardens?, green spaces?, (for )?(a )?picnics?, (a )?(walk|stroll)s?( in the park)?, botanical gardens?, playgrounds?', es: 'parques?, jardin(es)?, (para )?(un )?picnic, pase(ar|os?)( por el parque)?, jardin(es)? botanicos?, bosques?', fr: 'parcs?, jardins?, pique niques?, (se )?promen(er|ades?), jardins? botaniques?, aires? de jeux, forets?', pt: 'parques?, jardi(m|ns), piqueniques?, passe(ar|ios?)( no parque)?, jardi(m|ns) botanicos?, parquinhos?, pracas?, bosques?', types: GENERAL_VENUE_FILTER_TYPES.outdoor, about: 'outdoor' },
  attraction: { en: '(tourist )?attractions?, sight ?seeing, sights, landmarks?, view ?points?, lookouts?, (the |a )?(best )?views?, (places|sights) to (visit|see), tourist (spots?|places?), zoos?, aquariums?, (theme|amusement) parks?', es: 'atracciones, (lugares|sitios) turisticos?, turismo, miradores, mirador, vistas, que visitar, (lugares |sitios )para visitar, zoologicos?, acuarios?, parques? de (diversiones|atracciones)', fr: 'attractions?, (lieux|sites?) touristiques?, tourisme, points? de vue, vues?, (que|quoi|a|lieux a) visiter, zoos?, parcs? d attractions?', pt: 'atracoes, pontos? turisticos?, turismo, mirantes?, vistas?, (o )?que visitar, lugares para visitar, zoologicos?, aquarios?, parques? de diversoes', types: GENERAL_VENUE_FILTER_TYPES.experiences },
  volunteer_center: { en: 'food (banks?|pantr(y|ies)), volunteer cent(er|re)s?', es: 'bancos? de alimentos', fr: 'banques? alimentaires?', pt: 'bancos? de alimentos', types: GENERAL_VENUE_FILTER_TYPES.volunteering, about: 'volunteering' },
  stadium: { en: 'stadiums?, arenas?', es: 'estadios?, canchas?', fr: 'stades?', pt: 'estadios?, quadras?', types: ['stadium', 'arena', 'sports_venue', 'sports_complex'] },
  venue: { en: 'venues?', es: 'locales', fr: 'salles', pt: 'casas noturnas', types: [] },
} satisfies Record<string, PlaceKind>;

// prettier-ignore
export const QUALITIES = {
  /** A number in the phrase is the highest price that the member will pay. */
  cheap: {
    en: 'cheap(er|ly)?, affordable, inexpensive, (on a )?budget, low cost, not (too |that |so )?expensive, broke, deals?, discounts?, ((for )?(under|below|less than|up to|max(imum)?|no more than) )?\\d+ (dollars?|bucks?)( (or less|max))?( (each|per person|a head))?, (for )?(under|below|less than|up to|max(imum)?|no more than) \\d+',
    es: 'barat[oa]s?, economic[oa]s?, accesibles?, no (muy |tan )?car[oa]s?, (con )?poc[oa] (plata|dinero|presupuesto), (bajo )?presupuesto, descuentos?, promo(s|cion|ciones)?, ofertas?, ((por |a )?(menos de|hasta|maximo|no pasen? de|no mas de) )?\\d+ (dolar(es)?|pesos?|euros?)( (maximo|o menos))?( (por persona|cada uno))?, (por )?menos de \\d+, maximo \\d+, dos por uno',
    fr: 'pas (trop |tres |si )?cher, pas (trop |tres |si )?cheres?, bon marche, abordables?, economiques?, (petit )?budget, (a )?petits? prix, promos?, reductions?, ((a |pour )?(moins de|max(imum)?|jusqu a) )?\\d+ (dollars?|euros?|piastres?)( (max(imum)?|ou moins))?( (par personne|chacun))?, (a |pour )?moins de \\d+, max(imum)? \\d+, deux pour un',
    pt: 'barat(o|a|inho|inha)s?, em conta, economic[oa]s?, nao (muito |tao )?car[oa]s?, (com )?pouc[oa] (grana|dinheiro), gastando pouco, descontos?, promoc(ao|oes), ((por )?(menos de|ate|no maximo) )?\\d+ (dolar(es)?|reais|euros?)( (no maximo|ou menos))?( (por pessoa|cada))?, (por )?menos de \\d+, no maximo \\d+, dois por um',
    isWish: true,
  },
  free: { en: 'free( (entry|admission))?, for free, no cover, no cover charge, complimentary, without paying', es: 'gratis, gratuit[oa]s?, entrada (libre|gratis|gratuita), sin (cargo|pagar|cover|costo)', fr: 'gratuite?s?, gratuitement, (entree|admission) (libre|gratuite), sans payer', pt: 'gratis, gratuit[oa]s?, (de )?graca, entrada (franca|livre|gratuita), sem pagar, na faixa, 0800, a borla' },
  family_friendly: { en: 'famil(y|ies)( friendly)?, (kid|child) friendly, (for |4 |with )?(the |my )?kids?, child(ren)?, toddlers?, nieces?, nephews?, grand ?(kids?|children), bab(y|ies), little ones?, my (son|daughter)s?, all ages, kiddos?, strollers?, (\\d|1[0-2]) years? olds?', es: '(para |con )?(los |mis )?nin[oa]s?, (en |la )?familia, familiar(es)?, infantil(es)?, (hij|sobrin|niet)[oa]s?, peques?, bebes?, chiquit[oa]s, (con|para) (los )?chicos, nen[ea]s?, chamac[oa]s?', fr: '(pour |avec )?(les |des |mes )?enfants?, (en )?famille, familial, (mon |mes )fils, (ma |mes )filles?, bebes?, (les|des|mes|aux) petits, neveux?, nieces?, bout de chou, gamine?s?, gosses?, bambins?, tout petits', pt: '(para |com )?(as )?criancas?, (em |a )?familia, infanti(l|s), (filh|sobrinh|net)[oa]s?, bebes?, criancada, miud[oa]s, (com )?(meus?|minhas?) filh[oa]s?', categories: ['family'] },
  outdoor: { en: 'outdoors?, outside, open air, (in|at) (the |a )?parks?, al ?fresco, fresh air, in the sun, (with )?(a |an )?(outdoor |garden )patios?, with a patio, nature', es: 'al aire libre, afuera, en (el|un|los) parques?, aire libre, exterior(es)?, al sol, naturaleza', fr: '(en )?plein air, dehors, exterieur, (au|dans (le|un|les)) parcs?, en exterieur, au soleil, au grand air, nature', pt: 'ao ar livre, (no|num|nos) parques?, ar livre, la fora, area externa, natureza, no sol' },
  indoor: { en: 'indoors?, inside, (when |if )?(it s |it )?(rain(s|ing|y)?)( days?)?, (bad|cold) weather, too (cold|hot) outside, raining', es: 'bajo techo, (si |cuando )?(llueve|lluvia), interior, dias? (de lluvia|lluvios[oa]s?), (esta )?lloviendo, adentro, techad[oa]s?, (si |cuando )?hace (frio|calor), lluvios[oa]s?', fr: '(a l )?interieur, (quand |s )?il pleut, (sous la )?pluie, (jours?|temps) de pluie, mauvais temps, au chaud, a l abri', pt: 'coberto, (se |quando )?(chove|chover|chuva), dias? (de chuva|chuvos[oa]s?), (esta )?chovendo, lugar coberto' },
  date_night: { en: '(for )?(a |first )?date( (nights?|ideas?))?, romantic, (with )?my (girlfriend|boyfriend|wife|husband|partner), anniversary, couples, (with )?my (bf|gf|fiancee?|spouse|hubby), valentine ?s?( day)?', es: '(una )?(primera )?citas?, romantic[oa]s?, (en |con mi )?(pareja|novi[oa]|espos[oa]), aniversario( de (novios|bodas?|pareja))?, parejas, san valentin', fr: 'romantiques?, (en )?amoureux, rendez vous, (sorties?|soirees?|diners?) a deux, avec (ma copine|mon copain|ma femme|mon mari), anniversaire de (mariage|couple|rencontre), (en )?couples?, ma (copine|blonde|femme|cherie), mon (copain|chum|mari|cheri), saint valentin, premier (date|rendez vous)', pt: 'romantic[oa]s?, a dois, casa(l|is), (primeiro encontro|encontro romantico), (com )?(minha |meu )?(namorad[oa]|espos[oa]|marido), dia dos namorados, namorad[oa]s, (aniversario de )?(namoro|casamento), mozao, casalzinho' },
  late_night: { en: 'late( nights?)?, after (midnight|hours), (until|till|open) late, after ?hours, past midnight, midnight, all night( long)?, [1-4] ?am', es: 'hasta tarde, de madrugada, (hasta la )?madrugada, toda la noche, medianoche, trasnoche', fr: 'tard( le soir)?, toute la nuit, (apres )?minuit, jusqu a (tard|l aube), jusqu au bout de la nuit', pt: 'ate tarde, de madrugada, (pela )?madrugada, (a )?noite toda, (depois da )?meia noite, virar a noite', isWish: true },
  low_key: { en: 'low ?key, chill(ed|ing)?, laid ?back, quiet, relax(ed|ing)?, mellow, cozy, cosy, calm, peaceful, easy ?going, not (too )?(loud|crowded|busy), unwind, wind down, to talk', es: 'tranqui(l[oa]s?)?, relajad[oa]s?, relajante, acogedor(es)?, calmad[oa]s?, relaj(arse|arme|arnos|o), sin (mucho )?ruido, para (charlar|platicar|conversar), desestres(ar|arme|arse)', fr: 'tranquilles?, calmes?, detente, pepere, cosy, posee?s?, detendue?s?, paisibles?, reposante?s?, se detendre, pour discuter', pt: 'tranquil[oa]s?, calm[oa]s?, relaxantes?, de boa, aconchegantes?, sossegad[oa]s?, relaxar, suaves?, sussa, de boas, calminh[oa]s?, tranquilinh[oa]s?, (para|pra) conversar, desestressar', isWish: true },
  small_local: { en: 'small, intimate, local, neighbou?rhoods?', es: 'pequen[oa]s?, intim[oa]s?, barrio', fr: 'petite?s?, intimes?, quartier, intimistes?', pt: 'pequen[oa]s?, intim[oa]s?, bairro, intimistas?', isWish: true },
  not_touristy: { en: '(not|non) touristy, no tourists, locals? only, (like )?(a )?locals?', es: 'no turistic[oa]s?, sin turistas', fr: 'pas touristiques?, sans touristes', pt: 'nao turistic[oa]s?, sem turistas', isWish: true },
  grown_crowd: { en: 'grown( up)?s?( folks)?, mature, older crowd, adults?( only)?, 30s, (18|21|[2-6]5|[3-6]0) (plus|and (over|up)), 30 (crowd|older|something), thirty ?(plus|crowd|something), over [3-6]0', es: 'adultos, mayores de [2-6]\\d', fr: 'adultes, plus de [3-6]0 ans', pt: 'adultos, maiores de [2-6]\\d', isWish: true },
  high_energy: { en: 'high energy, lively, wild, energetic, upbeat, buzzing, busy, packed, crowded, crazy', es: 'animad[oa]s?, movid[oa]s?, (con |buen )?ambiente, prendid[oa]s?, loc[oa]s?, llen[oa]s?', fr: 'animee?s?, (bonne )?ambiances?, festi(f|ve)s?, ca bouge', pt: 'animad[oa]s?, agitad[oa]s?, movimentad[oa]s?, bombando, lotad[oa]s?', isWish: true },
  taking_part: { en: '(to|can|and|we|i) play, pick ?up( games?)?', es: 'jugar, retas?', fr: 'jouer', pt: 'jogar', isWish: true },
  underground: { en: 'underground', es: 'underground', fr: 'underground', pt: 'underground', isWish: true },
  hidden_gem: { en: 'hidden gems?, hidden, secret (spots?|places?)', es: 'joyas? ocultas?, escondid[oa]s?, secret[oa]s?', fr: 'pepites?, caches?, secrets?', pt: 'joias? escondidas?, escondid[oa]s?, secret[oa]s?', isWish: true },
} satisfies Record<string, Subject>;

export const SUBJECTS = { ...MUSIC, ...NIGHTLIFE, ...SPORTS, ...DISHES, ...TOPICS, ...QUALITIES };
export type SubjectKey = keyof typeof SUBJECTS;
export type PlaceKindKey = keyof typeof PLACE_KINDS;

/**
 * Rows of related subjects. If nothing matches a search, events about another subject of the same row are suggested.
 * Subjects closer together in a row are more alike.
 */
// prettier-ignore
export const KINDRED: readonly (readonly (SubjectKey | PlaceKindKey | keyof typeof GENRES)[])[] = [
  ['dance_studio', 'salsa', 'bachata', 'merengue', 'cumbia', 'latin', 'reggaeton', 'dembow', 'tango', 'flamenco', 'samba', 'forro'],
  ['edm', 'techno', 'house', 'disco', 'afrobeats', 'amapiano', 'dj'],
  ['jazz', 'blues', 'soul', 'bossa_nova', 'acoustic', 'classical', 'opera', 'choir', 'jam_session'],
  ['trivia', 'board_games', 'karaoke', 'bowling', 'billiards', 'language_exchange', 'networking'],
  ['open_mic', 'jam_session', 'poetry'],
  ['books', 'poetry', 'storytelling', 'talks'],
  ['comedy', 'storytelling', 'poetry', 'film', 'cabaret', 'ballet', 'circus'],
  ['cooking', 'cocktails', 'wine', 'tasting'],
  ['art', 'crafts', 'pottery', 'vintage', 'vinyl', 'market'],
  ['tours', 'art', 'hiking', 'cycling', 'boat'],
  ['gym', 'fitness', 'yoga', 'running'],
  ['running', 'cycling', 'hiking', 'yoga', 'spa', 'climbing', 'skating', 'skiing', 'kayaking', 'fitness'],
  ['beach', 'boat', 'pool', 'sunset', 'outdoor'],
  ['dogs', 'outdoor', 'market'],
  ['volunteering', 'community', 'networking', 'language_exchange'],
];
