import { splitFoldedWords } from '@/core/text/fold';
import { GENERAL_VENUE_FILTER_TYPES } from '@/domain/places/generalVenueFilters';
import { CLUB_TEAM_CATALOG } from '@/domain/sports/catalogs/clubTeams';

/** Names of soccer clubs. Leaves out names that usually mean a city, such as "Barcelona" and "Orlando City". */
export const CLUB_NAMES = CLUB_TEAM_CATALOG.map(({ label }) => splitFoldedWords(label).join(' ')).filter(
  (name) => name.includes(' ') && !name.endsWith(' city'),
);

/**
 * The phrases that the search understands. Each row has one meaning, with all languages side by side, so that a missing
 * phrase is easy to see.
 *
 * - Phrases are normalized: lower case, without accents or punctuation.
 * - "?", "|" and brackets work as in regular expressions.
 * - If phrases overlap, the longest one counts.
 */
export type Wording = Readonly<Record<'en' | 'es' | 'fr' | 'pt', string>>;

/**
 * A subject that an event can have. Its phrases are looked for in the title, the tags and the description. A match in
 * the description counts least.
 */
export interface Subject extends Wording {
  /** Event categories in which every event is about this subject. */
  categories?: readonly string[];
  /**
   * Only ranks events if the query also has a narrower subject. For example, jazz decides which events match "jazz
   * concert".
   */
  isBroad?: true;
  /** Ranks matching events higher, but never excludes others. */
  isWish?: true;
  /** Few places offer this. So a search for "a bar with karaoke" only finds bars that are listed with karaoke. */
  isRare?: true;
}

// prettier-ignore
export const TIMES = {
  now: {
    en: 'now, right now, open now, open right now, happening now, live now, at the moment, rn, currently',
    es: 'ahora, ahora mismo, ahorita, abiertos? ahora, en este momento, ya mismo',
    fr: 'maintenant, en ce moment, ouverts? maintenant, tout de suite, la maintenant',
    pt: 'agora, agora mesmo, abertos? agora, neste momento, nesse momento',
  },
  tonight: {
    en: 'tonight, later tonight, tonite, this evening, 2nite',
    es: 'esta noche, hoy (en|por|a) la noche, hoy noche',
    fr: 'ce soir, cette nuit, cette soiree, ce soir meme',
    pt: '(n?esta|n?essa) noite, (hoje|logo) (a|de) noite, hoje noite',
  },
  today: {
    en: 'today, this morning, this afternoon, later today',
    es: 'hoy, esta manana, esta tarde, hoy mismo',
    fr: 'aujourd hui, ce matin, cet apres midi, auj, cet aprem, cette (apres midi|aprem), ce midi',
    pt: 'hoje, hoje (a|de) tarde, esta manha, esta tarde, hj, (n?esta|n?essa) tarde, hoje cedo',
  },
  tomorrow: {
    en: 'tomorrow, tommorr?ow, 2morrow, tmrw?, tmw',
    es: 'manana',
    fr: 'demain, dmn',
    pt: 'amanha',
  },
  this_weekend: {
    en: '((over )?(this|the) )?(long )?(week ?ends?|wkn?ds?|wkends?)',
    es: '(este |el )?fin de semana( largo)?, (este |el )?find[ei]( semana| largo)?, este (fin|puente), fds',
    fr: '(ce |le )?(long )?week ?end, (cette |la )?fin de semaine, (ce|le) we',
    pt: '((n?este|n?esse|no|o) )?(fim de semana|final de semana|fds), feriadao',
  },
  daytime: {
    en: 'daytime, during the day',
    es: 'de dia, durante el dia',
    fr: 'en journee, dans la journee',
    pt: 'de dia, durante o dia',
  },
  next_weekend: {
    en: '(the )?(next|following) (week ?end|wkn?d|wkend)',
    es: '(el )?(proximo|otro) (fin de semana|finde|fds), (el )?(fin de semana|finde) que viene',
    fr: '(le )?(week ?end|we) prochain, (la )?fin de semaine prochaine',
    pt: '(no |o )?proximo (fim de semana|final de semana|fds), (no |o )?(fim|final) de semana que vem',
  },
  this_week: {
    en: '(later )?this (week|wk), during the week, these days, (in |over )?(the )?(next|coming) (7 |seven |few )?days, the coming week',
    es: '(en )?esta semana, (entre|en la) semana, (en )?(estos|(los )?proximos) dias',
    fr: 'cette semaine, (en|dans la) semaine, ces jours ci, (les |ces )?prochains jours',
    pt: '(n?esta|n?essa) semana, durante a semana, (n?os )?proximos dias, n?estes dias',
  },
  next_week: {
    en: '(the )?(next|following) (week|wk)',
    es: '(la )?(proxima|otra) semana, (la )?semana (que viene|proxima|entrante)',
    fr: '(la )?semaine (prochaine|d apres)',
    pt: '(a |na )?proxima semana, (a |na )?semana (que vem|seguinte)',
  },
  new_years_day: {
    en: 'new year s day, new years day',
    es: 'primero de enero, dia de ano nuevo',
    fr: 'premier de l an, jour de l an',
    pt: 'primeiro de janeiro, dia de ano novo',
  },
  new_years_eve: {
    en: 'new year s eve, new years eve, new years?, new year s, nye',
    es: 'nochevieja, noche vieja, fin de ano, ano nuevo, ano viejo',
    fr: 'reveillon, nouvel an, saint sylvestre',
    pt: 'reveillon, ano novo, virada do ano, virada, vespera de ano novo',
  },
} satisfies Record<string, Wording>;

/** Parts of the day. They only count if the query also names a day. In "jazz night", the word "night" is ignored. */
// prettier-ignore
export const DAYPARTS = {
  morning: { en: '(in the )?mornings?', es: '(en|por|de) la manana, mananas', fr: '(le )?matins?, matinee', pt: '(de|pela) manha, manhas?' },
  afternoon: { en: '(in the )?afternoons?', es: '(en|por|de|a) la tarde, tardes?', fr: '(l )?apres midis?', pt: '(a|de) tarde, tardes?' },
  evening: { en: '(at |in the )?(evenings?|nights?)', es: '(en|por|de) la noche, noches?', fr: '(le )?soirs?', pt: '(a|de) noite, noites?' },
} satisfies Record<string, Wording>;

/** Sunday is first, since its number is 0. */
// prettier-ignore
export const WEEKDAYS = {
  sunday:    { en: 'sundays?( funday)?, (on|this|next) sun', es: 'domingos?, dom',     fr: 'dimanches?, (ce|le) dim', pt: 'domingos?, domingao' },
  monday:    { en: 'mondays?, (on|this|next) mon',           es: 'lunes, lun',         fr: 'lundis?, (ce|le) lun',    pt: 'segundas?( feiras?)?, 2[aª] feira, na seg' },
  tuesday:   { en: 'tuesdays?, tues?',                       es: 'martes',             fr: 'mardis?, (ce|le) mar',    pt: 'tercas?( feiras?)?, 3[aª] feira, na ter' },
  wednesday: { en: 'wednesdays?, weds?',                     es: 'miercoles, mie',     fr: 'mercredis?, (ce|le) mer', pt: 'quartas?( feiras?)?, 4[aª] feira, na qua' },
  thursday:  { en: 'thursdays?, thu(rs?)?',                  es: 'jueves, juev?',      fr: 'jeudis?',                 pt: 'quintas?( feiras?)?, 5[aª] feira, na qui' },
  friday:    { en: 'fridays?, fri',                          es: 'viernes, vier?',     fr: 'vendredis?, (ce|le) ven', pt: 'sextas?( feiras?)?, 6[aª] feira, na sex, sextou' },
  saturday:  { en: 'saturdays?, sat',                        es: 'sabados?, sab',      fr: 'samedis?, (ce|le) sam',   pt: 'sabados?, sabadao' },
} satisfies Record<string, Wording>;

/**
 * January is first. Months that can also be a name need a word such as "in" before them. For example, "mars" is March
 * in French, but also part of "Bruno Mars".
 */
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
    en: 'near me, near ?by, near here, close by, close to me, around me, around here, in my area, my area, (in |within )?walking distance, near (my )?(home|house|place|location|hotel), close to home, walkable, around the corner, in (my|the|our) neighbou?rhood, (the )?(nearest|closest)',
    es: 'cerca de mi, cerca de aqui, aqui cerca, cerca, cercan[oa]s?, por aqui, en mi zona, cerca (mio|nuestro), cerca de (mi )?casa, cerquita, por (aca|mi zona|mi casa), aca cerca, en (mi|el) barrio, a poca distancia, (el |la )?mas cercan[oa]s?',
    fr: 'pres de moi, pres d ici, pres de chez moi, autour de moi, a proximite, dans le coin, par ici, (juste )?a cote( de (moi|chez moi))?, dans (mon|le) quartier, aux alentours, alentour, proche( de (moi|chez moi))?, pas loin, (le |la )?plus proches?',
    pt: 'perto de mim, perto daqui, aqui perto, perto, por perto, por aqui, na minha area, perto (de|da minha) casa, pertinho, no (meu )?bairro, ao meu redor, proximo (a|de) mim, na regiao, nos arredores, mais proxim[oa]s?',
  },
  everywhere: {
    en: 'everywhere, anywhere, worldwide, global',
    es: 'en todas partes, en cualquier parte, en todo el mundo',
    fr: 'partout, n importe ou, dans le monde entier',
    pt: 'em toda parte, em qualquer lugar, no mundo todo',
  },
} satisfies Record<string, Wording>;

/** Phrases that don't limit the kind of event. They only say who comes along, what the occasion is, or the like. */
// prettier-ignore
export const ANYTHING = {
  anything: {
    en: '(things|stuff|something|anything|what|fun things) to do, what (should|can|could) (i|we) do, what( is| ?s) (on|happening|going on|good|up|popping?), events?, happenings?, activit(y|ies), plans?, (something|somewhere)( (fun|nice|cool|special))?, anything( (fun|good|on))?, where to go, where (should|can) (i|we) go, places? to go, things to see, outings?, (i ?m )?bored, entertainment, surprise me, wyd',
    es: '(cosas |algo )?que hacer, que (puedo|podemos|se puede) hacer, que hay, que (esta )?pasa(ndo)?, eventos?( locales)?, actividad(es)?, plan(es)?, algo( divertido)?, a ?donde ir, donde ir, que (se hace|onda|ver), algun (lugar|sitio|lado), salidas?, panoramas?, ocio, entretenimiento, (estoy )?aburrid[oa]s?, sorprendeme',
    fr: 'que faire, quoi faire, quelque chose, (des )?choses a faire, qu est ce qu on fait, que se passe t il, il se passe quoi, qu est ce qui se passe, qu est ce qu il y a( a faire)?, evenements?, activites?, (idees? de )?sorties?, ou aller, on fait quoi, (quoi|a) voir, (un )?trucs?( a faire)?, bons plans?, loisirs?, divertissements?, (je )?m ennuie, on s ennuie, surprenez moi',
    pt: '(o )?que fazer, coisas (para|pra) fazer, algo( (para|pra) fazer)?, o que (tem|rola|ha|esta (rolando|acontecendo)), eventos?, acontecimentos?, atividades?, programas?, planos?, a?onde ir, (para|pra) onde ir, o que (ta rolando|vai ter|ver), alguma coisa( (para|pra) fazer)?, algum lugar, roles?, rolezinhos?, passeios?, programacao, agenda, lazer, entretenimento, (estou |to )?entediad[oa]s?, (me )?surpreenda( me)?',
  },
  /** The people who come along. */
  company: {
    en: 'friends?, besties?, buddies, crew, (girls|ladies|guys|boys)( s)? (nights?|days?)( out)?, parents?, (mom|mum|mother|dad|father|sister|brother)s?( in law)?, in laws, grand(ma|pa|parents?), cousins?, relatives, visiting family, family (visit(ing)?|in town), visitors?, guests?, tourists?, out of towners?, room ?mates?, co ?workers?, colleagues?, office, team (outing|building)s?, ((big|large|small) )?groups?( of \\d+)?, myself, by myself, on my own, alone, solo, for one, students?, college( students?)?, (for )?teen(ager)?s?, young people, seniors?, retirees, elderly, my girls, my boys, out of town guests?',
    es: '(entre )?amig[oa]s?, (noche|tarde|salida) de (chicas|amigas|mujeres|chicos), pib[ea]s, mis (padres|papas|viejos), mama, papa, mi (madre|padre), abuel[oa]s?, herman[oa]s?, mis? (prim|ti)[oa]s?, suegr[oa]s?, visitas?( (familiar|de (la |mi )?familia))?, turistas?, companer[oa]s?( de( la)? (trabajo|oficina))?, colegas?, (en )?grupos?( grandes?)?, sol[oa], estudiantes?, universitari[oa]s?, (para )?adolescentes?, jovenes, jubilad[oa]s?, adultos mayores, tercera edad, mi viej[oa], (la )?gente del (laburo|trabajo)',
    fr: '(entre )?(amie?s?|potes?), (soirees? )?(entre )?(filles|copines|copains), parents?, mere, maman, pere, papa, grands? parents?, s(oe|œ)urs?, freres?, cousins?, beaux parents, belle (mere|famille), famille en visite, touristes?, collegues?, (en |(un )?grand )?groupe, (tout )?seule?s?, etudiante?s?, (pour )?ad(o|olescent)s?, jeunes, retraitee?s, seniors, personnes agees',
    pt: '(entre )?amig[oa]s?, galera, turma, pessoal, malta, (noite|role) das? (meninas|amigas|mulheres), meus pais, mae, pai, vo, av(o|os), irm(a|ao|as|aos), (meus?|minhas?) (prim|ti)[oa]s?, sogr[oa]s?, visita da familia, turistas?, colegas?( de trabalho)?, (em )?grupos?( grandes?)?, sozinh[oa]s?, estudantes?, universitari[oa]s?, (para )?adolescentes?, jove(m|ns), idos[oa]s?, (terceira|melhor) idade',
  },
  /** The number of people. A price in the query may be for the whole group. */
  party_size: {
    en: '(a table )?for (two|[2-9]|1\\d)( people)?', es: '(mesa )?para (dos|[2-9]|1\\d)( personas)?',
    fr: '(table )?pour (deux|[2-9]|1\\d)( personnes)?', pt: '(mesa )?para (dois|duas|[2-9]|1\\d)( pessoas)?',
  },
  /** The occasion. Any kind of event may suit it. */
  occasion: {
    en: '(\\d+(st|nd|rd|th) )?(birthday|b ?day)s?, celebrat(e|ing|ions?), (bachelor|bachelorette|hen|stag) (part(y|ies)|do|nights?), graduations?, reunions?, (bar|bat) mitzvahs?, (mother|father) s day',
    es: 'cumple(anos)?, festej(ar|os?), celebra(r|cion(es)?), despedidas? de solter[oa]s?, graduacion(es)?, quinceaneras?, dia (de la madre|de las madres|del padre)',
    fr: 'anniversaires?, anniv, fet(er|ons), celebr(er|ations?), enterrements? de vie de (jeune fille|garcon), evjf, evg, fete des (meres|peres)',
    pt: 'niver, (de|meu) aniversario, aniversario d[ao], comemor(ar|acao|acoes), despedidas? de solteir[oa]s?, formaturas?, dia d[ao]s (maes|pais)',
  },
  upscale: {
    en: 'expensive, fancy, upscale, classy, high end, luxury', es: '(muy )?car[oa]s?, elegantes?, (de )?lujo',
    fr: 'cher, cheres?, chics?, (de )?luxe, haut de gamme', pt: 'car[oa]s?, chiques?, sofisticad[oa]s?, (de )?luxo',
  },
  season: {
    en: '(in (the )?)?(summer|winter|autumn|fall|spring)( break)?, (on |over )?(the |a |bank |public )?holidays?, vacation, day off',
    es: '(en |este )?(verano|invierno|otono|primavera), (dia )?feriados?, (de |en )?vacaciones',
    fr: '(en |cet |l )?(ete|hiver|automne), (au )?printemps, (jours? )?feries?, (pendant les |en )?vacances',
    pt: '(no |neste )?(verao|inverno|outono), feriados?, (de|nas) ferias',
  },
} satisfies Record<string, Wording>;

/** Words that join subjects. Few events offer both "art and wine", so either one is enough. */
// prettier-ignore
export const JOINING: Wording = { en: 'and, or', es: 'y, e', fr: 'et, ou', pt: 'e, ou' };

/** Words that are ignored, because they don't say what to look for. */
// prettier-ignore
export const FILLERS = {
  linking: {
    en: 'a, an, the, and, or, of, to, for, with, in, at, on, near, around, by, from, is, are, s, re, there, any, some, someone, i, i m, we, you, me, my, us, it, that, this, what, which, who, when, where, how, can, could, should, would, will, do, does, vs, versus, x, not, but, be, been, was, am, has, had, having, if, about, than, into, during, through, after, before, until, till, too, very, really, so, just, also, more, every, all, one, ones, other, another, a (couple|few|lot)( of)?, few, kinda?, kinds?, types?, anyone, anybody, everyone, our, your, their, they, he, she, her, him, his, don t, doesn t, can t, ll, ve, d, let s, thats, whats, wheres, im, dont, those, called, named, first, two, three, four, five, six, old, young',
    es: 'un[oa]?s?, el, la, los, las, lo, y, o, de, del, al?, con, para, por, en, cerca( del?)?, es, son, esta, estan, este, hay, algun[oa]?s?, yo, me, mi, nos, se, que, cual(es)?, quien, cuando, donde, a ?donde, como, puedo, podemos, puede, entre, mis, tus?, sus?, nuestr[oa]s?, te, les?, es[eo], esa, es[oa]s, est[eo]s?, estas, muy, mas, tan, tod[oa]s?, otr[oa]s?, si, ya, tambien, pero, sobre, hasta, desde, ser, soy, somos, estoy, estamos, tengo, tenemos, tienen?, haya, sea, sean, pueda, pueden, podria(mos)?, alguien, cada, tipos?, aquel, aquell[oa]s?, llama(d[oa]s?)?, dos, tres, cuatro, cinco, seis, viej[oa]s?',
    fr: 'une?, des?, du, le, la, les, l, d, et, ou, avec, pour, par, en, a, au, aux, dans, pres( de)?, est, sont, c est, ce, cette, il y a, y a t il, y a, quelques?, je, j, moi, on, nous, que, quoi, qu, quels?, quelles?, qui, quand, comment, puis je, peut on, peux, entre, m(on|a|es), t(on|a|es), s(on|a|es), notre, nos, votre, vos, leurs?, ces, cet, s, n, m, t, y, ne, pas, ai, as, avons, avez, ont, suis, sommes, etes, etre, avoir, peut, pouvons, pouvez, pourrais, pourrait, tres, trop, plus, moins, aussi, tout(e|es)?, tous, autres?, chez, sur, vers, jusqu, si, comme, quelqu un, appelle, appelee?s?, nommee?s?, deux, trois, quatre, cinq, six, vieux, vieille?s?',
    pt: 'uma?, uns, umas, o, os, a, as, e, ou, d[eoa]s?, com, para, pra, por, em, n[oa]s?, num, numa, perto( d[eoa])?, sao, este, esta, tem, tendo, algum, alguma, eu, me, mim, nos, que, qual, quais, quem, quando, onde, aonde, como, posso, podemos, da pra, entre, meus?, minhas?, seus?, suas?, noss[oa]s?, iss?to, isso, ess[ea]s?, estes, estas, aos?, pel[oa]s?, pros?, muito, mais, tambem, tod[oa]s?, outr[oa]s?, ja, so, mas, sobre, ate, desde, ser, sou, somos, estou, to, ta, estamos, tenho, temos, vai, vou, vao, pode(m|ria)?, alguem, algu(ns|mas), cada, tipos?, aquel[ea]s?, chama(d[oa]s?)?, dois, duas, quatro, cinco, seis, velh[oa]s?',
  },
  asking: {
    en: 'in (english|spanish|french|portuguese), go, going, get, have, want, wanna, need, like, look, looking, find, search, show, see, take, happening, things?, stuff, places?, spots?, scenes?, active, play, recommend\\w*, suggest\\w*, ideas?, shows? (me|us|the), people, (for )?beginners?, bring, playing, grab, cit(y|ies), town, area, check out, hang ?out, listen, hear, went, think, know, tell, help, please, pls, hey, hi, hello, thanks, try, visit(ing)?, explore, discover, enjoy, spend, join, attend, meet, recs?, experiences?, options?, hang, chat, make, buy, work(ing)?, sit, bring(ing)?, taking, doing, downtown, goes, help me',
    es: 'en (ingles|espanol|frances|portugues), quiero, queremos, busco, buscar, buscamos, encontrar, ver, ir, voy, vamos, tomar, hacer, cosas?, lugar(es)?, sitios?, zona, recomienda\\w*, recomendacion(es)?, ideas?, gente, llevo, llevar, (para )?principiantes?, ciudad, jueg(a|an|ue|uen), practicar, escuchar, oir, necesit[oa](mos)?, quisiera, gustaria, ganas( de)?, conocer, visitar, probar, disfrutar, pasar(la)?( bien)?, vaya, van, hace[nr]?, hacemos, dime, ayuda, hola, gracias, por favor, porfa(vor)?, experiencias?, opciones, estudios?, tocan?, comprar, sentarse, traer, (en )?el centro, (con )?(buena )?onda, ayuda(r|me)',
    fr: 'en (anglais|espagnol|francais|portugais), veux, voudrais, aimerais, rencontrer, cherche, chercher, trouver, voir, regarder, aller, boire, prendre, faire, choses?, lieux?, endroits?, coins?, conseil\\w*, idees?, gens, emmener, (pour )?debutante?s?, ville, jou(e|ent), pratiquer, ecouter, envie( de)?, besoin( de)?, fait, fais(ons)?, passer, visiter, decouvrir, profiter, tester, essayer, emmene, recommand\\w*, bonjour, salut, merci, svp, stp, s il (vous|te) plait, experiences?, acheter, amener, (en )?centre ville, aider, aidez',
    pt: 'em (ingles|espanhol|frances|portugues), rola, rolando, quero, queremos, procuro, procurar, achar, encontrar, ver, ir, vamos, tomar, fazer, coisas?, lugar(es)?, recomend\\w*, dicas?, ideias?, gente, pessoas, levar, (para )?iniciantes?, cidade, jogam?, praticar, ouvir, escutar, quer(o|em|ia)?, gostaria, preciso, vontade( de)?, passar, conhecer, visitar, provar, curtir, aproveitar, faz(em)?, indica(r|cao|coes)?, alguem indica, oi, ola, obrigad[oa], por favor, pfv, experiencias?, opcoes, comprar, tocam?, trazer, (no )?centro, ajuda(r)?',
  },
  praising: {
    en: 'most, best, good, great, nice, cool, fun, top, popular, worth, new, coolest, hottest, amazing, awesome, decent, perfect, unique, unusual, weird, different, special, interesting, authentic, famous, trendy, hip, hipster, hot ?spots?, must (do|see), cute, tasty, delicious',
    es: 'mejor(es)?, buen[oa]?s?, bonit[oa]s?, chul[oa]s?, divertid[oa]s?, popular(es)?, local(es)?, nuev[oa]s?, lind[oa]s?, chid[oa]s?, copad[oa]s?, piola, bacan(es)?, guay, padrisim[oa]s?, diferentes?, original(es)?, especial(es)?, interesantes?, famos[oa]s?, (de|a la) moda, imperdibles?, autentic[oa]s?, tipic[oa]s?, ric[oa]s, delicios[oa]s?',
    fr: 'meilleure?s?, bon(ne)?s?, beaux?, belles?, sympas?, cool, populaires?, locaux, nouve(au|aux|lle|lles), jolie?s?, genia(l|le|ux|les), super, chouettes?, le fun, originale?s?, insolites?, differente?s?, speciale?s?, interessante?s?, connue?s?, branchee?s?, (a la )mode, tendances?, incontournables?, authentiques?, mignon(ne)?s?, delicieu(x|ses?)',
    pt: 'locais, local, melhor(es)?, bo[nm]s?, boas?, legal, legais, bacanas?, divertid[oa]s?, populares?, nov[oa]s?, lind[oa]s?, bonit[oa]s?, massa, maneir[oa]s?, fixe, giro, top, diferentes?, origina(l|is), especia(l|is), interessantes?, famos[oa]s?, badalad[oa]s?, da moda, imperdive(l|is), autentic[oa]s?, gostos[oa]s?, fof[oa]s?',
  },
  arranging: {
    en: 'tickets?, afternoons?, open, still, upcoming, next, days?, (after|before) work, early, (this )?months?, noon, midday, (at|after|before|until|from|around) \\d{1,2}( \\d\\d)?( ?(am|pm))?, soon, asap, later, afterwork, after school, lunch ?time, this year, schedule, line ?up, (opening )?hours, (what )?time, how much, reserv(e|ations?), book(ing)? a table, dress code, address, (with )?parking, accessible, wheelchair accessible, after (dinner|lunch|class)',
    es: 'entradas?, boletos?, (por la )?tardes?, dias?, abiert[oa]s?, proxim[oa]s?, (despues|antes) del trabajo, tempran[oa]s?, (este )?mes, (al? )?mediodia, (a |despues de |antes de |desde )?las \\d{1,2}( \\d\\d)?( ?(am|pm))?, pronto, mas tarde, (saliendo|a la salida) del trabajo, despues de (trabajar|clases?), (el )?mes que viene, horarios?, a que hora, cuanto cuesta, reserva(r|s|cion(es)?)?, tickets?, despues de (comer|cenar)',
    fr: 'billets?, apres midi, journees?, jours?, ouverte?s?, prochaine?s?, (apres|avant) le (travail|boulot), tot, (ce )?mois( ci)?, (a )?midi, (a|apres|avant|des|vers) \\d{1,2} ?h(eures?)?( ?\\d\\d)?, bientot, plus tard, de bonne heure, mois prochain, places, horaires?, a quelle heure, combien( ca coute)?, reserv(er|ations?), apres (diner|manger)',
    pt: 'ingressos?, (a |de )?tardes?, dias?, abert[oa]s?, proxim[oa]s?, (depois|antes) do trabalho, cedo, (este |neste )?mes, (ao )?meio dia, (as|depois das|antes das|a partir das) \\d{1,2}( ?h(oras)?)?( ?\\d\\d)?, em breve, mais tarde, saindo do trabalho, depois de trabalhar, (proximo mes|mes que vem), bilhetes?, horarios?, (a )?que horas, quanto custa, reserva(r|s)?, depois do (jantar|almoco)',
  },
} satisfies Record<string, Wording>;

/** Comes before something that the member doesn't want. */
// prettier-ignore
export const EXCEPT: Wording = {
  en: '(that )?(are not|aren t|is not|isn t), not, no, non, without, except, other than, besides',
  es: 'sin, que no sean?, excepto, menos', fr: 'sans, sauf, pas de', pt: 'sem, menos, exceto',
};

/** Asks for advice, as in "best" or "where should I go". */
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
    en: 'music, live( (music|bands?|shows?|sets?))?, bands?, concerts?, gigs?, who s playing, (local )?(artists?|musicians?|singers?), acoustic( sets?)?, singer songwriters?, live performances?, (cover|tribute) bands?', es: 'musica( en (vivo|directo))?, en vivo, conciertos?, recital(es)?, bandas?, quien toca, (artistas?|musicos?|cantantes?)( locales)?, tocadas?, toquin(es)?, acustic[oa]s?, penas?',
    fr: 'musique( (live|en direct))?, en direct, concerts?, (artistes?|musiciens?|chante(ur|use)s?)( loca(l|le|ux|les))?, groupes, acoustiques?, spectacles? musica(l|ux)', pt: 'musica( ao vivo)?, ao vivo, concertos?, shows? (ao vivo|de musica|de), um show, bandas?, (artistas?|musicos?|cantores?)( loca(l|is))?, som ao vivo, acustic[oa]s?, cantoras?, voz e violao, rodas? de samba',
    categories: ['music'], isBroad: true,
  },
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
  hip_hop:    { en: 'hip ?hop, rap, trap, r ?n ?b, r b', es: 'hip ?hop, rap', fr: 'hip ?hop, rap', pt: 'hip ?hop, rap' },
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
  samba:      { en: 'samba', es: 'samba', fr: 'samba', pt: 'samba, pagodes?, samba de raiz, sambar' },
  forro:      { en: 'forro', es: 'forro', fr: 'forro', pt: 'forro' },
} satisfies Record<string, Wording>;

// prettier-ignore
export const NIGHTLIFE = {
  going_out: {
    en: '(go|going) out, nights? out, hit the town', es: 'salir( de (noche|fiesta|copas))?, (ir|irse) de (fiesta|copas), (salir |ir |irse )?de (joda|farra|marcha|carrete|parranda), (salir |ir |irse )de (antros?|canas|rumba), parrandear', fr: 'sortir, sorties? nocturnes?, faire la fete, virees?, faire la (teuf|bringue)', pt: 'sair( (a|de) noite)?, noitadas?, curtir a noite',
    categories: ['nightlife', 'music', 'festival'],
  },
  party: {
    en: 'part(y|ies), night ?life, clubbing, dancing, dance part(y|ies), club nights?, raves?, after ?part(y|ies), dance, go dancing, house part(y|ies), pre ?game, turn up, dance ?floors?',
    es: 'fiestas?, vida nocturna, fiestear, (a )?bailar, baile, rumba, raves?, pachangas?, jodas?, parrandas?, farras?, reventon(es)?, guateques?, perrear, pistas? de baile, bailongos?', fr: 'soirees?, vie nocturne, fetes?, danser, danses?, raves?, teufs?, boums?, pistes? de danse', pt: 'festas?, vida noturna, baladas?, dancar, dancas?, raves?, festinhas?, bailes?( funk)?, bailao, pistas? de danca',
    categories: ['nightlife'], isBroad: true,
  },
} satisfies Record<string, Subject>;

// prettier-ignore
export const SPORTS = {
  sports:     { en: 'sports?, sporting events?, games?, match(es)?, tournaments?, leagues?, playoffs?, finals?, pick ?up games?', es: 'deport(es?|iv[oa]s?), partidos?, juego, torneos?, ligas?, final(es)?', fr: 'sports?, sporti(f|ve)s?, matchs?, tournois?, finales?', pt: 'esport(es?|iv[oa]s?), jogos?, torneios?, desportos?, campeonatos?, partidas?', categories: ['sports', 'soccer'], isBroad: true },
  soccer:     { en: 'soccer, world cup, five a side, footy, futsal, (pick ?up|indoor) soccer, 5 a side, mls, premier league, champions( league)?, fifa, ' + CLUB_NAMES.join(', '), es: 'chivas, pumas, rayados, futbol, mundial, fut, futbolito, cascaritas?, futbol (5|7|sala), la liga, liga mx, libertadores, copa america', fr: 'foot, coupe du monde, foot a (5|7), ligue (1|des champions)', pt: 'futebol, copa do mundo, peladas?, brasileirao, jogar bola', categories: ['soccer'] },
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

// prettier-ignore
export const WATCHING: Wording = {
  en: 'watch(ing)?, (watch|viewing) part(y|ies), (showing|screening) the (game|match|fight)s?, public viewing, where to watch, (on )?big screens?, fan zones?, game ?days?',
  es: 'donde (puedo |podemos )?ver( (el|los))?( partidos?)?, (fiestas? para )?ver (el |los |un |la )?(partidos?|futbol|liga), (donde )?(pas[ae]n|pon(en|gan)|transmit[ea]n) (el|los) partidos?, partidos? en grupo, zonas? de (aficionados|fans), pantallas? gigantes?, (ver|mirar) (la (pelea|final)|(el |los )?partidos?)',
  fr: 'matchs? entre supporters, ou (regarder|voir)( (le|un))?( matchs?)?, (regarder|voir) (le |un |les |du )?(matchs?|foot), diffus(e|ent|er) (le|les) matchs?, soirees? de visionnement, (sur )?(grand )?ecran( geant)?s?, (re)?diffusions? (du|des) matchs?, retransmissions?, (regarder|voir) la finale',
  pt: 'jogos? em grupo, assistir, onde (ver|assistir)( (o|os))?( jogos?)?, (festas? para )?(ver|assistir) (o |os |um )?(jogos?|futebol), (passa|passam|passando|transmitem?) (o|os) jogos?, (no )?telao, (assistir|ver) (ao|a|aos) (jogos?|final|futebol|luta), onde (vai passar|passam?) (o|os) jogos?, transmiss(ao|oes)( do jogo)?',
};

// prettier-ignore
export const SUPPORTERS: Wording = {
  en: 'fans?, supporters?, (cheer(ing)?|root(ing)?) for', es: 'hinchas?, hinchada, aficion(ados)?', fr: 'supporte(u)?rs?, partisans', pt: 'torcida, torcedor(es)?, adeptos',
};

/** Dishes without their own kind of place. The others, such as tacos, are in `CUISINES`. */
// prettier-ignore
export const DISHES = {
  pizza:     { en: 'pizzas?, pizza slices?, pizzerias?', es: 'pizzas?, pizzerias?', fr: 'pizzas?, pizzerias?', pt: 'pizzas?, pizzarias?' },
  pasta:     { en: 'pastas?, spaghetti, lasagna', es: 'pastas?, espaguetis?, lasana', fr: 'pates, spaghettis?, lasagnes?', pt: 'massas, macarrao, espaguete, lasanha' },
  ramen:     { en: 'ramen, noodles?, pho, udon', es: 'ramen, fideos', fr: 'ramen, nouilles', pt: 'ramen, lamen, macarrao oriental' },
  sushi:     { en: 'sushi, sashimi, poke( bowls?)?', es: 'sushi', fr: 'sushis?', pt: 'sushi, temakis?' },
  dumplings: { en: 'dumplings?, dim sum, bao( buns?)?, gyoza', es: 'dumplings?, gyozas?', fr: 'raviolis? chinois, gyozas?', pt: 'guiozas?, dumplings?' },
  burgers:   { en: '(ham|cheese)?burgers?, fries', es: 'hamburguesas?', fr: '(hamburgers?|burgers?), poutines?', pt: 'hamburguer(es)?, hamburgueria' },
  sandwich:  { en: 'sandwich(es)?, bagels?, hot ?dogs?', es: 'tortas, bocadillos?, emparedados?, perritos? calientes?', fr: 'sandwichs?, hot ?dogs?', pt: 'sanduiches?, cachorros? quentes?' },
  wings:     { en: '(chicken|buffalo|hot) wings, fried chicken', es: 'alitas, pollo frito', fr: 'ailes de poulet, poulet frit', pt: 'asinhas, frango frito' },
  steak:     { en: 'steaks?', es: 'bistecs?, cortes de carne', fr: 'steaks?, grillade', pt: 'bifes?, picanha, rodizios?' },
  curry:     { en: 'curr(y|ies)', es: 'curry', fr: 'curry', pt: 'curry' },
  empanadas: { en: 'empanadas?, arepas?, tamales?', es: 'empanadas?, arepas?, tamal(es)?, pupusas?', fr: 'empanadas?', pt: 'empanadas?, pasteis, coxinhas?' },
} satisfies Record<string, Subject>;

/** All other subjects of events. */
// prettier-ignore
export const TOPICS = {
  volunteering: { en: 'volunteer(ing|s)?, charit(y|ies), (beach |park )?clean ?ups?, fund ?raisers?, non ?profits?, community service, give back', es: 'voluntari(ado|o|a)s?, caridad, benefic(o|a|encia), solidari[oa]s?, limpieza de (playas?|parques?)', fr: 'benevol(at|e)s?, caritati(f|ve)s?, solidaires?, collectes? de fonds', pt: 'acoes? voluntarias?, voluntari(ado|o|a)s?, trabalhos? voluntarios?, beneficentes?, caridade, mutir(ao|oes)' },
  comedy: { en: 'comed(y|ians?)( (shows?|nights?))?, stand ?up, improv, laughs?, funny, jokes?, humou?r', es: 'comedia, comediantes?, comicos?, monologos?, humor, reir(se|nos)?, improvisacion, standuper[oa]s?, chistes?, risas?, gracios[oa]s?, impro', fr: 'humour, humoristes?, comedies?, comiques?, one man shows?, rire, impro, droles?, rigoler, blagues?, improvisation, ligues? d impro', pt: 'comedia, comediantes?, humor, humoristas?, rir, improviso, piadas?, risadas?, engracad[oa]s?' },
  art: { en: 'art, art (shows?|walks?|fairs?), artists?, exhibit(ion)?s?, painters?, paintings?, group shows?, open studios?, photography, sculpture, murals?, street art, drawing, (gallery|art) openings?, paint and sip, (art(ists?)?( s)? )?studio (visits?|tours?), artists? studios?', es: 'arte, artistas?, exposicion(es)?, pintura, expos?, exhibicion(es)?, muestras, una muestra, fotografia, esculturas?, murales, arte callejero, dibujo, pintar, (visitas? (a |de )?)?(talleres|taller|estudios?) (de artistas?|abiertos?)', fr: 'expos?(itions?)?, artistes?, vernissages?, peinture, photo(graphie)?s?, sculpture, art (urbain|contemporain), dessin, (visites? (d |des )?)?ateliers? (d artistes?|ouverts?)', pt: 'arte, artistas?, exposic(ao|oes), vernissages?, pintura, mostras?, fotografia, esculturas?, arte de rua, grafite, desenho, pintar, (visitas? (a |aos? )?)?(atelies?|ateliers?|estudios?) (de artistas?|abertos?)' },
  culture: { en: 'arts, (arts? (and )?)?cultur(e|al), heritage, histor(y|ical), artsy', es: 'artes, (artes? y )?cultura(l(es)?)?, patrimonio', fr: 'arts, (arts? et )?cultur(e|elle?|el)s?, patrimoine, histoire', pt: 'artes, (artes? e )?cultura(l|is)?, patrimonio', categories: ['arts'] },
  shows: { en: 'shows?', es: 'shows?, espectaculos?', fr: 'spectacles?', pt: 'shows?, espetaculos?', isBroad: true },
  poetry: { en: 'poetry( slams?)?, poets?, spoken word', es: 'poesia, poetas?', fr: 'poesie, slam, poetes?', pt: 'poesia, saraus?, poetas?' },
  storytelling: { en: 'story ?telling, (true )?stories', es: 'cuentacuentos, cuentos?, historias', fr: 'contes', pt: 'contacao de historias, contos?, historias' },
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
  market: { en: '(farmers?|makers|street|night|craft) markets?, markets?, shopping, (street|craft) fairs?, fairs?, farmer s markets?, (christmas|holiday|green) markets?, pop ?ups? (shops?|markets?|stores?), bazaars?', es: 'mercad(o|illo)s?( de (productores|agricultores|granjeros))?, ferias?, tianguis, artesanias?, compras, mercaditos?, bazar(es)?, ferias? artesanales?, mercad(o|illo)s? (navidenos?|de navidad)', fr: 'marches?, artisanat, magasiner, marches? (de (noel|producteurs)|nocturnes?|fermiers?|artisana(l|ux)), bazars?, artisans?, marches? bio', pt: 'feir(inh)?as?, mercados?( de organicos)?, artesanato, compras, bazar(es)?, feir(inh)?as? (livres?|de (artesanato|natal|produtores|organicos)), mercados? de natal, mercadao, lojas?' },
  vintage: { en: 'vintage( (markets?|fairs?|shops?|stores?|clothes|clothing))?, flea markets?, thrift( (shops?|stores?))?, thrifting, antiques?( (markets?|fairs?|shops?))?, car boot sales?, (garage|yard|stoop) sales?, swap meets?, clothing swaps?, second ?hand( (shops?|stores?))?, (used|second ?hand) (clothes|clothing|books|furniture)', es: '((mercad(o|illo)s?|ferias?|ropa|tiendas?) )?(de |de la )?(segunda mano|antiguedades|pulgas|ropa usada), ropa (usada|vintage), rastros?, rastrillos?, pulgueros?, ferias? americanas?', fr: 'brocantes?, (marches? aux )?puces, vide greniers?, antiquites, friperies?, vide dressings?, braderies?, ventes? de garage, (de )?seconde main, (vetements|livres|meubles) d occasion', pt: 'brechos?, (feir(inh)?as?|mercados?|lojas?) (de (antiguidades|pulgas|usados|velharias)|da ladra), antiguidades, velharias, (roupas?|livros|moveis) usad[oa]s?, (roupas? )?de segunda mao' },
  vinyl: { en: 'vinyls?, (vinyl )?records?, record (stores?|shops?)', es: 'vinilos?, discos, disquerias?, tiendas? de discos', fr: 'vinyles?, disques, disquaires?', pt: 'vini(l|s), discos, lojas? de discos' },
  festival: { en: 'fest(ival)?s?, carnivals?', es: 'festival(es)?, carnaval(es)?, kermes(es)?, verbenas?, fiestas? (patronal(es)?|popular(es)?)', fr: 'festivals?, carnavals?, kermesses?, fetes? foraines?', pt: 'festiva(l|is), carnaval, bloc(o|os|inhos?), quermesses?, arraia(l|is), festas? juninas?', categories: ['festival'] },
  parade: { en: 'parades?', es: 'desfiles?, cabalgatas?', fr: 'defiles?, parades?', pt: 'desfiles?' },
  fireworks: { en: 'fireworks', es: 'fuegos artificiales', fr: 'feux? d artifice', pt: 'fogos( de artificio)?' },
  christmas: { en: 'christmas( eve)?, xmas', es: 'navidad(es)?, naviden[oa]s?, nochebuena, posadas?', fr: 'noel', pt: '(vespera de )?natal, natalin[oa]s?' },
  networking: { en: 'network(ing)?, mixers?, meet ?ups?, (meet|meeting) (new )?people, (make|making) (new )?friends, new in town, founders, start ?ups?, tech(nology)?, sociali[sz](e|ing), social (clubs?|events?|mixers?), singles( (nights?|mixers?|events?))?, speed dating, (young )?professionals, business, hackathons?, coding, expats?, (just )?moved here, career fairs?', es: 'networking, encuentros?, conocer gente( nueva)?, hacer amig[oa]s, emprendedor(es)?, tecnologia, socializar, conocer personas, nuev[oa]s amig[oa]s, solter[oa]s, citas rapidas, negocios, expatriad[oa]s, recien llegad[oa]s?, (soy )?nuev[oa] en la ciudad', fr: 'networking, rencontrer (du monde|des gens), (se )?faire des amis, rencontres?, entrepreneurs?, technologie, reseautage, faire (des rencontres|connaissance), nouveaux amis, celibataires?, expat(s|ries?), nouve(au|lle) en ville', pt: 'networking, encontros?, conhecer (gente|pessoas)( nov[oa]s?)?, fazer amig[oa]s, empreendedor(es)?, tecnologia, fazer amizades?, nov[oa]s (amig[oa]s|amizades), solteir[oa]s, empreendedorismo, negocios, socializar, expatriad[oa]s, nov[oa] na cidade' },
  language_exchange: { en: 'language exchanges?, languages?, (who )?speaks? (english|spanish|french|portuguese), (practic?se|practice|learn|speak) (spanish|english|french|portuguese), (spanish|english|french|portuguese) (conversation|practice), practi[sc]e my (spanish|english|french|portuguese), (spanish|english|french|portuguese|italian|german) (class(es)?|lessons?|conversation|speaking), polyglots?', es: '(intercambios? de )?idiomas?, (que )?habl(a|e|an|en) (ingles|espanol|frances|portugues), (practicar |hablar |aprender )?(ingles|frances|portugues), intercambios?, (clases? de |conversacion en |practicar )(ingles|espanol|frances|portugues)', fr: 'echanges? (linguistiques?|de langues), langues, (qui )?parlent (anglais|espagnol|francais|portugais), (pratiquer|parler|apprendre) (l )?(anglais|espagnol|portugais), cours d (anglais|espagnol), conversation en (anglais|espagnol|francais), polyglottes?', pt: '(intercambio|troca) de idiomas?, idiomas?, (que )?fal(a|e|am|em) (ingles|espanhol|frances|portugues), (praticar|falar|aprender) (ingles|espanhol|frances), intercambios?, linguas?, (aulas? de |conversacao em |treinar )(ingles|espanhol|frances)' },
  board_games: { en: 'board ?games?( nights?)?, game nights?, gaming, chess, card games?, poker( nights?)?, bingo( nights?)?, arcades?, video ?games?, escape (rooms?|games?), dungeons and dragons, d d, puzzles?, table ?top games?', es: 'juegos? de mesa, noches? de juegos, juegos? de (cartas|rol), ajedrez, domino, loteria, videojuegos?, salas? de escape', fr: 'jeux de societe, soirees? jeux, jeux? (de (societe|cartes|role)|video), echecs, loto, bars? a jeux', pt: 'jogos? de tabuleiro, noites? de jogos, jogos? de cartas, xadrez, baralho, fliperamas?, rpg', isRare: true },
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
  spa: { en: 'spas?( days?)?, massages?, saunas?, self care, hot springs', es: 'spas?, masajes?, saunas?, temazcal(es)?, aguas termales', fr: 'spas?, massages?, saunas?, hammams?, thermes', pt: 'spas?, massage(m|ns), saunas?, termas' },
  running: { en: 'run( ?clubs?)?, runs, running( (clubs?|groups?))?, jog(ging)?, 5ks?, (half )?marathons?, 10ks?, races?, runners?, trail running', es: '(salir a )?correr, corredores, club(es)? de (corredores|running), running, carreras?, maraton(es)?, trot(ar|e)', fr: 'courir, course a pied, clubs? de course, footing, running, (semi )?marathons?, jogging, groupes? de course, courir en groupe', pt: '(grupos? de )?corrida, correr, (meia )?maratonas?, corridas? de rua, clubes? de corrida, corredor(es)?' },
  hiking: { en: 'hik(e|es|ing|ers?), trails?, nature walks?, camping', es: 'senderismo, caminatas?, excursion(es)?, trekking, acampar', fr: 'rand(o|onnee)s?, balades?, excursions?, marche a pied', pt: 'trilhas?, caminhadas?, excurs(ao|oes), acampar' },
  tours: { en: '(walking|guided|city) tours?', es: 'recorridos?( guiados?)?, (paseos?|visitas?) guiad[oa]s?', fr: '(visites?|balades?) guidees?', pt: '(passeios?|visitas?) guiad[oa]s?' },
  climbing: { en: '(rock )?climbing( gyms?)?, bouldering', es: 'escala(da|r)', fr: 'escalade', pt: 'escala(da|r)', isRare: true },
  skating: { en: '(ice |roller )?skat(e|es|ing)( rinks?)?, skateboarding, roller ?blading', es: 'patina(je|r)( sobre hielo)?, pistas? de (hielo|patinaje)', fr: 'patin(age|er|s)?, patinoires?', pt: 'patina(cao|r)( no gelo)?', isRare: true },
  skiing: { en: 'ski(ing)?, snowboard(ing)?', es: 'esqui(ar)?', fr: 'ski(er)?', pt: 'esqui(ar)?' },
  bowling: { en: 'bowling', es: 'bolos, bolera', fr: 'bowling', pt: 'boliche', isRare: true },
  billiards: { en: 'billiards, pool (tables?|halls?), snooker', es: 'billar(es)?', fr: 'billards?', pt: 'sinuca, bilhar', isRare: true },
  kayaking: { en: 'kayak(s|ing)?, canoe(s|ing)?, paddle ?board(s|ing)?', es: 'kayaks?, remo', fr: 'kayaks?, canoes?, aviron', pt: 'caiaques?, remo' },
  cycling: { en: 'bik(e|es|ing)( (rides?|paths?|lanes?))?, cycling, bicycles?, group rides?, spin(ning)?( class(es)?)?', es: '(paseo )?(en )?bici(cleta)?s?, ciclismo, (andar|salir|montar) en bici(cleta)?, rodadas?( ciclistas?)?, ciclovias?', fr: '(balades? )?(a |en )?velos?, (faire du|sorties?) velo, cyclisme, pedaler, (pistes? )?cyclables?', pt: '(passeios? )?(de )?biciclet?as?, pedal(ar)?, ciclismo, ciclovias?, (andar |passeios? )?de bike, andar de bicicleta' },
  fitness: { en: 'fitness( class(es)?)?, work ?outs?, exercise, wellness, work(ing)? out, hiit, zumba, boot ?camps?, calisthenics', es: 'ejercicio, entrenar, entrenamiento, bienestar, hacer (ejercicio|deporte), entreno, ponerse en forma', fr: 'fitness, remise en forme, bien etre, muscu(lation)?, (s )?entrain(er|ement), faire du sport, gym douce', pt: 'exercicios?, treinar, treinos?, bem estar, musculacao, ginastica, malha(r|cao), treino funcional, atividades? fisicas?', categories: ['fitness'], isBroad: true },
  vegetarian: { en: 'vegans?, vegetarians?, veggie, plant based', es: 'vegan[oa]s?, vegetarian[oa]s?', fr: 'vegane?s?, vegetarien(ne)?s?, vege, vegetaliens?', pt: 'vegan[oa]s?, vegetarian[oa]s?' },
  dogs: { en: '(with )?(my |a |the )?dogs?( friendly)?, pet friendly, pets?, pupp(y|ies), pups?, dogs (allowed|welcome)', es: '(con )?(mi |el |los )?perr[oa]s?, mascotas?, perrit[oa]s?, (admiten?|permiten|aceptan) (perros|mascotas)', fr: '(avec )?(mon |le |les )?chiens?, chiots?, toutous?, (chiens|animaux)( acceptes| admis)?', pt: '(com )?(meu |o )?cachorros?, c(ao|aes), doguinhos?, (aceita |com )(pets?|cachorros?)' },
  food: { en: 'foods?, foodies?, food (and )?drinks?, (places? )?(to )?eat(s|ing)?, dining, lunch, grub, snacks?, (i m )?hungry, (grab )?(a )?bite( to eat)?, food trucks?, street food, soul food', es: 'comidas?( y bebidas?)?, (a )?comer, gastronomi(a|c[oa]s?), almorzar, almuerzo, antojitos?, comida callejera, picar( algo)?, meriend(a|as), merendar, (tengo )?hambre, morfar, comer (rico|bien)', fr: '(a )?manger, bouffe, (bouffe|cuisine) et boissons?, nourriture, gastronomi(e|ques?), dejeuner, (j ai )?faim, gouter, casse croute, street food', pt: 'comidas?( e bebidas?)?, comer, gastronomi(a|c[oa]s?), almoco, almocar, lanch(e|es|ar), petisc(o|os|ar), ((estou |to )?com )?fome, rango, comidas? de rua', categories: ['food_drink', 'food'], isBroad: true },
  brunch: { en: 'brunch(es)?, breakfasts?, bottomless brunch(es)?, mimosas', es: 'brunch(ear)?, desayun(o|ar), desayunos', fr: 'brunch(s|er)?, petit dejeuner, petits? dej', pt: 'brunch, cafe da manha, pequenos? almocos?' },
  dinner: { en: 'dinners?, supper( clubs?)?, chef s tables?', es: 'cenas?, cenar', fr: 'diners?, diner, souper', pt: 'jantar(es)?, jantinha, jantar fora' },
  cocktails: { en: 'cocktails?( (workshops?|class(es)?))?, mixology, bartenders?, mocktails?, mixed drinks, (cocktail|drink) making, (make|making|mix|mixing) (cocktails|drinks), non alcoholic( (bars?|drinks?))?, alcohol free, sober( bars?)?', es: 'coctel(es)?, (taller|clase)(es|s)? de cocteles, (taller|clase)(es|s)? de cocteleria, mixologia, (preparar|hacer) (tragos|cocteles|bebidas), sin alcohol', fr: 'cocktails?, (preparer|faire) (des )?cocktails, mixologie, sans alcool', pt: 'coquete(l|is), drinques?, (fazer|preparar) (drinks|drinques|coqueteis), coquetelaria, (aulas?|oficinas?) de (drinks|coqueteis|coquetelaria), sem alcool' },
  wine: { en: '(natural )?wines?( tastings?)?, (glass(es)?|bottles?) of wine, winer(y|ies), vineyards?', es: 'vinos?, catas? de vinos?, (tomar )?(una )?(copas?|botellas?) de vino, vinos? natural(es)?, enologia, vinedos?', fr: 'vins?, degustations? de vins?, (boire |prendre )?(un |une )?(verres?|bouteilles?) de vin, vins? nature(ls?)?, (oe|œ)nologie', pt: 'vinhos?, degustac(ao|oes) de vinhos?, (tomar )?(uma )?(tacas?|garrafas?) de vinho, vinhos? natura(l|is), vinicolas?' },
  tasting: { en: 'tastings?, taste', es: 'catas?, degustacion(es)?', fr: 'degustations?', pt: 'degustac(ao|oes)' },
  community: { en: 'communit(y|ies)( events?)?, neighbou?rs?', es: 'comunidad(es)?, comunitari[oa]s?, vecinos, vecinal(es)?', fr: 'communaute, quartier, voisins, associati(f|ve)s?', pt: 'comunidades?, comunitari[oa]s?, vizinhos, vizinhanca', categories: ['community'], isBroad: true },
} satisfies Record<string, Subject>;

export interface PlaceKind extends Wording {
  /** The venue types and categories of this kind. If empty, any place matches. */
  types: readonly string[];
  /** The usual subject of events at such places. */
  about?: string;
  /** Genres whose dances are taught there. */
  teaches?: readonly string[];
}

/** Kinds of place. More places for food and drink are in `CUISINES` and `VENUE_CATEGORIES`. */
// prettier-ignore
export const PLACE_KINDS = {
  bar: { en: '(cocktail |wine |dive )?bars?, pubs?, taverns?, taprooms?, lounges?, speakeas(y|ies), brewer(y|ies), beer gardens?, (craft )?beers?, happy hours?, (grab |get |have |for )?(a drink|drinks?|drinking), biergartens?, shots, booze, whisk(e)?ys?, tequilas?, mezcal(es)?', es: 'beber, (tomar )?(algo|una|unas|un) (copas?|cervezas?|tragos?|chelas?), copas, tragos, cervezas?( artesanal(es)?)?, bar(es)?( de copas)?, pubs?, cantinas?, tabernas?, cervecerias?, coctelerias?, tomar algo, birras?, chelas?, canas, vermut, mezcalerias?, pulquerias?, tapear, chupitos?, micheladas?, after office, (tomar )?(un )?(mezcal(es|ito)?|tequil(a|ita)s?|pulques?|rones|ron)', fr: 'bars?( a (vins?|cocktails)| salons?)?, pubs?, brasseries?, (boire |prendre )?(un verre|des verres|un coup), picoler, apero, bieres?( artisanales?)?, aperos?, (un )?afterworks?, micro ?brasseries?, tavernes?, pintes?, (un )?5 a 7, 5 7, (boire |prendre )?une (biere|pinte)', pt: 'bar(es)?, barzinhos?, botecos?, pubs?, cervejarias?, (tomar )?(uma|umas|um) (cervejas?|drinks?|chopes?|brejas?), drinks, beber, cervejas?( artesanal| artesanais)?, tomar umas, botequi(m|ns), chopes?, chopps?, brejas?, biritas?, tascas?, caipirinhas?, copos', types: GENERAL_VENUE_FILTER_TYPES.bars_pubs, about: 'party' },
  club: { en: '(night ?|dance )?clubs?', es: 'clubs?, clubes, antros?, discotecas?, boliches?, clubs? nocturnos?', fr: 'clubs?, boites?( de nuit)?, discotheques?', pt: 'clubes, clubs?, boates?, danceterias?, discotecas?, (clubes?|casas?) noturn[oa]s?', types: ['nightclub', 'nightlife', 'club', 'dance_hall'], about: 'party' },
  restaurant: { en: 'restaurants?, bistros?, eater(y|ies)', es: 'restaurantes?, restos?, fondas?, comedor(es)?', fr: 'restaurants?, restos?, bistrots?, restaus?, cantines?', pt: 'restaurantes?, lanchonetes?, churrascarias?', types: GENERAL_VENUE_FILTER_TYPES.food, about: 'food' },
  cafe: { en: 'coffee( (shops?|houses?))?, cafes?, espresso, lattes?, matcha, tea( ?(houses?|rooms?|shops?))?, boba, bubble tea, to read( a book)?', es: 'cafes?, cafeterias?, cafecitos?, (salon(es)?|casas?) de te, para leer( un libro)?', fr: 'cafes?, salons? de the, (pour |ou )lire( un livre)?', pt: 'cafes?, cafeterias?, cafezinhos?, cha, casas? de cha, (para|pra) ler( um livro)?', types: GENERAL_VENUE_FILTER_TYPES.coffee },
  breakfast: { en: 'breakfasts?( (places?|spots?))?', es: 'desayun(o|ar), desayunos', fr: 'petit dejeuner, petits? dej', pt: 'cafe da manha, pequenos? almocos?', types: [...GENERAL_VENUE_FILTER_TYPES.coffee, ...GENERAL_VENUE_FILTER_TYPES.food] },
  sports_bar: { en: '(sports?|soccer|football) (bars?|pubs?), (bars?|pubs?) (showing|that shows?|with|to watch|for) (the )?(games?|match(es)?|sports?|soccer|football|basketball|baseball|hockey), (see|watch(ing)?) (the |a )?(games?|match(es)?|sports?|soccer|football|basketball|baseball|hockey) (at|in) (a |the )?(bars?|pubs?)', es: 'bar(es)? (deportivos?|de (futbol|deportes)), bar(es)? (donde |que |para )*(ver|pas[ae]n?|pon(en|gan)|transmit[ea]n) (el |los )?(partidos?|futbol|basquetbol|beisbol), (ver|mirar) (el |un |los )?(partidos?|futbol|basquetbol|beisbol) en (un |el )?bar(es)?', fr: 'bars? (sportifs?|de (foot|sport)), bars? (qui diffuse(nt)?|pour (voir|regarder)|avec) (le |les )?(matchs?|foot|basket|rugby), (voir|regarder) (le |un |les )?(matchs?|foot|basket|rugby) (dans (un |le |les )?|au )bars?', pt: 'bar(es)? (esportivos?|de (futebol|esportes?)), bar(es)? (que (passam?|transmitem?)|passando|para (ver|assistir)) (o |os )?(jogos?|futebol|basquete), (ver|assistir)( a| ao)? ?(o |um |os )?(jogos?|futebol|basquete) (num|no|em|em um) bar(es)?', types: ['sports_bar', 'soccer_bar'], about: 'watching' },
  rooftop: { en: '(roof ?tops?|roof)( (bars?|lounges?|part(y|ies)))?, terraces?, skyline, with (a |great )?views?, sky ?bars?', es: '(bar(es)? en )?(terrazas?|azoteas?|rooftops?), con (buenas? )?vistas?', fr: '(bars? (sur le|en) )?(toits?( terrasses?)?|terrasses?|rooftops?), avec (une )?(belle )?vue', pt: '(bar(es)? (no|em) )?(terracos?|rooftops?|cobertura), com (bela )?vista, esplanadas?, lajes?', types: ['rooftop', 'rooftop_bar'] },
  music_venue: { en: '(live )?music (venues?|halls?|clubs?|bars?), concert halls?, jazz (clubs?|bars?)', es: 'salas? de conciertos?, bar(es)? de (jazz|musica)', fr: 'salles? de concerts?, (clubs?|bars?) de jazz', pt: 'casas? de shows?, bar(es)? de (jazz|musica)', types: GENERAL_VENUE_FILTER_TYPES.music, about: 'music' },
  comedy_club: { en: 'comedy clubs?', es: '(clubs?|clubes|bar(es)?) de (comedia|humor)', fr: 'comedy clubs?, cafes? theatres?', pt: '(clubs?|clubes|casas?) de (comedia|humor)', types: ['comedy_club'], about: 'comedy' },
  theater: { en: 'theat(er|re)s?, playhouses?, plays, musicals?, broadway', es: 'teatros?, obras? de teatro, musicales', fr: 'theatres?, pieces? de theatre', pt: 'teatros?, pecas?( de teatro)?, musicais', types: ['theater', 'theatre'] },
  gallery: { en: '(art )?galler(y|ies), museums?, art spaces?, cultural cent(er|re)s?', es: 'galerias?( de arte)?, museos?, centros? cultural(es)?', fr: 'galeries?( d art)?, musees?, centres? culturels?', pt: 'galerias?( de arte)?, museus?, centros? cultura(l|is)', types: ['gallery', 'art_gallery', 'museum', 'arts_venue', 'arts_center', 'cultural_center'], about: 'art' },
  gym: { en: 'gyms?, gymnasiums?, crossfit, (yoga |pilates |fitness )studios?, pilates', es: 'gimnasios?, gym, pilates, estudios? de yoga', fr: 'salles? de (sport|gym|muscu(lation)?), gym, pilates, studios? de yoga', pt: 'academias?( de ginastica)?, pilates, estudios? de yoga', types: GENERAL_VENUE_FILTER_TYPES.fitness, about: 'fitness' },
  dance_studio: { en: 'dance (studios?|schools?|class(es)?|lessons?), learn (to|how to) dance, (ballroom|swing|line) (dancing|lessons?)', es: '(academias?|escuelas?|estudios?|clases?) de baile, (academias?|escuelas?|estudios?|clases?) de danza, (taller|talleres) de (baile|danza), aprender a bailar', fr: '(ecoles?|studios?|cours) de danse, ateliers? (de )?danse, apprendre a danser', pt: '(escolas?|estudios?|aulas?) de danca, oficinas? de danca, aprender a dancar', types: ['dance_studio'], teaches: ['salsa', 'bachata', 'cumbia', 'merengue', 'reggaeton', 'latin', 'tango', 'flamenco', 'samba', 'forro'] },
  coworking: { en: 'co ?working( spaces?)?, (a |quiet )*(places?|spots?|somewhere|where) to (work|study), shared offices?, (study|work) spots?, work remotely, remote work, laptop friendly, wi ?fi, to work( on my laptop)?, (on )?(my )?laptops?', es: 'coworkings?, (un )?(lugar|sitio)(es)? para (trabajar|estudiar), para (trabajar|estudiar), trabajar, estudiar, teletrabajo', fr: 'co ?workings?, espaces? de co ?working, (ou )?(travailler|etudier), reviser, teletravail, bosser', pt: 'co ?workings?, lugar(es)? (para|pra) (trabalhar|estudar), (para|pra) (trabalhar|estudar), trabalhar, estudar, home office', types: GENERAL_VENUE_FILTER_TYPES.coworking },
  park: { en: 'parks?, gardens?, green spaces?, (for )?(a )?picnics?, (a )?(walk|stroll)s?( in the park)?, botanical gardens?, playgrounds?', es: 'parques?, jardin(es)?, (para )?(un )?picnic, pase(ar|os?)( por el parque)?, jardin(es)? botanicos?, bosques?', fr: 'parcs?, jardins?, pique niques?, (se )?promen(er|ades?), jardins? botaniques?, aires? de jeux, forets?', pt: 'parques?, jardi(m|ns), piqueniques?, passe(ar|ios?)( no parque)?, jardi(m|ns) botanicos?, parquinhos?, pracas?, bosques?', types: GENERAL_VENUE_FILTER_TYPES.outdoor, about: 'outdoor' },
  attraction: { en: '(tourist )?attractions?, sight ?seeing, sights, landmarks?, view ?points?, lookouts?, (the |a )?(best )?views?, (places|sights) to (visit|see), tourist (spots?|places?), zoos?, aquariums?, (theme|amusement) parks?', es: 'atracciones, (lugares|sitios) turisticos?, turismo, miradores, mirador, vistas, que visitar, (lugares |sitios )para visitar, zoologicos?, acuarios?, parques? de (diversiones|atracciones)', fr: 'attractions?, (lieux|sites?) touristiques?, tourisme, points? de vue, vues?, (que|quoi|a|lieux a) visiter, zoos?, parcs? d attractions?', pt: 'atracoes, pontos? turisticos?, turismo, mirantes?, vistas?, (o )?que visitar, lugares para visitar, zoologicos?, aquarios?, parques? de diversoes', types: GENERAL_VENUE_FILTER_TYPES.experiences },
  volunteer_center: { en: 'food (banks?|pantr(y|ies)), volunteer cent(er|re)s?', es: 'bancos? de alimentos', fr: 'banques? alimentaires?', pt: 'bancos? de alimentos', types: GENERAL_VENUE_FILTER_TYPES.volunteering, about: 'volunteering' },
  stadium: { en: 'stadiums?, arenas?', es: 'estadios?, canchas?', fr: 'stades?', pt: 'estadios?, quadras?', types: ['stadium', 'arena', 'sports_venue', 'sports_complex'] },
  venue: { en: 'venues?', es: 'locales', fr: 'salles', pt: 'casas noturnas', types: [] },
} satisfies Record<string, PlaceKind>;

/** Qualities that an event or a place should have. */
// prettier-ignore
export const QUALITIES = {
  /** A number in the phrase is the highest price that the member will pay. */
  cheap: {
    en: 'cheap(er|ly)?, affordable, inexpensive, (on a )?budget, low cost, not (too |that |so )?expensive, broke, deals?, discounts?, ((for )?(under|below|less than|up to|max(imum)?|no more than) )?\\d+ (dollars|bucks)( (or less|max))?( (each|per person|a head))?, (for )?(under|below|less than|up to|max(imum)?|no more than) \\d+',
    es: 'barat[oa]s?, economic[oa]s?, accesibles?, no (muy |tan )?car[oa]s?, (con )?poc[oa] (plata|dinero|presupuesto), (bajo )?presupuesto, descuentos?, promo(s|cion|ciones)?, ofertas?, ((por |a )?(menos de|hasta|maximo) )?\\d+ (dolares|pesos|euros)( (maximo|o menos))?( (por persona|cada uno))?, (por )?menos de \\d+, maximo \\d+',
    fr: 'pas (trop |tres |si )?cher, pas (trop |tres |si )?cheres?, bon marche, abordables?, economiques?, (petit )?budget, (a )?petits? prix, promos?, reductions?, ((a |pour )?(moins de|max(imum)?|jusqu a) )?\\d+ (dollars|euros|piastres)( (max(imum)?|ou moins))?( (par personne|chacun))?, (a |pour )?moins de \\d+, max(imum)? \\d+',
    pt: 'barat(o|a|inho|inha)s?, em conta, economic[oa]s?, nao (muito |tao )?car[oa]s?, (com )?pouc[oa] (grana|dinheiro), gastando pouco, descontos?, promoc(ao|oes), ((por )?(menos de|ate|no maximo) )?\\d+ (dolares|reais|euros)( (no maximo|ou menos))?( (por pessoa|cada))?, (por )?menos de \\d+, no maximo \\d+',
    isWish: true,
  },
  free: { en: 'free( (entry|admission))?, for free, no cover, no cover charge, complimentary, without paying', es: 'gratis, gratuit[oa]s?, entrada (libre|gratis|gratuita), sin (cargo|pagar|cover|costo)', fr: 'gratuite?s?, gratuitement, (entree|admission) (libre|gratuite), sans payer', pt: 'gratis, gratuit[oa]s?, (de )?graca, entrada (franca|livre|gratuita), sem pagar, na faixa, 0800, a borla' },
  family_friendly: { en: 'famil(y|ies)( friendly)?, (kid|child) friendly, (for |with )?(the |my )?kids?, child(ren)?, toddlers?, nieces?, nephews?, grand ?(kids?|children), bab(y|ies), little ones?, my (son|daughter)s?, all ages, kiddos?, strollers?, (\\d|1[0-2]) years? olds?', es: '(para |con )?(los |mis )?nin[oa]s?, (en |la )?familia, familiar(es)?, infantil(es)?, (hij|sobrin|niet)[oa]s?, peques?, bebes?, chiquit[oa]s, (con|para) (los )?chicos, nen[ea]s?, chamac[oa]s?', fr: '(pour |avec )?(les |des |mes )?enfants?, (en )?famille, familial, (mon |mes )fils, (ma |mes )filles?, bebes?, (les|des|mes|aux) petits, neveux?, nieces?, bout de chou, gamine?s?, gosses?, bambins?, tout petits', pt: '(para |com )?(as )?criancas?, (em |a )?familia, infanti(l|s), (filh|sobrinh|net)[oa]s?, bebes?, criancada, miud[oa]s, (com )?(meus?|minhas?) filh[oa]s?', categories: ['family'] },
  outdoor: { en: 'outdoors?, outside, open air, (in|at) (the |a )?parks?, al ?fresco, fresh air, in the sun, (with )?(a |an )?(outdoor |garden )patios?, with a patio, nature', es: 'al aire libre, afuera, en (el|un|los) parques?, aire libre, exterior(es)?, al sol, naturaleza', fr: '(en )?plein air, dehors, exterieur, (au|dans (le|un|les)) parcs?, en exterieur, au soleil, au grand air, nature', pt: 'ao ar livre, (no|num|nos) parques?, ar livre, la fora, area externa, natureza, no sol' },
  indoor: { en: 'indoors?, inside, (when |if )?(it s |it )?(rain(s|ing|y)?)( days?)?, (bad|cold) weather, too (cold|hot) outside, raining', es: 'bajo techo, (si |cuando )?(llueve|lluvia), interior, dias? (de lluvia|lluvios[oa]s?), (esta )?lloviendo, adentro, techad[oa]s?, (si |cuando )?hace (frio|calor), lluvios[oa]s?', fr: '(a l )?interieur, (quand |s )?il pleut, (sous la )?pluie, (jours?|temps) de pluie, mauvais temps, au chaud, a l abri', pt: 'coberto, (se |quando )?(chove|chover|chuva), dias? (de chuva|chuvos[oa]s?), (esta )?chovendo, lugar coberto' },
  date_night: { en: '(for )?(a |first )?date( (nights?|ideas?))?, romantic, (with )?my (girlfriend|boyfriend|wife|husband|partner), anniversary, couples, (with )?my (bf|gf|fiancee?|spouse|hubby), valentine ?s?( day)?', es: '(una )?(primera )?citas?, romantic[oa]s?, (en |con mi )?(pareja|novi[oa]|espos[oa]), aniversario( de (novios|bodas?|pareja))?, parejas, san valentin', fr: 'romantiques?, (en )?amoureux, rendez vous, (sorties?|soirees?|diners?) a deux, avec (ma copine|mon copain|ma femme|mon mari), anniversaire de (mariage|couple|rencontre), (en )?couples?, ma (copine|blonde|femme|cherie), mon (copain|chum|mari|cheri), saint valentin, premier (date|rendez vous)', pt: 'romantic[oa]s?, a dois, casa(l|is), (primeiro encontro|encontro romantico), (com )?(minha |meu )?(namorad[oa]|espos[oa]|marido), dia dos namorados, namorad[oa]s, (aniversario de )?(namoro|casamento), mozao, casalzinho' },
  late_night: { en: 'late( nights?)?, after (midnight|hours), (until|till|open) late, after ?hours, past midnight, midnight, all night( long)?, [1-4] ?am', es: 'hasta tarde, de madrugada, (hasta la )?madrugada, toda la noche, medianoche, trasnoche', fr: 'tard( le soir)?, toute la nuit, (apres )?minuit, jusqu a (tard|l aube), jusqu au bout de la nuit', pt: 'ate tarde, de madrugada, (pela )?madrugada, (a )?noite toda, (depois da )?meia noite, virar a noite', isWish: true },
  low_key: { en: 'low ?key, chill(ed|ing)?, laid ?back, quiet, relax(ed|ing)?, mellow, cozy, cosy, calm, peaceful, easy ?going, not (too )?(loud|crowded|busy), unwind, wind down, to talk', es: 'tranqui(l[oa]s?)?, relajad[oa]s?, relajante, acogedor(es)?, calmad[oa]s?, relaj(arse|arme|arnos|o), sin (mucho )?ruido, para (charlar|platicar|conversar), desestres(ar|arme|arse)', fr: 'tranquilles?, calmes?, detente, pepere, cosy, posee?s?, detendue?s?, paisibles?, reposante?s?, se detendre, pour discuter', pt: 'tranquil[oa]s?, calm[oa]s?, relaxantes?, de boa, aconchegantes?, sossegad[oa]s?, relaxar, suaves?, sussa, de boas, calminh[oa]s?, tranquilinh[oa]s?, (para|pra) conversar, desestressar', isWish: true },
  small_local: { en: 'small, intimate, local, neighbou?rhoods?', es: 'pequen[oa]s?, intim[oa]s?, barrio', fr: 'petite?s?, intimes?, quartier', pt: 'pequen[oa]s?, intim[oa]s?, bairro', isWish: true },
  not_touristy: { en: '(not|non) touristy, no tourists, locals? only, (like )?(a )?locals?', es: 'no turistic[oa]s?, sin turistas', fr: 'pas touristiques?, sans touristes', pt: 'nao turistic[oa]s?, sem turistas', isWish: true },
  grown_crowd: { en: 'grown( up)?s?( folks)?, mature, older crowd, adults?( only)?, 30s, (18|21|[2-6]5|[3-6]0) (plus|and (over|up)), 30 (crowd|older|something), thirty ?(plus|crowd|something), over [3-6]0', es: 'adultos, mayores de [2-6]\\d', fr: 'adultes, plus de [3-6]0 ans', pt: 'adultos, maiores de [2-6]\\d', isWish: true },
  high_energy: { en: 'high energy, lively, wild, energetic, upbeat, buzzing, busy, packed, crowded, crazy', es: 'animad[oa]s?, movid[oa]s?, (con |buen )?ambiente, prendid[oa]s?, loc[oa]s?, llen[oa]s?', fr: 'animee?s?, (bonne )?ambiances?, festi(f|ve)s?, ca bouge', pt: 'animad[oa]s?, agitad[oa]s?, movimentad[oa]s?, bombando, lotad[oa]s?', isWish: true },
  taking_part: { en: '(to|can|and|we|i) play, pick ?up( games?)?', es: 'jugar', fr: 'jouer', pt: 'jogar', isWish: true },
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
  ['jazz', 'blues', 'soul', 'bossa_nova', 'classical', 'opera', 'choir', 'jam_session'],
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
