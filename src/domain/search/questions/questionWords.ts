// The words of a question that say when, where and with whom, and words that are ignored. What the question is about,
// such as jazz, is in `subjectWords.ts`.

/**
 * A row of phrases with the same meaning. All languages are side by side, so that a missing phrase is easy to see.
 *
 * - Phrases are normalized: lower case, without accents or punctuation.
 * - "?", "|" and brackets work as in regular expressions.
 * - If several phrases begin at the same word, the longest one counts.
 */
export type Wording = Readonly<Record<'en' | 'es' | 'fr' | 'pt', string>>;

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
  this_month: {
    en: '(later )?this month, (the )?rest of the month',
    es: '(en )?este mes, (el )?resto del mes',
    fr: 'ce mois( ci)?, (le )?reste du mois, d ici la fin du mois',
    pt: '(n?este|n?esse) mes, (o )?resto do mes',
  },
  next_month: {
    en: '(the )?(next|following) month',
    es: '(el )?proximo mes, (el )?mes (que viene|proximo|entrante)',
    fr: '(le )?mois prochain',
    pt: '(no |o )?proximo mes, (no |o )?mes (que vem|seguinte)',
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

/**
 * Parts of the day. They only count if the query also has a weekday or a word such as "tomorrow". In "jazz night", the
 * word "night" is ignored.
 */
// prettier-ignore
export const DAYPARTS = {
  morning: { en: '(in the )?mornings?', es: '(en|por|de) la manana, mananas', fr: '(le )?matins?, matinee', pt: '(de|pela) manha, manhas?' },
  afternoon: { en: '(in the )?afternoons?', es: '(en|por|de|a) la tarde, tardes?', fr: '(l )?apres midis?', pt: '(a|de) tarde, tardes?' },
  evening: { en: '(at |in the )?(evenings?|nights?|nites?)', es: '(en|por|de) la noche, noches?', fr: '(le )?soirs?', pt: '(a|de) noite, noites?' },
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

/** Words that mean a later weekday than tomorrow, as in "next Thursday" or "jeudi prochain". */
export const NEXT: Wording = {
  en: 'next',
  es: 'proxim[oa], que viene',
  fr: 'prochaine?',
  pt: 'proxim[oa], que vem',
};

/**
 * Words that may follow a day without a month, as in "the 5th with friends". The French "à" isn't one of them, because
 * "un 5 à 7" is a happy hour.
 */
export const AFTER_DAY: Wording = {
  en: 'at, in, on, with, for, near, around, by, after, before, until',
  es: 'en, con, por, para, cerca, desde, antes, despues',
  fr: 'au, aux, avec, pour, dans, chez, pres, apres, avant, vers, entre',
  pt: 'com, no, na, em, pra, perto, depois',
};

/**
 * January is first. Some months need a word such as "in" before them, because they can mean something else. For
 * example, "mars" is March in French, but also part of "Bruno Mars".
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
    en: 'near me, near ?by, near here, close by, close to me, around me, around here, in my area, my area, (in |within )?walking distance, near (my )?(home|house|place|location|hotel), close to home, walkable, around the corner, in (my|the|our) neighbou?rhood, (the )?(nearest|closest), (within|under|less than|up to|max) \\d+ (km|kilomet(er|re)s?|miles?|mi|blocks|min(ute)?s?)( away)?',
    es: 'cerca de mi, cerca de aqui, aqui cerca, cerca, cercan[oa]s?, por aqui, en mi zona, cerca (mio|nuestro), cerca de (mi )?casa, cerquita, por (aca|mi zona|mi casa), aca cerca, en (mi|el) barrio, a poca distancia, (el |la )?mas cercan[oa]s?, (a )?(menos de|hasta|maximo) \\d+ (km|kilometros|cuadras|min(utos)?)',
    fr: 'pres de moi, pres d ici, pres de chez moi, autour de moi, a proximite, dans le coin, par ici, (juste )?a cote( de (moi|chez moi))?, dans (mon|le) quartier, aux alentours, alentour, proche( de (moi|chez moi))?, pas loin, (le |la )?plus proches?, (a )?(moins de|max(imum)?) \\d+ (km|kilometres|min(utes)?)',
    pt: 'perto de mim, perto daqui, aqui perto, perto, por perto, por aqui, na minha area, perto (de|da minha) casa, pertinho, no (meu )?bairro, ao meu redor, proximo (a|de) mim, na regiao, nos arredores, mais proxim[oa]s?, (a )?(menos de|ate|no maximo) \\d+ (km|quilometros|quadras|min(utos)?)',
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
    en: '(things|stuff|something|anything|what|fun things) (to|2) do, what (should|can|could) (i|we) do, what( is| ?s) (on|happening|going on|good|up|popping?), events?, happenings?, activit(y|ies), plans?, (something|somewhere)( (fun|nice|cool|special))?, anything( (fun|good|on))?, where to go, where (should|can) (i|we) go, places? to go, things to see, outings?, (i ?m )?bored, entertainment, surprise me, wyd',
    es: '(cosas |algo )?que hacer, que (puedo|podemos|se puede) hacer, que hay, que (esta )?pasa(ndo)?, eventos?( locales)?, actividad(es)?, plan(es)?, algo( divertido)?, a ?donde ir, donde ir, que (se hace|onda|ver), algun (lugar|sitio|lado), salidas?, panoramas?, ocio, entretenimiento, (estoy )?aburrid[oa]s?, sorprendeme',
    fr: 'que faire, quoi faire, quelque chose, (des )?choses a faire, qu est ce qu on fait, que se passe t il, il se passe quoi, qu est ce qui se passe, qu est ce qu il y a( a faire)?, evenements?, activites?, (idees? de )?sorties?, ou aller, on fait quoi, (quoi|a) voir, (un )?trucs?( a faire)?, bons plans?, loisirs?, divertissements?, (je )?m ennuie, on s ennuie, surprenez moi',
    pt: '(o )?que fazer, coisas (para|pra) fazer, algo( (para|pra) fazer)?, o que (tem|rola|ha|esta (rolando|acontecendo)), eventos?, acontecimentos?, atividades?, programas?, planos?, a?onde ir, (para|pra) onde ir, o que (ta rolando|vai ter|ver), alguma coisa( (para|pra) fazer)?, algum lugar, roles?, rolezinhos?, passeios?, programacao, agenda, lazer, entretenimento, (estou |to )?entediad[oa]s?, (me )?surpreenda( me)?',
  },
  /** The people who come along. */
  company: {
    en: 'friends?, besties?, buddies, crew, (girls|ladies|guys|boys)( s)? (nights?|days?)( out)?, parents?, (mom|mum|mother|dad|father|sister|brother)s?( in law)?, in laws, grand(ma|pa|parents?), cousins?, relatives, visiting family, family (visit(ing)?|in town), visitors?, guests?, strangers, tourists?, out of towners?, room ?mates?, co ?workers?, colleagues?, office, team (outing|building)s?, ((big|large|small) )?groups?( of \\d+)?, myself, by myself, on my own, alone, solo, for one, students?, college( students?)?, (for )?teen(ager)?s?, young people, seniors?, retirees, elderly, my girls, my boys, out of town guests?, (for )?(under|over) (16|18|21)s?, (for )?(up to|under|less than|max) \\d+ (people|guests|persons)',
    es: '(entre )?amig[oa]s?, (noche|tarde|salida) de (chicas|amigas|mujeres|chicos), pib[ea]s, mis (padres|papas|viejos), mama, papa, mi (madre|padre), abuel[oa]s?, herman[oa]s?, mis? (prim|ti)[oa]s?, suegr[oa]s?, visitas?( (familiar|de (la |mi )?familia))?, turistas?, companer[oa]s?( de( la)? (trabajo|oficina))?, colegas?, (en )?grupos?( grandes?)?, sol[oa], estudiantes?, universitari[oa]s?, (para )?adolescentes?, jovenes, jubilad[oa]s?, adultos mayores, tercera edad, mi viej[oa], (la )?gente del (laburo|trabajo), (de )?1?\\d anos, (menores|mayores) de (16|18|21)( anos)?, (para )?(hasta|menos de|maximo) \\d+ personas',
    fr: '(entre )?(amie?s?|potes?), (soirees? )?(entre )?(filles|copines|copains), parents?, mere, maman, pere, papa, grands? parents?, s(oe|œ)urs?, freres?, cousins?, beaux parents, belle (mere|famille), famille en visite, touristes?, collegues?, (en |(un )?grand )?groupe, (tout )?seule?s?, etudiante?s?, (pour )?ad(o|olescent)s?, jeunes, retraitee?s, seniors, personnes agees, (de )?1?\\d ans, (moins|plus) de (16|18|21) ans, (pour )?(jusqu a|moins de|max(imum)?) \\d+ personnes',
    pt: '(entre )?amig[oa]s?, galera, turma, pessoal, malta, (noite|role) das? (meninas|amigas|mulheres), meus pais, mae, pai, vo, av(o|os), irm(a|ao|as|aos), (meus?|minhas?) (prim|ti)[oa]s?, sogr[oa]s?, visita da familia, turistas?, colegas?( de trabalho)?, (em )?grupos?( grandes?)?, sozinh[oa]s?, estudantes?, universitari[oa]s?, (para )?adolescentes?, jove(m|ns), idos[oa]s?, (terceira|melhor) idade, (de )?1?\\d anos, (menores|maiores) de (16|18|21)( anos)?, (para )?(ate|menos de|no maximo) \\d+ pessoas',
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
    en: 'a, an, the, and, or, of, to, for, with, in, at, on, near, around, by, from, is, are, s, re, here, there, any, some, someone, i, i m, we, you, me, my, us, it, that, this, what, which, who, when, where, how, can, could, should, would, will, do, does, vs, versus, x, not, but, be, been, was, am, has, had, having, if, about, than, into, during, through, after, before, until, till, too, very, really, so, just, also, more, every, all, one, ones, other, another, a (couple|few|lot)( of)?, few, kinda?, kinds?, types?, anyone, anybody, everyone, our, your, their, they, he, she, her, him, his, don t, doesn t, can t, ll, ve, d, let s, thats, whats, wheres, wat, wats, wut, sth, smth, u, w, r, 2 do, up for, im, dont, those, called, named, first, two, three, four, five, six, old, young',
    es: 'q, k, pa, un[oa]?s?, el, la, los, las, lo, y, o, de, del, al?, con, para, por, en, cerca( del?)?, es, son, esta, estan, este, hay, algun[oa]?s?, yo, me, mi, nos, se, que, cual(es)?, quien, cuando, donde, a ?donde, como, puedo, podemos, puede, entre, mis, tus?, sus?, nuestr[oa]s?, te, les?, es[eo], esa, es[oa]s, est[eo]s?, estas, muy, mas, tan, tod[oa]s?, otr[oa]s?, si, ya, tambien, pero, sobre, hasta, desde, ser, soy, somos, estoy, estamos, tengo, tenemos, tienen?, haya, sea, sean, pueda, pueden, podria(mos)?, alguien, cada, tipos?, aquel, aquell[oa]s?, llama(d[oa]s?)?, dos, tres, cuatro, cinco, seis, viej[oa]s?',
    fr: 'une?, des?, du, le, la, les, l, d, et, ou, avec, pour, par, en, a, au, aux, dans, pres( de)?, autour( d[eu]?)?, est, sont, c est, ce, cette, il y a, y a t il, y a, quelques?, je, j, moi, on, nous, que, quoi, qu, quels?, quelles?, qui, quand, comment, puis je, peut on, peux, entre, m(on|a|es), t(on|a|es), s(on|a|es), notre, nos, votre, vos, leurs?, ces, cet, s, n, m, t, y, ne, pas, ai, as, avons, avez, ont, suis, sommes, etes, etre, avoir, peut, pouvons, pouvez, pourrais, pourrait, tres, trop, plus, moins, aussi, tout(e|es)?, tous, autres?, chez, sur, vers, jusqu, si, comme, quelqu un, appelle, appelee?s?, nommee?s?, deux, trois, quatre, cinq, six, vieux, vieille?s?',
    pt: 'q, oq, p, c, uma?, uns, umas, o, os, a, as, e, ou, d[eoa]s?, com, para, pra, por, em, n[oa]s?, num, numa, perto( d[eoa])?, sao, este, esta, tem, tendo, algum, alguma, eu, me, mim, nos, que, qual, quais, quem, quando, onde, aonde, como, posso, podemos, da pra, entre, meus?, minhas?, seus?, suas?, noss[oa]s?, iss?to, isso, ess[ea]s?, estes, estas, aos?, pel[oa]s?, pros?, muito, mais, tambem, tod[oa]s?, outr[oa]s?, ja, so, mas, sobre, ate, desde, ser, sou, somos, estou, to, ta, estamos, tenho, temos, vai, vou, vao, pode(m|ria)?, alguem, algu(ns|mas), cada, tipos?, aquel[ea]s?, chama(d[oa]s?)?, dois, duas, quatro, cinco, seis, velh[oa]s?',
  },
  asking: {
    en: 'in (english|spanish|french|portuguese), go, going, get, have, want, wanna, need, like, look, looking, find, search, show, see, take, happening, things?, stuff, places?, spots?, scenes?, active, play, recommend\\w*, suggest\\w*, ideas?, shows? (me|us|the), people, (for )?beginners?, bring, playing, grab, cit(y|ies), town, area, check out, hang ?out, listen, hear, went, think, know, tell, help, please, pls, hey, hi, hello, thanks, try, visit(ing)?, explore, discover, enjoy, spend, join, attend, meet, recs?, experiences?, options?, hang, chat, make, buy, work(ing)?, sit, bring(ing)?, taking, doing, downtown, goes, help me, showing, streaming',
    es: 'en (ingles|espanol|frances|portugues), quiero, queremos, busco, buscar, buscamos, encontrar, ver, viendo, ir, voy, vamos, tomar, hacer, cosas?, lugar(es)?, sitios?, zona, recomienda\\w*, recomendacion(es)?, ideas?, gente, llevo, llevar, (para )?principiantes?, ciudad, jueg(a|an|ue|uen), practicar, escuchar, oir, necesit[oa](mos)?, quisiera, gustaria, ganas( de)?, conocer, visitar, probar, disfrutar, pasar(la)?( bien)?, vaya, van, hace[nr]?, hacemos, dime, ayuda, hola, gracias, por favor, porfa(vor)?, experiencias?, opciones, estudios?, tocan?, comprar, sentarse, traer, (en )?el centro, (con )?(buena )?onda, ayuda(r|me), pas[ae]n?, pon(en?|gan?), transmit[ea]n?, echan',
    fr: 'en (anglais|espagnol|francais|portugais), veux, voudrais, aimerais, rencontrer, cherche, chercher, trouver, voir, regarder, aller, boire, prendre, faire, choses?, lieux?, endroits?, coins?, conseil\\w*, idees?, gens, emmener, (pour )?debutante?s?, ville, jou(e|ent), pratiquer, ecouter, envie( de)?, besoin( de)?, fait, fais(ons)?, passe(r|nt)?, visiter, decouvrir, profiter, tester, essayer, emmene, recommand\\w*, bonjour, salut, merci, svp, stp, s il (vous|te) plait, experiences?, acheter, amener, (en )?centre ville, aider, aidez, diffus(e|ent|er), retransmet(tent)?',
    pt: 'em (ingles|espanhol|frances|portugues), rola, rolando, quero, queremos, procuro, procurar, achar, encontrar, ver, ir, vamos, tomar, fazer, coisas?, lugar(es)?, recomend\\w*, dicas?, ideias?, gente, pessoas, levar, (para )?iniciantes?, cidade, jogam?, praticar, ouvir, escutar, quer(o|em|ia)?, gostaria, preciso, vontade( de)?, passa(r|m|ndo)?, conhecer, visitar, provar, curtir, aproveitar, faz(em)?, indica(r|cao|coes)?, alguem indica, oi, ola, obrigad[oa], por favor, pfv, experiencias?, opcoes, comprar, tocam?, trazer, (no )?centro, ajuda(r)?, transmit(em?|indo)',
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

// prettier-ignore
export const EXCEPT: Wording = {
  en: '(that )?(are not|aren t|is not|isn t), not, no, non, without, except, other than, besides',
  es: 'sin, que no sean?, excepto, menos', fr: 'sans, sauf, pas de', pt: 'sem, menos, exceto',
};

// prettier-ignore
export const RECOMMENDATION: Wording = {
  en: 'best, good, top, recommend\\w*, suggest\\w*, should i, where to go, worth',
  es: 'mejor(es)?, buen[oa]s?, recomienda\\w*, recomendacion(es)?, donde ir',
  fr: 'meilleure?s?, bon(ne)?s?, conseil\\w*, ou aller',
  pt: 'melhor(es)?, bo[nm]s?, recomend\\w*, dicas?, onde ir',
};

// prettier-ignore
export const WATCHING: Wording = {
  en: 'watch(ing)?, (watch|viewing) part(y|ies), (showing|screening) the (game|match|fight)s?, public viewing, where to watch, (on )?big screens?, fan zones?, game ?days?, (on|with) tvs?',
  es: 'donde (puedo |podemos )?ver( (el|los))?( partidos?)?, (fiestas? para )?ver (el |los |un |la )?(partidos?|futbol|liga), (donde )?(pas[ae]n|pon(en|gan)|transmit[ea]n) (el|los) partidos?, partidos? en grupo, zonas? de (aficionados|fans), pantallas? gigantes?, con (pantallas|teles?), en la tele, (ver|mirar) (la (pelea|final)|(el |los )?(partidos?|clasico|derbi))',
  fr: 'matchs? entre (supporters|partisans), zones? de partisans, ou (regarder|voir)( (le|un))?( matchs?)?, (regarder|voir) (le |un |les |du )?(matchs?|foot), diffus(e|ent|er) (le|les) matchs?, soirees? de visionnement, (sur )?(grand )?ecran( geant)?s?, (re)?diffusions? (du|des) matchs?, retransmissions?, a la tele, (regarder|voir) (la finale|le derby)',
  pt: 'jogos? em grupo, assistir, onde (ver|assistir)( (o|os))?( jogos?)?, (festas? para )?(ver|assistir) (o |os |um )?(jogos?|futebol), (passa|passam|passando|transmitem?) (o|os) jogos?, (no )?telao, (assistir|ver) (ao|a|aos) (jogos?|final|futebol|luta|classico), onde (vai passar|passam?) (o|os) jogos?, transmiss(ao|oes)( do jogo)?, (na|com) tv',
};

// prettier-ignore
export const SUPPORTERS: Wording = {
  en: 'fans?, supporters?, (cheer(ing)?|root(ing)?) for', es: 'hinchas?, hinchada, aficion(ados)?', fr: 'supporte(u)?rs?, partisans', pt: 'torcida, torcedor(es)?, adeptos',
};
