import { GENERAL_VENUE_FILTER_TYPES } from '@/domain/places/generalVenueFilters';

/**
 * The words that questions are made of, a meaning a row, with all languages next to each other: whoever adds a word in one
 * sees what the others lack. Phrases are in search form (lower case, no accents or punctuation), and "?", "|" and brackets
 * are those of patterns. Of phrases that overlap, the longer one is read.
 */
export type Wording = Readonly<Record<'en' | 'es' | 'fr' | 'pt', string>>;

/** What an event can be about. Its own words show that it is: in its title, its tags or, less surely, its description. */
export interface Subject extends Wording {
  /** Event categories that are all about it. */
  categories?: readonly string[];
  /** Only colours what else is asked for: in "jazz concert" and "yoga class", jazz and yoga decide. */
  isBroad?: true;
  /** A wish that lifts what fits, and leaves out nothing. */
  isWish?: true;
}

// prettier-ignore
export const TIMES = {
  now: {
    en: 'now, right now, open now, open right now, happening now, live now, at the moment',
    es: 'ahora, ahora mismo, ahorita, abiertos? ahora, en este momento',
    fr: 'maintenant, en ce moment, ouverts? maintenant',
    pt: 'agora, agora mesmo, abertos? agora, neste momento',
  },
  tonight: {
    en: 'tonight, later tonight, tonite, this evening',
    es: 'esta noche, hoy (en|por|a) la noche, hoy noche',
    fr: 'ce soir, cette nuit, cette soiree',
    pt: '(n?esta|n?essa) noite, (hoje|logo) (a|de) noite, hoje noite',
  },
  today: {
    en: 'today, this morning, this afternoon',
    es: 'hoy, esta manana, esta tarde',
    fr: 'aujourd hui, ce matin, cet apres midi',
    pt: 'hoje, hoje (a|de) tarde, esta manha, esta tarde',
  },
  tomorrow: {
    en: 'tomorrow',
    es: 'manana',
    fr: 'demain',
    pt: 'amanha',
  },
  this_weekend: {
    en: '(this |the )?week ?ends?',
    es: '(este |el )?fin de semana, (este |el )?finde',
    fr: '(ce |le )?week ?end, (cette |la )?fin de semaine',
    pt: '((n?este|n?esse|no|o) )?fim de semana',
  },
  daytime: {
    en: 'daytime, during the day',
    es: 'de dia, durante el dia',
    fr: 'en journee, dans la journee',
    pt: 'de dia, durante o dia',
  },
  next_weekend: {
    en: 'next week ?end',
    es: 'proximo fin de semana, fin de semana que viene',
    fr: 'week ?end prochain',
    pt: 'proximo fim de semana, fim de semana que vem',
  },
  this_week: {
    en: 'this week, next (7|seven) days, in the next (few )?days',
    es: 'esta semana, proximos dias',
    fr: 'cette semaine, prochains jours',
    pt: '(n?esta|n?essa) semana, proximos dias',
  },
  next_week: {
    en: 'next week',
    es: '(la )?proxima semana, (la )?semana que viene',
    fr: '(la )?semaine prochaine',
    pt: '(a |na )?proxima semana, (a |na )?semana que vem',
  },
  new_years_day: {
    en: 'new year s day, new years day',
    es: 'primero de enero, dia de ano nuevo',
    fr: 'premier de l an, jour de l an',
    pt: 'primeiro de janeiro, dia de ano novo',
  },
  new_years_eve: {
    en: 'new year s eve, new years eve, new years?, new year s, nye',
    es: 'nochevieja, noche vieja, fin de ano, ano nuevo',
    fr: 'reveillon, nouvel an, saint sylvestre',
    pt: 'reveillon, ano novo, virada do ano',
  },
} satisfies Record<string, Wording>;

/** They narrow a day that is named. In "jazz night", the night says nothing. */
// prettier-ignore
export const DAYPARTS = {
  morning: { en: '(in the )?mornings?', es: '(en|por|de) la manana, mananas', fr: '(le )?matins?, matinee', pt: '(de|pela) manha, manhas?' },
  afternoon: { en: '(in the )?afternoons?', es: '(en|por|de|a) la tarde, tardes?', fr: '(l )?apres midis?', pt: '(a|de) tarde, tardes?' },
  evening: { en: '(at |in the )?(evenings?|nights?)', es: '(en|por|de) la noche, noches?', fr: '(le )?soirs?', pt: '(a|de) noite, noites?' },
} satisfies Record<string, Wording>;

/** Sunday first, as days are numbered. */
// prettier-ignore
export const WEEKDAYS = {
  sunday:    { en: 'sundays?',    es: 'domingos?, dom',  fr: 'dimanches?',  pt: 'domingos?' },
  monday:    { en: 'mondays?',    es: 'lunes',      fr: 'lundis?',     pt: 'segundas?( feiras?)?' },
  tuesday:   { en: 'tuesdays?, tues?',   es: 'martes',     fr: 'mardis?',     pt: 'tercas?( feiras?)?' },
  wednesday: { en: 'wednesdays?, wed', es: 'miercoles',  fr: 'mercredis?',  pt: 'quartas?( feiras?)?' },
  thursday:  { en: 'thursdays?, thu(rs?)?',  es: 'jueves, jue',     fr: 'jeudis?',     pt: 'quintas?( feiras?)?' },
  friday:    { en: 'fridays?, fri',    es: 'viernes',    fr: 'vendredis?',  pt: 'sextas?( feiras?)?' },
  saturday:  { en: 'saturdays?, sat',  es: 'sabados?, sab',   fr: 'samedis?',    pt: 'sabados?' },
} satisfies Record<string, Wording>;

/** January first. Those that are also a name, as in "Bruno Mars", need a word before them. */
// prettier-ignore
export const MONTHS = {
  january:   { en: '(in )?(january|jan)',           es: '(en |de )?enero',      fr: '(en )?janvier',     pt: '(em |de )?janeiro' },
  february:  { en: '(in )?(february|feb)',          es: '(en |de )?febrero',    fr: '(en )?fevrier',     pt: '(em |de )?fevereiro' },
  march:     { en: 'in march',                      es: '(en |de )?marzo',      fr: 'en mars',           pt: '(em|de) marco' },
  april:     { en: 'in april',                      es: '(en |de )?abril',      fr: 'en avril',          pt: '(em |de )?abril' },
  may:       { en: 'in may',                        es: '(en|de) mayo',         fr: 'en mai',            pt: '(em |de )?maio' },
  june:      { en: 'in june',                       es: '(en |de )?junio',      fr: '(en )?juin',        pt: '(em |de )?junho' },
  july:      { en: '(in )?july',                    es: '(en |de )?julio',      fr: '(en )?juillet',     pt: '(em |de )?julho' },
  august:    { en: 'in august',                     es: '(en |de )?agosto',     fr: '(en )?aout',        pt: '(em |de )?agosto' },
  september: { en: '(in )?(september|sept?)',       es: '(en |de )?septiembre', fr: '(en )?septembre',   pt: '(em |de )?setembro' },
  october:   { en: '(in )?(october|oct)',           es: '(en |de )?octubre',    fr: '(en )?octobre',     pt: '(em |de )?outubro' },
  november:  { en: '(in )?(november|nov)',          es: '(en |de )?noviembre',  fr: '(en )?novembre',    pt: '(em |de )?novembro' },
  december:  { en: '(in )?(december|dec)',          es: '(en |de )?diciembre',  fr: '(en )?decembre',    pt: '(em |de )?dezembro' },
} satisfies Record<string, Wording>;

// prettier-ignore
export const WHEREABOUTS = {
  near_me: {
    en: 'near me, near ?by, near here, close by, close to me, around me, around here, in my area, my area, (in |within )?walking distance',
    es: 'cerca de mi, cerca de aqui, aqui cerca, cerca, cercan[oa]s?, por aqui, en mi zona',
    fr: 'pres de moi, pres d ici, pres de chez moi, autour de moi, a proximite, dans le coin, par ici',
    pt: 'perto de mim, perto daqui, aqui perto, perto, por perto, por aqui, na minha area',
  },
  everywhere: {
    en: 'everywhere, anywhere, worldwide, global',
    es: 'en todas partes, en cualquier parte, en todo el mundo',
    fr: 'partout, n importe ou, dans le monde entier',
    pt: 'em toda parte, em qualquer lugar, no mundo todo',
  },
} satisfies Record<string, Wording>;

/** Asks for whatever is on. */
// prettier-ignore
export const ANYTHING = {
  anything: {
    en: '(things|stuff|something|anything|what|fun things) to do, what (should|can|could) (i|we) do, what( i)?s (on|happening|going on|good|up), events?, happenings?, activit(y|ies), plans?, something( fun)?, anything( (fun|good|on))?, where to go, where (should|can) (i|we) go, places? to go',
    es: '(cosas |algo )?que hacer, que (puedo|podemos|se puede) hacer, que hay, que (esta )?pasa(ndo)?, eventos?( locales)?, actividad(es)?, plan(es)?, algo( divertido)?, a ?donde ir, donde ir',
    fr: 'que faire, quoi faire, quelque chose, (des )?choses a faire, qu est ce qu on fait, que se passe t il, il se passe quoi, qu est ce qui se passe, qu est ce qu il y a( a faire)?, evenements?, activites?, (idees? de )?sorties?, ou aller',
    pt: '(o )?que fazer, coisas (para|pra) fazer, algo( (para|pra) fazer)?, o que (tem|rola|ha|esta (rolando|acontecendo)), eventos?, acontecimentos?, atividades?, programas?, planos?, a?onde ir, (para|pra) onde ir',
  },
} satisfies Record<string, Wording>;

/** "Art and wine" are seldom one evening, and either is an answer. */
// prettier-ignore
export const JOINING: Wording = { en: 'and, or', es: 'y, e', fr: 'et, ou', pt: 'e, ou' };

/** Words that ask, link or praise, and say nothing of what is wanted. */
// prettier-ignore
export const ASKING: Wording = {
  en: 'a, an, the, and, or, of, to, for, with, in, at, on, near, around, by, from, is, are, s, re, there, any, some, someone, i, i m, we, you, me, my, us, it, that, this, what, which, who, when, where, how, can, could, should, would, will, do, does, go, going, get, have, want, wanna, need, like, look, looking, find, search, show, see, take, happening, things?, stuff, places?, spots?, scenes?, most, active, play, group, best, good, great, nice, cool, fun, top, popular, cheap, recommend\\w*, suggest\\w*, worth, ideas?, shows?, tickets?, people, friends, afternoons?, (for )?beginners?, (for )?teen(ager)?s?, bring, playing, open, grab, still, upcoming, next, new, days?, for (two|[2-9]), parents?, mom, dad, visitors, coworkers, myself, cit(y|ies), town, area, vs, versus, check out, hang ?out, after work, listen, hear, not, but, early, (this )?months?, noon, midday, (for )?(my |a )?birthdays?, (at|after|before|until|from|around) \\d{1,2}( \\d\\d)?( ?(am|pm))?, (under|below|less than|max) \\d+( (dollars|bucks))?',
  es: 'un[oa]?s?, el, la, los, las, lo, y, o, de, del, al?, con, para, por, en, cerca( del?)?, es, son, esta, estan, este, hay, algun[oa]?s?, yo, me, mi, nos, se, que, cual(es)?, quien, cuando, donde, a ?donde, como, puedo, podemos, puede, quiero, queremos, busco, buscar, buscamos, encontrar, ver, ir, voy, vamos, tomar, hacer, cosas?, lugar(es)?, sitios?, zona, mejor(es)?, buen[oa]?s?, bonit[oa]s?, chul[oa]s?, divertid[oa]s?, popular(es)?, local(es)?, barat[oa]s?, recomienda\\w*, recomendacion(es)?, ideas?, entradas?, boletos?, gente, amig[oa]s, (por la )?tardes?, dias?, nuev[oa]s?, llevo, llevar, (para )?principiantes?, para (dos|[2-9]), mis padres, mama, papa, abiert[oa]s?, proxim[oa]s?, ciudad, espectaculos?, (en )?grupos?, jugar, jueg(a|an|ue|uen), practicar, escuchar, oir, entre, despues del trabajo, (para )?adolescentes, tempran[oa]s?, (este )?mes, (al? )?mediodia, (para )?(mi |un )?cumple(anos)?, (a |despues de |antes de |desde )?las \\d{1,2}( \\d\\d)?( ?(am|pm))?, (por )?menos de \\d+( (dolares|pesos))?',
  fr: 'une?, des?, du, le, la, les, l, d, et, ou, avec, pour, par, en, a, au, aux, dans, pres( de)?, est, sont, c est, ce, cette, il y a, y a t il, y a, quelques?, je, j, moi, on, nous, que, quoi, qu, quels?, quelles?, qui, quand, comment, puis je, peut on, peux, veux, voudrais, aimerais, cherche, chercher, trouver, voir, regarder, aller, boire, prendre, faire, choses?, lieux?, endroits?, coins?, meilleure?s?, bon(ne)?s?, beaux?, belles?, sympas?, cool, populaires?, pas chers?, locaux, conseil\\w*, idees?, billets?, spectacles?, gens, (en )?groupe, amis, apres midi, nouve(au|aux|lle|lles), emmener, (pour )?debutante?s?, journees?, jours?, pour (deux|[2-9]), mes parents, ouverte?s?, prochaine?s?, ville, jouer, jou(e|ent), pratiquer, ecouter, entre, apres le (travail|boulot), (pour )?ad(o|olescent)s?, tot, (ce )?mois( ci)?, (a )?midi, (pour )?(mon |un )?anniversaires?, (a|apres|avant|des|vers) \\d{1,2} ?h(eures?)?( ?\\d\\d)?, (a |pour )?moins de \\d+( (dollars|euros))?',
  pt: 'uma?, uns, umas, o, os, a, as, e, ou, d[eoa]s?, com, para, pra, por, em, n[oa]s?, num, numa, perto( d[eoa])?, e, sao, este, esta, tem, tendo, rola, rolando, algum, alguma, eu, me, mim, nos, que, qual, quais, quem, quando, onde, aonde, como, posso, podemos, da pra, quero, queremos, procuro, procurar, achar, encontrar, ver, ir, vamos, tomar, fazer, coisas?, lugar(es)?, locais, local, melhor(es)?, bo[nm]s?, boas?, legal, legais, bacanas?, divertid[oa]s?, populares?, barat[oa]s?, recomend\\w*, dicas?, ideias?, ingressos?, gente, pessoas, (em )?grupo, amig[oa]s, (a |de )?tardes?, nov[oa]s?, levar, (para )?iniciantes?, dias?, para (dois|duas|[2-9]), meus pais, abert[oa]s?, proxim[oa]s?, cidade, jogar, jogam?, praticar, ouvir, escutar, entre, depois do trabalho, (para )?adolescentes, cedo, (este |neste )?mes, (ao )?meio dia, (para )?(meu )?(niver|aniversario), (as|depois das|antes das|a partir das) \\d{1,2}( ?h(oras)?)?( ?\\d\\d)?, (por )?menos de \\d+( (dolares|reais))?',
};

/** Leads what is not wanted. */
// prettier-ignore
export const EXCEPT: Wording = {
  en: '(that )?(are not|aren t|is not|isn t), not, no, non, without, except, other than, besides',
  es: 'sin, que no sean?, excepto, menos', fr: 'sans, sauf, pas de', pt: 'sem, menos, exceto',
};

/** Makes what is wanted good rather than any: "best", "where should I go". */
// prettier-ignore
export const RECOMMENDATION: Wording = {
  en: 'best, good, top, recommend\\w*, suggest\\w*, should i, where to go, worth',
  es: 'mejor(es)?, buen[oa]s?, recomienda\\w*, recomendacion(es)?, donde ir',
  fr: 'meilleure?s?, bon(ne)?s?, conseil\\w*, ou aller',
  pt: 'melhor(es)?, bo[nm]s?, recomend\\w*, dicas?, onde ir',
};

// prettier-ignore
export const MUSIC = {
  music: {
    en: 'music, live( (music|bands?|shows?|sets?))?, bands?, concerts?, gigs?, who s playing, (local )?(artists?|musicians?|singers?)', es: 'musica( en (vivo|directo))?, en vivo, conciertos?, recital(es)?, bandas?, quien toca, (artistas?|musicos?|cantantes?)( locales)?',
    fr: 'musique( (live|en direct))?, en direct, concerts?, (artistes?|musiciens?|chante(ur|use)s?)( loca(l|le|ux|les))?', pt: 'musica( ao vivo)?, ao vivo, concertos?, shows? (ao vivo|de musica), bandas?, (artistas?|musicos?|cantores?)( loca(l|is))?',
    categories: ['music'], isBroad: true,
  },
  dj: { en: 'djs?, dj sets?', es: 'djs?, sesion(es)? de dj', fr: 'djs?, dj sets?', pt: 'djs?, sets? de dj' },
} satisfies Record<string, Subject>;

// prettier-ignore
export const GENRES = {
  reggaeton:  { en: 'reggaeton', es: 'reguet?t?on, reggaeton, perreo', fr: 'reggaeton', pt: 'reggaeton, regueton' },
  latin:      { en: 'latin( music)?', es: '(musica )?latin[oa]', fr: '(musique )?latin[oe]', pt: '(musica )?latina' },
  salsa:      { en: 'salsa( dancing)?', es: 'salsa, bailar salsa', fr: 'salsa', pt: 'salsa' },
  bachata:    { en: 'bachata', es: 'bachata', fr: 'bachata', pt: 'bachata' },
  cumbia:     { en: 'cumbia', es: 'cumbias?', fr: 'cumbia', pt: 'cumbia' },
  dembow:     { en: 'dembow', es: 'dembow', fr: 'dembow', pt: 'dembow' },
  merengue:   { en: 'merengue', es: 'merengue', fr: 'merengue', pt: 'merengue' },
  hip_hop:    { en: 'hip ?hop, rap', es: 'hip ?hop, rap', fr: 'hip ?hop, rap', pt: 'hip ?hop, rap' },
  punk:       { en: 'punk( rock)?', es: 'punk', fr: 'punk', pt: 'punk' },
  edm:        { en: 'edm, electronic( music)?, electro', es: '(musica )?electronica', fr: '(musique )?electro(nique)?', pt: '(musica )?eletronica' },
  techno:     { en: 'techno', es: 'techno, tecno', fr: 'techno', pt: 'techno, tecno' },
  house:      { en: '(deep )?house music, deep house', es: 'musica house', fr: 'musique house', pt: 'musica house' },
  jazz:       { en: 'jazz( music)?', es: 'jazz', fr: 'jazz', pt: 'jazz' },
  bossa_nova: { en: 'bossa( nova)?', es: 'bossa( nova)?', fr: 'bossa( nova)?', pt: 'bossa( nova)?' },
  rock:       { en: 'rock( music)?', es: 'rock', fr: 'rock', pt: 'rock' },
  indie:      { en: 'indie( music)?', es: 'indie', fr: 'indie', pt: 'indie' },
  afrobeats:  { en: 'afro ?beats?', es: 'afro ?beats?', fr: 'afro ?beats?', pt: 'afro ?beats?' },
  amapiano:   { en: 'amapiano', es: 'amapiano', fr: 'amapiano', pt: 'amapiano' },
  reggae:     { en: 'reggae', es: 'reggae', fr: 'reggae', pt: 'reggae' },
  disco:      { en: 'disco( music)?', es: '(musica )?disco', fr: 'disco', pt: 'disco' },
  classical:  { en: 'classical( music)?, orchestras?', es: '(musica )?clasica, orquestas?', fr: '(musique )?classique, orchestres?', pt: '(musica )?classica, orquestras?' },
} satisfies Record<string, Wording>;

// prettier-ignore
export const NIGHTLIFE = {
  going_out: {
    en: '(go|going) out, nights? out', es: 'salir( de (noche|fiesta|copas))?, (ir|irse) de (fiesta|copas)', fr: 'sortir, sorties? nocturnes?, faire la fete', pt: 'sair( (a|de) noite)?, noitadas?',
    categories: ['nightlife', 'music', 'festival'],
  },
  party: {
    en: 'part(y|ies), night ?life, clubbing, dancing, dance part(y|ies), club nights?, raves?, after ?part(y|ies), dance, go dancing',
    es: 'fiestas?, vida nocturna, fiestear, (a )?bailar, baile, rumba, raves?', fr: 'soirees?, vie nocturne, fetes?, danser, danses?, raves?', pt: 'festas?, vida noturna, baladas?, dancar, dancas?, raves?',
    categories: ['nightlife'], isBroad: true,
  },
} satisfies Record<string, Subject>;

// prettier-ignore
export const SPORTS = {
  sports:     { en: 'sports?, sporting events?, games?, match(es)?, tournaments?', es: 'deport(es?|iv[oa]s?), partidos?, torneos?', fr: 'sports?, sporti(f|ve)s?, matchs?, tournois?', pt: 'esport(es?|iv[oa]s?), jogos?, torneios?', categories: ['sports', 'soccer'], isBroad: true },
  soccer:     { en: 'soccer, world cup, five a side', es: 'futbol, mundial', fr: 'foot, coupe du monde', pt: 'futebol, copa do mundo', categories: ['soccer'] },
  football:   { en: '(american )?football, nfl', es: 'futbol americano', fr: 'football( americain)?', pt: 'futebol americano' },
  basketball: { en: 'basketball, hoops, nba', es: 'baloncesto, basquet(bol)?', fr: 'basket( ?ball)?', pt: 'basquete(bol)?' },
  super_bowl: { en: 'super ?bowl', es: 'super ?bowl', fr: 'super ?bowl', pt: 'super ?bowl' },
  baseball:   { en: 'baseball, mlb', es: 'beisbol', fr: 'baseball', pt: 'beisebol' },
  hockey:     { en: '(ice )?hockey, nhl', es: 'hockey', fr: 'hockey', pt: 'hoquei' },
  tennis:     { en: 'tennis', es: 'tenis', fr: 'tennis', pt: 'tenis' },
  rugby:      { en: 'rugby', es: 'rugby', fr: 'rugby', pt: 'rugby' },
  cricket:    { en: 'cricket', es: 'criquet', fr: 'cricket', pt: 'criquete' },
  boxing:     { en: 'boxing, ufc, mma', es: 'boxeo, lucha libre', fr: 'boxe', pt: 'boxe' },
  golf:       { en: 'golf', es: 'golf', fr: 'golf', pt: 'golfe' },
  volleyball: { en: 'volleyball', es: 'vole(i|y)?bol', fr: 'volley( ?ball)?', pt: 'volei' },
} satisfies Record<string, Subject>;

// prettier-ignore
export const WATCHING: Wording = {
  en: 'watch(ing)?, (watch|viewing) part(y|ies), (showing|screening) the (game|match|fight)s?, public viewing, where to watch, (on )?big screens?, fan zones?',
  es: 'donde (puedo |podemos )?ver( (el|los))?( partidos?)?, (fiestas? para )?ver (el |los |un |la )?(partidos?|futbol|liga), (donde )?(pas[ae]n|pon(en|gan)|transmit[ea]n) (el|los) partidos?, partidos? en grupo, zonas? de aficionados, pantallas? gigantes?',
  fr: 'matchs? entre supporters, ou (regarder|voir)( (le|un))?( matchs?)?, (regarder|voir) (le |un |les |du )?(matchs?|foot), diffus(e|ent|er) (le|les) matchs?, soirees? de visionnement, (sur )?(grand )?ecran( geant)?s?',
  pt: 'jogos? em grupo, assistir, onde (ver|assistir)( (o|os))?( jogos?)?, (festas? para )?(ver|assistir) (o |os |um )?(jogos?|futebol), (passa|passam|passando|transmitem?) (o|os) jogos?, (no )?telao',
};

// prettier-ignore
export const SUPPORTERS: Wording = {
  en: 'fans?, supporters?, (cheer(ing)?|root(ing)?) for', es: 'hinchas?, hinchada, aficion(ados)?', fr: 'supporte(u)?rs?, partisans', pt: 'torcida, torcedor(es)?',
};

/** Everything else that events are about. */
// prettier-ignore
export const TOPICS = {
  volunteering: { en: 'volunteer(ing|s)?', es: 'voluntari(ado|o|a)s?', fr: 'benevol(at|e)s?', pt: 'acoes? voluntarias?, voluntari(ado|o|a)s?' },
  comedy: { en: 'comed(y|ians?)( (shows?|nights?))?, stand ?up, improv, laughs?', es: 'comedia, comediantes?, comicos?, monologos?, humor, reir(se|nos)?, improvisacion', fr: 'humour, humoristes?, comedies?, comiques?, one man shows?, rire, impro', pt: 'comedia, comediantes?, humor, humoristas?, rir, improviso' },
  art: { en: 'art, art (shows?|walks?|fairs?), artists?, exhibit(ion)?s?, painters?, paintings?, group shows?, open studios?', es: 'arte, artistas?, exposicion(es)?, pintura', fr: 'expos?(itions?)?, artistes?, vernissages?, peinture', pt: 'arte, artistas?, exposic(ao|oes), vernissages?, pintura' },
  culture: { en: 'arts, (arts? (and )?)?cultur(e|al)', es: 'artes, (artes? y )?cultura(l(es)?)?', fr: 'arts, (arts? et )?cultur(e|elle?|el)s?', pt: 'artes, (artes? e )?cultura(l|is)?', categories: ['arts'] },
  poetry: { en: 'poetry( slams?)?, poets?, spoken word', es: 'poesia', fr: 'poesie, slam', pt: 'poesia, saraus?' },
  storytelling: { en: 'story ?telling, (true )?stories', es: 'cuentacuentos, historias', fr: 'contes', pt: 'contacao de historias, historias' },
  film: { en: 'films?, movies?, screenings?', es: 'cine, peliculas?', fr: 'films?, cinema', pt: 'cinema, filmes?' },
  puppets: { en: 'puppets?( (shows?|theat(er|re)s?))?', es: 'titeres, marionetas', fr: 'marionnettes, guignol', pt: 'fantoches, marionetes' },
  books: { en: 'book clubs?, literature', es: 'club(es)? de lectura, literatura', fr: 'clubs? de lecture, litterature', pt: 'clubes? d[oe] livro, literatura' },
  workshop: { en: 'workshops?, lessons?, class(es)?, learn( to)?, courses?', es: 'talleres, taller, clases?, aprender( a)?, cursos?', fr: 'ateliers?, cours, apprendre( a)?', pt: 'oficinas?, aulas?, aprender( a)?, cursos?', isBroad: true },
  market: { en: '(farmers?|makers|flea|street|night|craft) markets?, markets?, vintage, thrift(ing)?, shopping, (street|craft) fairs?, fairs?, antiques?, car boot sales?', es: 'mercad(o|illo)s?, ferias?, tianguis, artesanias?, (ropa de )?segunda mano, antiguedades, rastros?, compras', fr: 'marches?, brocantes?, vide greniers?, antiquites, friperies?, puces, artisanat, magasiner', pt: 'feir(inh)?as?, mercados?, brechos?, antiguidades, artesanato, compras' },
  vinyl: { en: 'vinyls?, records?', es: 'vinilos?, discos', fr: 'vinyles?, disques', pt: 'vini(l|s), discos' },
  festival: { en: 'fest(ival)?s?', es: 'festival(es)?', fr: 'festivals?', pt: 'festiva(l|is)', categories: ['festival'] },
  networking: { en: 'network(ing)?, mixers?, meet ?ups?, (meet|meeting) (new )?people, (make|making) (new )?friends, new in town, founders, start ?ups?, tech(nology)?', es: 'networking, encuentros?, conocer gente( nueva)?, hacer amig[oa]s, emprendedor(es)?, tecnologia', fr: 'networking, rencontrer (du monde|des gens), (se )?faire des amis, rencontres?, entrepreneurs?, technologie', pt: 'networking, encontros?, conhecer (gente|pessoas)( nov[oa]s?)?, fazer amig[oa]s, empreendedor(es)?, tecnologia' },
  language_exchange: { en: 'language exchanges?, languages?, (practic?se|practice|learn|speak) (spanish|english|french|portuguese), (spanish|english|french|portuguese) (conversation|practice)', es: '(intercambios? de )?idiomas?, (practicar |hablar |aprender )?(ingles|frances|portugues)', fr: 'echanges? (linguistiques?|de langues), langues, (pratiquer|parler|apprendre) (l )?(anglais|espagnol|portugais)', pt: '(intercambio|troca) de idiomas?, idiomas?, (praticar|falar|aprender) (ingles|espanhol|frances)' },
  board_games: { en: 'board ?games?( nights?)?, game nights?, gaming', es: 'juegos? de mesa, noches? de juegos', fr: 'jeux de societe, soirees? jeux', pt: 'jogos? de tabuleiro, noites? de jogos' },
  trivia: { en: 'trivia( nights?)?, quiz(zes)?, pub quiz', es: 'trivias?, preguntas y respuestas', fr: 'quiz', pt: 'quiz' },
  karaoke: { en: 'karaoke', es: 'karaoke', fr: 'karaoke', pt: 'karaoke, caraoque' },
  open_mic: { en: 'open mics?', es: 'microfono abierto', fr: 'scenes? ouvertes?', pt: 'microfone aberto' },
  jam_session: { en: 'jam( sessions?)?', es: 'jam( sessions?)?', fr: 'jam( sessions?)?, boeufs?', pt: 'jam( sessions?)?' },
  crafts: { en: '(arts? (and )?)?crafts?, makers', es: 'manualidades', fr: 'bricolage, artisanat', pt: 'trabalhos manuais' },
  beach: { en: 'beach(es)?, waterfront', es: 'playas?', fr: 'plages?', pt: 'praias?' },
  pool: { en: 'pool ?(side|part(y|ies))?, pools?, swim(ming)?', es: '(en (la |una )?)?(piscinas?|albercas?|piletas?), nadar', fr: '(a la |au bord de la )?piscines?, nager', pt: '(na )?piscinas?, nadar' },
  sunset: { en: '(at )?sunsets?, golden hour', es: '(al )?atardecer(es)?, puestas? de sol', fr: '(au )?couchers? de soleil', pt: '(ao )?por do sol, entardecer' },
  block_party: { en: 'block part(y|ies), street part(y|ies)', es: 'fiestas? (de barrio|callejeras?)', fr: 'fetes? de quartier', pt: 'festas? de (rua|bairro)' },
  yoga: { en: 'yoga( class(es)?)?, meditation', es: '(clases? de )?yoga, meditacion', fr: '(cours de )?yoga, meditation', pt: '(aulas? de )?(y|i)oga, meditacao' },
  running: { en: 'run( ?clubs?)?, runs, running( (clubs?|groups?))?, jog(ging)?, 5ks?', es: '(salir a )?correr, corredores, club(es)? de (corredores|running), running', fr: 'courir, course a pied, clubs? de course, footing, running', pt: '(grupos? de )?corrida, correr' },
  cycling: { en: 'bik(e|es|ing)( rides?)?, cycling', es: '(paseo )?(en )?bici(cleta)?s?, ciclismo', fr: '(balades? )?(a |en )?velos?', pt: '(passeios? )?(de )?biciclet?as?, pedal(ar)?, ciclismo' },
  fitness: { en: 'fitness( class(es)?)?, work ?outs?, exercise, wellness', es: 'ejercicio, entrenar, entrenamiento, bienestar', fr: 'fitness, remise en forme, bien etre', pt: 'exercicios?, treinar, treinos?, bem estar', categories: ['fitness'], isBroad: true },
  vegetarian: { en: 'vegans?, vegetarians?', es: 'vegan[oa]s?, vegetarian[oa]s?', fr: 'vegane?s?, vegetarien(ne)?s?', pt: 'vegan[oa]s?, vegetarian[oa]s?' },
  dogs: { en: '(with )?(my |a |the )?dogs?( friendly)?, pet friendly', es: '(con )?(mi |el |los )?perr[oa]s?, mascotas?', fr: '(avec )?(mon |le |les )?chiens?', pt: '(com )?(meu |o )?cachorros?' },
  food: { en: 'foods?, foodies?, food (and )?drinks?, (places? )?(to )?eat(s|ing)?, dining, lunch', es: 'comidas?( y bebidas?)?, (a )?comer, gastronomi(a|c[oa]s?), almorzar, almuerzo', fr: '(a )?manger, bouffe, (bouffe|cuisine) et boissons?, nourriture, gastronomi(e|ques?), dejeuner', pt: 'comidas?( e bebidas?)?, comer, gastronomi(a|c[oa]s?), almoco, almocar', categories: ['food_drink', 'food'], isBroad: true },
  brunch: { en: 'brunch(es)?, breakfasts?', es: 'brunch, desayun(o|ar)', fr: 'brunchs?, petit dejeuner', pt: 'brunch, cafe da manha' },
  dinner: { en: 'dinners?, supper( clubs?)?, chef s tables?', es: 'cenas?, cenar', fr: 'diners?, diner, souper', pt: 'jantar(es)?, jantinha' },
  cocktails: { en: 'cocktails?( (workshops?|class(es)?))?, mixology, bartenders?', es: 'coctel(es)?, (taller|clase)(es|s)? de cocteles, (taller|clase)(es|s)? de cocteleria', fr: 'cocktails?', pt: 'coquete(l|is), drinques?, fazer drinks' },
  wine: { en: '(natural )?wines?( tastings?)?', es: 'vinos?, catas? de vinos?', fr: 'vins?, degustations? de vins?', pt: 'vinhos?, degustac(ao|oes) de vinhos?' },
  tasting: { en: 'tastings?, taste', es: 'catas?, degustacion(es)?', fr: 'degustations?', pt: 'degustac(ao|oes)' },
  community: { en: 'communit(y|ies)( events?)?, neighbou?rs?', es: 'comunidad(es)?, comunitari[oa]s?, vecinos', fr: 'communaute, quartier, voisins', pt: 'comunidades?, comunitari[oa]s?, vizinhos', categories: ['community'], isBroad: true },
} satisfies Record<string, Subject>;

export interface PlaceKind extends Wording {
  /** The venue types and categories that are of this kind. None is any. */
  types: readonly string[];
  /** What events there are about. */
  about?: string;
  /** Genres that one learns to dance there. */
  teaches?: readonly string[];
}

/** Kinds of place, beside those for food and drink, which come with their cuisines. */
// prettier-ignore
export const PLACE_KINDS = {
  bar: { en: '(cocktail |wine |dive )?bars?, pubs?, taverns?, taprooms?, lounges?, speakeas(y|ies), brewer(y|ies), beer gardens?, (craft )?beers?, happy hours?, (grab |get |have |for )?(a drink|drinks?|drinking)', es: 'beber, (tomar )?(algo|una|unas|un) (copas?|cervezas?|tragos?|chelas?), copas, tragos, cervezas?( artesanal(es)?)?, bar(es)?( de copas)?, pubs?, cantinas?, tabernas?, cervecerias?, coctelerias?', fr: 'bars?( a (vins?|cocktails)| salons?)?, pubs?, brasseries?, (boire |prendre )?(un verre|des verres|un coup), picoler, apero, bieres?( artisanales?)?', pt: 'bar(es)?, barzinhos?, botecos?, pubs?, cervejarias?, (tomar )?(uma|umas|um) (cervejas?|drinks?|chopes?|brejas?), drinks, beber, cervejas?( artesanal| artesanais)?', types: GENERAL_VENUE_FILTER_TYPES.bars_pubs, about: 'party' },
  club: { en: '(night ?|dance )?clubs?', es: 'clubs?, clubes, antros?, discotecas?, boliches?', fr: 'clubs?, boites?( de nuit)?, discotheques?', pt: 'clubes, clubs?, boates?, danceterias?', types: ['nightclub', 'nightlife', 'club', 'dance_hall'], about: 'party' },
  restaurant: { en: 'restaurants?, bistros?, eater(y|ies)', es: 'restaurantes?, restos?', fr: 'restaurants?, restos?, bistrots?', pt: 'restaurantes?', types: GENERAL_VENUE_FILTER_TYPES.food, about: 'food' },
  cafe: { en: 'coffee( (shops?|houses?))?, cafes?', es: 'cafes?, cafeterias?', fr: 'cafes?', pt: 'cafes?, cafeterias?', types: GENERAL_VENUE_FILTER_TYPES.coffee },
  sports_bar: { en: '(sports?|soccer|football) (bars?|pubs?), (bars?|pubs?) (showing|with|to watch|for) (the )?(games?|match(es)?|sports?)', es: 'bar(es)? (deportivos?|de (futbol|deportes)), bar(es)? (donde |que |para )*(ver|pas[ae]n?|pon(en|gan)|transmit[ea]n) (el |los )?(partidos?|futbol)', fr: 'bars? (sportifs?|de (foot|sport)), bars? (qui diffuse(nt)?|pour (voir|regarder)|avec) (le |les )?(matchs?|foot)', pt: 'bar(es)? (esportivos?|de (futebol|esportes?)), bar(es)? (que (passam?|transmitem?)|passando|para (ver|assistir)) (o |os )?(jogos?|futebol)', types: ['sports_bar', 'soccer_bar'], about: 'watching' },
  rooftop: { en: '(roof ?tops?|roof)( (bars?|lounges?|part(y|ies)))?, terraces?, skyline, with (a |great )?views?', es: '(bar(es)? en )?(terrazas?|azoteas?|rooftops?), con (buenas? )?vistas?', fr: '(bars? (sur le|en) )?(toits?( terrasses?)?|terrasses?|rooftops?), avec (une )?(belle )?vue', pt: '(bar(es)? (no|em) )?(terracos?|rooftops?|cobertura), com (bela )?vista', types: ['rooftop', 'rooftop_bar'] },
  music_venue: { en: '(live )?music (venues?|halls?|clubs?|bars?), concert halls?, jazz (clubs?|bars?)', es: 'salas? de conciertos?, bar(es)? de (jazz|musica)', fr: 'salles? de concerts?, (clubs?|bars?) de jazz', pt: 'casas? de shows?, bar(es)? de (jazz|musica)', types: GENERAL_VENUE_FILTER_TYPES.music, about: 'music' },
  comedy_club: { en: 'comedy clubs?', es: '(clubs?|clubes|bar(es)?) de (comedia|humor)', fr: 'comedy clubs?, cafes? theatres?', pt: '(clubs?|clubes|casas?) de (comedia|humor)', types: ['comedy_club'], about: 'comedy' },
  theater: { en: 'theat(er|re)s?, playhouses?, plays, musicals?, broadway', es: 'teatros?, obras? de teatro, musicales', fr: 'theatres?, pieces? de theatre', pt: 'teatros?, pecas?( de teatro)?, musicais', types: ['theater', 'theatre'] },
  gallery: { en: '(art )?galler(y|ies), museums?, art spaces?', es: 'galerias?( de arte)?, museos?', fr: 'galeries?( d art)?, musees?', pt: 'galerias?( de arte)?, museus?', types: ['gallery', 'art_gallery', 'museum', 'arts_venue', 'arts_center', 'cultural_center'], about: 'art' },
  gym: { en: 'gyms?, gymnasiums?, crossfit, (yoga |pilates |fitness )studios?, pilates', es: 'gimnasios?, gym, pilates, estudios? de yoga', fr: 'salles? de (sport|gym|muscu(lation)?), gym, pilates, studios? de yoga', pt: 'academias?( de ginastica)?, pilates, estudios? de yoga', types: GENERAL_VENUE_FILTER_TYPES.fitness, about: 'fitness' },
  dance_studio: { en: 'dance (studios?|schools?|class(es)?|lessons?)', es: '(academias?|escuelas?|estudios?|clases?) de baile', fr: '(ecoles?|studios?|cours) de danse', pt: '(escolas?|estudios?|aulas?) de danca', types: ['dance_studio'], teaches: ['salsa', 'bachata', 'cumbia', 'merengue', 'reggaeton', 'latin'] },
  coworking: { en: 'co ?working( spaces?)?, (a |quiet )*(places?|spots?|somewhere|where) to (work|study), shared offices?', es: 'coworkings?, (un )?(lugar|sitio)(es)? para (trabajar|estudiar), para (trabajar|estudiar)', fr: 'co ?workings?, espaces? de co ?working, (ou )?(travailler|etudier)', pt: 'co ?workings?, lugar(es)? (para|pra) (trabalhar|estudar), (para|pra) (trabalhar|estudar)', types: GENERAL_VENUE_FILTER_TYPES.coworking },
  park: { en: 'parks?, gardens?, green spaces?, (for )?(a )?picnics?, (a )?(walk|stroll)s?( in the park)?', es: 'parques?, jardin(es)?, (para )?(un )?picnic, pase(ar|os?)( por el parque)?', fr: 'parcs?, jardins?, pique niques?, (se )?promen(er|ades?)', pt: 'parques?, jardi(m|ns), piqueniques?, passe(ar|ios?)( no parque)?', types: GENERAL_VENUE_FILTER_TYPES.outdoor, about: 'outdoor' },
  attraction: { en: '(tourist )?attractions?, sight ?seeing, sights, landmarks?, view ?points?, lookouts?, (the |a )?(best )?views?', es: 'atracciones, (lugares|sitios) turisticos?, turismo, miradores, mirador, vistas', fr: 'attractions?, (lieux|sites?) touristiques?, tourisme, points? de vue, vues?', pt: 'atracoes, pontos? turisticos?, turismo, mirantes?, vistas?', types: GENERAL_VENUE_FILTER_TYPES.experiences },
  volunteer_center: { en: 'food (banks?|pantr(y|ies)), volunteer cent(er|re)s?', es: 'bancos? de alimentos', fr: 'banques? alimentaires?', pt: 'bancos? de alimentos', types: GENERAL_VENUE_FILTER_TYPES.volunteering, about: 'volunteering' },
  stadium: { en: 'stadiums?, arenas?', es: 'estadios?, canchas?', fr: 'stades?', pt: 'estadios?, quadras?', types: ['stadium', 'arena', 'sports_venue', 'sports_complex'] },
  venue: { en: 'venues?', es: 'locales', fr: 'salles', pt: 'casas noturnas', types: [] },
} satisfies Record<string, PlaceKind>;

/** What something should be like. */
// prettier-ignore
export const QUALITIES = {
  free: { en: 'free( (entry|admission))?, for free, no cover', es: 'gratis, gratuit[oa]s?, entrada (libre|gratis|gratuita)', fr: 'gratuite?s?, gratuitement, entree (libre|gratuite)', pt: 'gratis, gratuit[oa]s?, de graca, entrada (franca|livre|gratuita)' },
  family_friendly: { en: 'famil(y|ies)( friendly)?, (kid|child) friendly, (for |with )?(the |my )?kids?, child(ren)?, toddlers?, bab(y|ies), little ones?, my (son|daughter)s?, all ages', es: '(para |con )?(los |mis )?nin[oa]s?, (en |la )?familia, familiar(es)?, infantil(es)?, hij[oa]s?, peques?, bebes?', fr: '(pour |avec )?(les |des |mes )?enfants?, (en )?famille, familial, (mon |mes )fils, (ma |mes )filles?, bebes?, bout de chou', pt: '(para |com )?(as )?criancas?, (em |a )?familia, infanti(l|s), filh[oa]s?, bebes?', categories: ['family'] },
  outdoor: { en: 'outdoors?, outside, open air, (in|at) (the |a )?parks?', es: 'al aire libre, afuera, en (el|un|los) parques?', fr: '(en )?plein air, dehors, exterieur, (au|dans (le|un|les)) parcs?', pt: 'ao ar livre, (no|num|nos) parques?' },
  indoor: { en: 'indoors?, inside, (when |if )?(it s |it )?(rain(s|ing|y)?)( days?)?', es: 'bajo techo, (si |cuando )?(llueve|lluvia), interior', fr: '(a l )?interieur, (quand |s )?il pleut, (sous la )?pluie', pt: 'coberto, (se |quando )?(chove|chover|chuva)' },
  date_night: { en: '(for )?(a |first )?date( (nights?|ideas?))?, romantic, (with )?my (girlfriend|boyfriend|wife|husband|partner), anniversary', es: '(una )?(primera )?citas?, romantic[oa]s?, (en |con mi )?(pareja|novi[oa]|espos[oa]), aniversario', fr: 'romantiques?, (en )?amoureux, rendez vous, avec (ma copine|mon copain|ma femme|mon mari), anniversaire de mariage', pt: 'romantic[oa]s?, a dois, casa(l|is), (primeiro encontro|encontro romantico), (com )?(minha |meu )?(namorad[oa]|espos[oa]|marido)' },
  late_night: { en: 'late( nights?)?, after (midnight|hours)', es: 'hasta tarde, de madrugada', fr: 'tard( le soir)?', pt: 'ate tarde, de madrugada', isWish: true },
  low_key: { en: 'low ?key, chill(ed|ing)?, laid ?back, quiet, relax(ed|ing)?, mellow, cozy, cosy', es: 'tranqui(l[oa]s?)?, relajad[oa]s?, relajante, acogedor(es)?', fr: 'tranquilles?, calmes?, detente, pepere, cosy', pt: 'tranquil[oa]s?, calm[oa]s?, relaxantes?, de boa, aconchegantes?', isWish: true },
  small_local: { en: 'small, intimate, local, neighbou?rhoods?', es: 'pequen[oa]s?, intim[oa]s?, barrio', fr: 'petite?s?, intimes?, quartier', pt: 'pequen[oa]s?, intim[oa]s?, bairro', isWish: true },
  not_touristy: { en: '(not|non) touristy, no tourists, locals? only, (like )?(a )?locals?', es: 'no turistic[oa]s?, sin turistas', fr: 'pas touristiques?, sans touristes', pt: 'nao turistic[oa]s?, sem turistas', isWish: true },
  grown_crowd: { en: 'grown( up)?s?, mature, older crowd, adults?( only)?, 30s, 30 (crowd|plus|older|something), thirty ?(plus|crowd|something)', es: 'adultos', fr: 'adultes', pt: 'adultos', isWish: true },
  high_energy: { en: 'high energy, lively, wild', es: 'animad[oa]s?', fr: 'animee?s?', pt: 'animad[oa]s?', isWish: true },
  underground: { en: 'underground', es: 'underground', fr: 'underground', pt: 'underground', isWish: true },
  hidden_gem: { en: 'hidden gems?', es: 'joyas? ocultas?', fr: 'pepites?', pt: 'joias? escondidas?', isWish: true },
} satisfies Record<string, Subject>;

export const SUBJECTS = { ...MUSIC, ...NIGHTLIFE, ...SPORTS, ...TOPICS, ...QUALITIES };
export type SubjectKey = keyof typeof SUBJECTS;
export type PlaceKindKey = keyof typeof PLACE_KINDS;
