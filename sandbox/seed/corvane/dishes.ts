/*
 * Holds the menu of a restaurant chain as plain data: one exported array per category, plus two
 * lookup tables. There is no logic here, so whoever reads the data does the splitting and the
 * lookups. Texts are cut at "|" and picked by position. The space-separated words of `inside` lead
 * to labels in `ingredients`, and some of the words in `tags` lead to `filterTags`. Both tables
 * are keyed by plain `string`, so these links rest on equal spelling alone and the compiler does
 * not check them. The import is a type and is gone at run time.
 */
import type { Allergens } from '../facts'

/** A dish of the restaurant chain; texts are Danish, English, Norwegian and German, parted by "|". */
export interface ChainDish {
  /**
   * Unique across all the category arrays, not just within one, so a dish can be found by `id`
   * alone. Suffixes keep it so: `chicken` is the burger, while `chicken-wrap`, `chicken-bowl` and
   * `chicken-plate` are other dishes. The type does not enforce this, and a repeated id would
   * compile. Ids also overlap with the keys of the lookup tables: `cheese` is a burger here and an
   * ingredient there, `remoulade` is both a dip and an ingredient, and `fish` is both a burger and
   * a tag. A word therefore needs its context before it is looked up.
   */
  id: string
  /**
   * A bare name with no folder or extension. It does not follow from `id`: the dish `cheese` has
   * `burger-double` and `lemonade` has `cordial`, so renaming one leaves the other as it is. It is
   * not unique either. `muskox` and `reindeer` share `burger-game`, so the field cannot serve as a
   * key, and changing that image changes both dishes. The type requires the field, but as it is a
   * plain string, a misspelt name still compiles and shows up only when the picture is looked up.
   */
  picture: string
  /**
   * A whole number in every entry, from 6 for `ketchup` to 169 for `steak`, though the type would
   * accept fractions. A dish has this one price wherever it is served, as there is no field for a
   * price per country or per size. It covers the portion as named: 49 for `nuggets` buys nine
   * pieces, not one. A bottle's deposit has no amount in this data; `water` states 22 and merely
   * sets `isBottle`.
   */
  kroner: number
  /**
   * The parts are read by position: 'Bøf med pommes frites|Steak and fries|Biff med pommes
   * frites|Steak mit Pommes' split at "|" has 'Steak and fries' at index 1 and 'Steak mit Pommes'
   * at index 3. Dishes with `only` stop early: `gravy` has two parts and `reindeer` three, so
   * index 3 is undefined for them. A dish without `only` has all four. Equal texts are repeated
   * rather than skipped, as in `ketchup`, because a gap would shift the later languages. There is
   * no escape for "|", so it cannot occur inside a text.
   */
  name: string
  /**
   * Has as many parts as `name` in the same dish, so one language index serves both: `reindeer`
   * has three in each, `pork` two in each. Units and decimal signs are written into each text.
   * `beer` reads '4,6 %' in Danish but '4.6%' in English, and its '33 cl' becomes '0,33 l' in
   * German, so a new size or strength must be edited in every part. This is prose and does not
   * mirror `inside`: the text of `fish` names pickled cabbage that `inside` lacks, while `classic`
   * lists lettuce that the text leaves out.
   */
  about: string
  /**
   * Required, so even a drink with next to nothing states a number: 1 for `water`, 2 for
   * `cola-light`. The highest is 1050, for `ribs`. The figure stands for the dish as listed and is
   * not split by ingredient, so when a guest leaves the bacon out of `bacon`, nothing in this data
   * tells how far 760 should drop. Both this and `kroner` are plain numbers, so swapping them in
   * an entry would compile; for `barbecue` the pair is 82 kroner and 810 kcal.
   */
  kcal: number
  /**
   * Letters run together with no separator, unlike `inside` and `tags`, so it is read letter by
   * letter and not split at spaces. Their order is not fixed: `ribs` has 'ucs' but `wings` has
   * 'sc', so comparing whole strings would miss matches. `fries` and `cola` are among the dishes
   * without the field, which makes it undefined there and calls for a check before reading. The
   * letters cover the whole dish. Nothing ties a letter to one ingredient, so leaving out
   * something from `inside` gives no ground for dropping a letter.
   */
  contains?: Allergens
  /** Standard ingredients that can be left out. */
  inside?: string
  /**
   * Space-separated words, not all of them filters: `popular` and `new` have no entry in
   * `filterTags`, so looking them up gives undefined. 'chicken hot' on `hot-chicken` yields the
   * filter ids 4 and 7, while 'chicken popular' on `chicken` yields just 4. No tag implies
   * another. Vegan food lists `vegetarian` as well, as `garden` does, so that a match by word
   * finds it under both. `beef` reaches further than the word: its English label is 'Meat', and
   * `muskox` and `reindeer` carry it too.
   */
  tags?: string
  /** Countries that serve it; absent: all. */
  only?: readonly number[]
}

/** Ingredients by the word that dishes name them with. */
export const ingredients: Record<string, string> = {
  lettuce: 'Salat|Lettuce|Salat|Salat',
  tomato: 'Tomat|Tomato|Tomat|Tomate',
  pickles: 'Syltet agurk|Pickles|Sylteagurk|Gewürzgurke',
  onion: 'Rødløg|Red onion|Rødløk|Rote Zwiebel',
  crisps: 'Ristede løg|Crispy onions|Sprøstekt løk|Röstzwiebeln',
  cheese: 'Cheddar|Cheddar|Cheddar|Cheddar',
  bacon: 'Bacon|Bacon|Bacon|Bacon',
  dressing: 'Husets dressing|House dressing|Husets dressing|Haussoße',
  mayo: 'Mayonnaise|Mayonnaise|Majones|Mayonnaise',
  barbecue: 'Barbecuesauce|Barbecue sauce|Barbecuesaus|Barbecuesoße',
  slaw: 'Coleslaw|Coleslaw|Coleslaw|Krautsalat',
  avocado: 'Avocado|Avocado|Avokado|Avocado',
  jalapeno: 'Jalapeño|Jalapeño|Jalapeño|Jalapeño',
  herbs: 'Urtecreme|Herb cream|Urtekrem|Kräutercreme',
  remoulade: 'Remoulade|Remoulade|Remulade|Remoulade',
  croutons: 'Croutoner|Croutons|Krutonger|Croûtons',
  egg: 'Æg|Egg|Egg|Ei',
  feta: 'Feta|Feta|Feta|Feta',
  olives: 'Oliven|Olives|Oliven|Oliven',
  cucumber: 'Agurk|Cucumber|Agurk|Gurke',
  curry: 'Karrydressing|Curry dressing|Karridressing|Currydressing',
  gravy: 'Brun sovs|Gravy|Brun saus|Braune Soße',
  beetroot: 'Rødbeder|Beetroot|Rødbeter|Rote Bete',
  chillimayo: 'Chilimayo|Chilli mayo|Chilimajones|Chilimayo',
}

/**
 * Every burger has `inside`, and each word there must be a key of `ingredients`. In `barbecue`,
 * 'slaw cheese barbecue crisps' leads to the English labels Coleslaw, Cheddar, Barbecue sauce and
 * Crispy onions. A new word needs its entry in that table too, or the lookup gives undefined.
 * Patty and bun are not listed, as they cannot be left out. Three of the 13 burgers are limited by
 * `only`: country 101 gets 12, with `gravy` and `muskox`; 100 gets 11, with `gravy`; 103 gets 11,
 * with `reindeer`; a country named in none of them gets the other 10.
 */
export const burgers: ChainDish[] = [
  {
    id: 'classic',
    picture: 'burger-classic',
    kroner: 69,
    kcal: 640,
    contains: 'gmeut',
    inside: 'lettuce tomato pickles cheese dressing',
    tags: 'beef popular',
    name: 'Classic burger|Classic burger|Classic burger|Classic Burger',
    about:
      'Hakket oksekød, cheddar, tomat, syltede agurker og husets dressing i brioche.|Ground beef, cheddar, tomato, pickles and our own dressing in brioche.|Kvernet storfekjøtt, cheddar, tomat, sylteagurk og husets dressing i brioche.|Rinderhack, Cheddar, Tomate, Gewürzgurken und unsere Haussoße im Briochebrötchen.',
  },
  {
    id: 'cheese',
    picture: 'burger-double',
    kroner: 85,
    kcal: 890,
    contains: 'gmeut',
    inside: 'lettuce pickles cheese dressing',
    tags: 'beef',
    name: 'Dobbelt cheeseburger|Double cheeseburger|Dobbel cheeseburger|Doppelter Cheeseburger',
    about:
      'To bøffer, dobbelt cheddar, sprød salat og syltede agurker.|Two patties, double cheddar, crisp lettuce and pickles.|To burgere, dobbel cheddar, sprø salat og sylteagurk.|Zwei Pattys, doppelter Cheddar, knackiger Salat und Gewürzgurken.',
  },
  {
    id: 'bacon',
    picture: 'burger-bacon',
    kroner: 79,
    kcal: 760,
    contains: 'gmeu',
    inside: 'lettuce cheese bacon mayo',
    tags: 'beef',
    name: 'Baconburger|Bacon burger|Baconburger|Baconburger',
    about:
      'Sprød bacon, smeltet cheddar og røget mayonnaise på saftigt oksekød.|Crisp bacon, melted cheddar and smoked mayonnaise on juicy beef.|Sprøtt bacon, smeltet cheddar og røkt majones på saftig storfekjøtt.|Knuspriger Bacon, geschmolzener Cheddar und Rauchmayonnaise auf saftigem Rind.',
  },
  {
    id: 'barbecue',
    picture: 'burger-barbecue',
    kroner: 82,
    kcal: 810,
    contains: 'gmeutc',
    inside: 'slaw cheese barbecue crisps',
    tags: 'beef',
    name: 'Barbecueburger|Barbecue burger|Barbecueburger|Barbecue-Burger',
    about:
      'Røget barbecuesauce, coleslaw, cheddar og ristede løg.|Smoky barbecue sauce, coleslaw, cheddar and crispy onions.|Røkt barbecuesaus, coleslaw, cheddar og sprøstekt løk.|Rauchige Barbecuesoße, Krautsalat, Cheddar und Röstzwiebeln.',
  },
  {
    id: 'truffle',
    picture: 'burger-truffle',
    kroner: 95,
    kcal: 780,
    contains: 'gme',
    inside: 'lettuce cheese mayo',
    tags: 'beef new',
    name: 'Trøffelburger|Truffle burger|Trøffelburger|Trüffelburger',
    about:
      'Stegte svampe, lagret ost og trøffelmayo på tyk oksebøf.|Fried mushrooms, aged cheese and truffle mayo on a thick beef patty.|Stekt sopp, lagret ost og trøffelmajones på tykk burger.|Gebratene Pilze, gereifter Käse und Trüffelmayo auf dickem Rindspatty.',
  },
  {
    id: 'gravy',
    picture: 'burger-gravy',
    kroner: 89,
    kcal: 850,
    contains: 'gmuc',
    inside: 'gravy pickles beetroot crisps',
    tags: 'beef',
    only: [100, 101, 102, 109],
    name: 'Bøfsandwich|Danish gravy burger',
    about:
      'Som ved pølsevognen: hakkebøf, brun sovs, rødbeder, agurkesalat og masser af ristede løg.|As at the old sausage stand: beef, gravy, beetroot, pickled cucumber and plenty of crispy onions.',
  },
  {
    id: 'muskox',
    picture: 'burger-game',
    kroner: 109,
    kcal: 720,
    contains: 'gmu',
    inside: 'lettuce crisps',
    tags: 'beef new',
    only: [101],
    name: 'Moskusburger|Muskox burger',
    about:
      'Moskusokse fra Kangerlussuaq med sortebærsyltetøj og ristede løg i mørkt brød.|Muskox from Kangerlussuaq with crowberry jam and crispy onions in dark bread.',
  },
  {
    id: 'reindeer',
    picture: 'burger-game',
    kroner: 99,
    kcal: 710,
    contains: 'gmu',
    inside: 'lettuce crisps',
    tags: 'beef new',
    only: [103],
    name: 'Rensdyrburger|Reindeer burger|Reinsdyrburger',
    about:
      'Rensdyr med tyttebær og ristede løg.|Reindeer with lingonberries and crispy onions.|Reinsdyr med tyttebær og sprøstekt løk i mørkt brød.',
  },
  {
    id: 'chicken',
    picture: 'burger-chicken',
    kroner: 76,
    kcal: 680,
    contains: 'gmeu',
    inside: 'lettuce tomato mayo',
    tags: 'chicken popular',
    name: 'Sprød kyllingeburger|Crispy chicken burger|Sprø kyllingburger|Knuspriger Chickenburger',
    about:
      'Hel kyllingefilet i sprød panering med tomat, salat og mayonnaise.|A whole chicken fillet in a crisp coating with tomato, lettuce and mayonnaise.|Hel kyllingfilet i sprø panering med tomat, salat og majones.|Ganzes Hähnchenfilet in knuspriger Panade mit Tomate, Salat und Mayonnaise.',
  },
  {
    id: 'hot-chicken',
    picture: 'burger-chicken-hot',
    kroner: 79,
    kcal: 700,
    contains: 'gmeu',
    inside: 'lettuce jalapeno chillimayo',
    tags: 'chicken hot',
    name: 'Stærk kyllingeburger|Hot chicken burger|Sterk kyllingburger|Scharfer Chickenburger',
    about:
      'Chilimarineret kylling, jalapeño og chilimayo. Den bider fra sig.|Chilli-marinated chicken, jalapeño and chilli mayo. It bites back.|Chilimarinert kylling, jalapeño og chilimajones. Den biter fra seg.|In Chili mariniertes Hähnchen, Jalapeños und Chilimayo. Mit Biss.',
  },
  {
    id: 'fish',
    picture: 'burger-fish',
    kroner: 75,
    kcal: 590,
    contains: 'gmefu',
    inside: 'lettuce remoulade',
    tags: 'fish',
    name: 'Fiskeburger|Fish burger|Fiskeburger|Fischburger',
    about:
      'Paneret torskefilet, syltet kål og hjemmerørt remoulade.|Breaded cod, pickled cabbage and home-made remoulade.|Panert torskefilet, syltet kål og hjemmelaget remulade.|Panierter Kabeljau, eingelegter Kohl und hausgemachte Remoulade.',
  },
  {
    id: 'garden',
    picture: 'burger-garden',
    kroner: 72,
    kcal: 540,
    contains: 'gst',
    inside: 'lettuce tomato avocado onion herbs',
    tags: 'vegan vegetarian',
    name: 'Havens burger|Garden burger|Hagens burger|Gartenburger',
    about:
      'Kikærtebøf, avocado, tomat, rødløg og urtecreme. Helt uden dyr.|Chickpea patty, avocado, tomato, red onion and herb cream. Entirely plant-based.|Kikertburger, avokado, tomat, rødløk og urtekrem. Helt plantebasert.|Kichererbsenpatty, Avocado, Tomate, rote Zwiebeln und Kräutercreme. Rein pflanzlich.',
  },
  {
    id: 'halloumi',
    picture: 'burger-halloumi',
    kroner: 74,
    kcal: 650,
    contains: 'gm',
    inside: 'lettuce tomato herbs',
    tags: 'vegetarian',
    name: 'Halloumiburger|Halloumi burger|Halloumiburger|Halloumiburger',
    about:
      'Grillet halloumi, tomat og mynteyoghurt i surdejsbolle.|Grilled halloumi, tomato and mint yoghurt in a sourdough bun.|Grillet halloumi, tomat og mynteyoghurt i surdeigsbrød.|Gegrillter Halloumi, Tomate und Minzjoghurt im Sauerteigbrötchen.',
  },
]

/**
 * Wraps are kept here too, told apart only by their ids, pictures and texts. `toast` is the one
 * entry without `inside`, so the field must be checked before it is split; the others name three
 * or four ingredients each. None has `only`, so all seven are served everywhere and need all four
 * languages. The words in `inside` are keys, not labels, and can mislead: `curry` stands for curry
 * dressing and `crisps` for crispy onions. The array is not read-only, and importers share it, so
 * sorting or filtering in place would change the menu for all of them; work on a copy.
 */
export const sandwiches: ChainDish[] = [
  {
    id: 'club',
    picture: 'sandwich-club',
    kroner: 89,
    kcal: 720,
    contains: 'gmeu',
    inside: 'lettuce tomato bacon mayo',
    tags: 'chicken popular',
    name: 'Clubsandwich|Club sandwich|Club sandwich|Club-Sandwich',
    about:
      'Stegt kylling, bacon, tomat og karrymayo mellem ristede skiver.|Roast chicken, bacon, tomato and curry mayo between toasted slices.|Stekt kylling, bacon, tomat og karrimajones mellom ristede skiver.|Gebratenes Hähnchen, Bacon, Tomate und Currymayo zwischen gerösteten Scheiben.',
  },
  {
    id: 'curry-sandwich',
    picture: 'sandwich-curry',
    kroner: 72,
    kcal: 560,
    contains: 'gmeuc',
    inside: 'lettuce tomato curry',
    tags: 'chicken',
    name: 'Sandwich med karrykylling|Curry chicken sandwich|Sandwich med karrikylling|Sandwich mit Curryhähnchen',
    about:
      'Kyllingesalat med karry og æble i grovbolle.|Chicken salad with curry and apple in a wholegrain bun.|Kyllingsalat med karri og eple i grovt brød.|Hähnchensalat mit Curry und Apfel im Körnerbrötchen.',
  },
  {
    id: 'beef-sandwich',
    picture: 'sandwich-beef',
    kroner: 84,
    kcal: 610,
    contains: 'gmeu',
    inside: 'lettuce remoulade pickles crisps',
    tags: 'beef',
    name: 'Roastbeefsandwich|Roast beef sandwich|Roastbiffsandwich|Roastbeef-Sandwich',
    about:
      'Rosa roastbeef, remoulade, peberrod og ristede løg på rugbrød.|Pink roast beef, remoulade, horseradish and crispy onions on rye.|Rosa roastbiff, remulade, pepperrot og sprøstekt løk på rugbrød.|Rosa Roastbeef, Remoulade, Meerrettich und Röstzwiebeln auf Roggenbrot.',
  },
  {
    id: 'tuna-sandwich',
    picture: 'sandwich-tuna',
    kroner: 72,
    kcal: 520,
    contains: 'gmefu',
    inside: 'lettuce tomato cucumber',
    tags: 'fish',
    name: 'Tunsandwich|Tuna sandwich|Tunfisksandwich|Thunfisch-Sandwich',
    about:
      'Tunsalat med citron og kapers, agurk og tomat.|Tuna salad with lemon and capers, cucumber and tomato.|Tunfisksalat med sitron og kapers, agurk og tomat.|Thunfischsalat mit Zitrone und Kapern, Gurke und Tomate.',
  },
  {
    id: 'toast',
    picture: 'sandwich-toast',
    kroner: 59,
    kcal: 540,
    contains: 'gmu',
    tags: '',
    name: 'Toast med ost og skinke|Ham and cheese toastie|Toast med ost og skinke|Schinken-Käse-Toast',
    about:
      'Grillet gylden med masser af smeltet ost.|Grilled golden with plenty of melted cheese.|Grillet gyllen med masse smeltet ost.|Goldbraun gegrillt mit viel geschmolzenem Käse.',
  },
  {
    id: 'chicken-wrap',
    picture: 'wrap-chicken',
    kroner: 75,
    kcal: 580,
    contains: 'gmeu',
    inside: 'lettuce tomato cheese dressing',
    tags: 'chicken',
    name: 'Kyllingewrap|Chicken wrap|Kyllingwrap|Hähnchenwrap',
    about:
      'Sprød kylling, salat, tomat og ranchdressing i varm tortilla.|Crispy chicken, lettuce, tomato and ranch dressing in a warm tortilla.|Sprø kylling, salat, tomat og ranchdressing i varm tortilla.|Knuspriges Hähnchen, Salat, Tomate und Ranchdressing in warmer Tortilla.',
  },
  {
    id: 'falafel-wrap',
    picture: 'wrap-falafel',
    kroner: 72,
    kcal: 530,
    contains: 'gt',
    inside: 'lettuce tomato onion herbs',
    tags: 'vegan vegetarian',
    name: 'Falafelwrap|Falafel wrap|Falafelwrap|Falafel-Wrap',
    about:
      'Sprøde falafler, syltede rødløg og hummus.|Crisp falafel, pickled red onion and hummus.|Sprø falafel, syltet rødløk og hummus.|Knusprige Falafel, eingelegte rote Zwiebeln und Hummus.',
  },
]

/**
 * Bowls belong here as well. The `glutenfree` tag is set by hand and cannot be worked out from
 * `contains`. Three of the six carry it, `greek`, `steak-salad` and `chicken-bowl`, and none of
 * those has the letter g. Yet `salmon-bowl` with 'fst' and `falafel-bowl` with 't' also lack that
 * letter and do not have the tag, so selecting by the missing letter would return five dishes
 * instead of three. When `contains` changes, check the tag along with it. Every entry has
 * `inside`, but it need not hold all that the text names: `greek` mentions tomato without offering
 * to leave it out.
 */
export const salads: ChainDish[] = [
  {
    id: 'caesar',
    picture: 'salad-caesar',
    kroner: 95,
    kcal: 520,
    contains: 'gmefu',
    inside: 'croutons egg tomato dressing',
    tags: 'chicken popular',
    name: 'Cæsarsalat med kylling|Chicken Caesar salad|Cæsarsalat med kylling|Caesar Salad mit Hähnchen',
    about:
      'Romainesalat, grillet kylling, æg, parmesan og sprøde croutoner.|Romaine, grilled chicken, egg, parmesan and crisp croutons.|Romanosalat, grillet kylling, egg, parmesan og sprø krutonger.|Römersalat, gegrilltes Hähnchen, Ei, Parmesan und knusprige Croûtons.',
  },
  {
    id: 'greek',
    picture: 'salad-greek',
    kroner: 82,
    kcal: 390,
    contains: 'm',
    inside: 'feta olives cucumber onion',
    tags: 'vegetarian glutenfree',
    name: 'Græsk salat|Greek salad|Gresk salat|Griechischer Salat',
    about:
      'Feta, oliven, agurk, tomat og oregano i god olie.|Feta, olives, cucumber, tomato and oregano in good oil.|Feta, oliven, agurk, tomat og oregano i god olje.|Feta, Oliven, Gurke, Tomate und Oregano in gutem Öl.',
  },
  {
    id: 'steak-salad',
    picture: 'salad-steak',
    kroner: 109,
    kcal: 480,
    contains: 'mu',
    inside: 'tomato cucumber onion',
    tags: 'beef glutenfree',
    name: 'Salat med oksestrimler|Steak salad|Salat med storfestrimler|Salat mit Rinderstreifen',
    about:
      'Rosa stegte oksestrimler, majs, radiser og sennepsvinaigrette.|Pink strips of beef, sweetcorn, radishes and mustard vinaigrette.|Rosa stekte storfestrimler, mais, reddiker og sennepsvinaigrette.|Rosa gebratene Rinderstreifen, Mais, Radieschen und Senfvinaigrette.',
  },
  {
    id: 'salmon-bowl',
    picture: 'bowl-salmon',
    kroner: 109,
    kcal: 610,
    contains: 'fst',
    inside: 'avocado cucumber',
    tags: 'fish new',
    name: 'Laksebowl|Salmon bowl|Laksebowl|Lachs-Bowl',
    about:
      'Marineret laks, sushiris, avocado, edamame og mango med sesam.|Marinated salmon, sushi rice, avocado, edamame and mango with sesame.|Marinert laks, sushiris, avokado, edamame og mango med sesam.|Marinierter Lachs, Sushireis, Avocado, Edamame und Mango mit Sesam.',
  },
  {
    id: 'chicken-bowl',
    picture: 'bowl-chicken',
    kroner: 99,
    kcal: 640,
    contains: 'mu',
    inside: 'avocado onion chillimayo',
    tags: 'chicken glutenfree',
    name: 'Kyllingebowl|Chicken bowl|Kyllingbowl|Hähnchen-Bowl',
    about:
      'Grillet kylling, ris, sorte bønner, majs, avocado og chilimayo.|Grilled chicken, rice, black beans, sweetcorn, avocado and chilli mayo.|Grillet kylling, ris, svarte bønner, mais, avokado og chilimajones.|Gegrilltes Hähnchen, Reis, schwarze Bohnen, Mais, Avocado und Chilimayo.',
  },
  {
    id: 'falafel-bowl',
    picture: 'bowl-falafel',
    kroner: 92,
    kcal: 570,
    contains: 't',
    inside: 'avocado tomato cucumber',
    tags: 'vegan vegetarian',
    name: 'Falafelbowl|Falafel bowl|Falafelbowl|Falafel-Bowl',
    about:
      'Falafel, quinoa, bønner, majs og tahindressing.|Falafel, quinoa, beans, sweetcorn and tahini dressing.|Falafel, quinoa, bønner, mais og tahinidressing.|Falafel, Quinoa, Bohnen, Mais und Tahindressing.',
  },
]

/**
 * No plate has `inside`, so there is nothing to leave out, and what comes with the dish, such as
 * fries or peas, is named only in the text. `pork` is the one entry with `only`: countries 100,
 * 101, 102 and 109 get all seven plates, others six, and its texts stop after English. Its sole
 * tag is `popular`, which is not a filter, so it matches none of the words in `filterTags`. The
 * four names of `fish-chips` look alike but are not: the German one has a capital C in 'Chips', so
 * the parts should not be merged.
 */
export const plates: ChainDish[] = [
  {
    id: 'steak',
    picture: 'plate-steak',
    kroner: 169,
    kcal: 890,
    contains: 'm',
    tags: 'beef glutenfree',
    name: 'Bøf med pommes frites|Steak and fries|Biff med pommes frites|Steak mit Pommes',
    about:
      '200 g hereford, kryddersmør, pommes frites og salat.|200 g Hereford steak, herb butter, fries and salad.|200 g hereford, kryddersmør, pommes frites og salat.|200 g Hereford-Steak, Kräuterbutter, Pommes und Salat.',
  },
  {
    id: 'schnitzel',
    picture: 'plate-schnitzel',
    kroner: 139,
    kcal: 940,
    contains: 'gmef',
    tags: '',
    name: 'Wienerschnitzel|Wiener schnitzel|Wienerschnitzel|Wiener Schnitzel',
    about:
      'Smørstegt og sprød, med ærter, citron og pommes frites.|Fried in butter until crisp, with peas, lemon and fries.|Smørstekt og sprø, med erter, sitron og pommes frites.|In Butter knusprig gebraten, mit Erbsen, Zitrone und Pommes.',
  },
  {
    id: 'pork',
    picture: 'plate-pork',
    kroner: 129,
    kcal: 980,
    contains: 'gm',
    tags: 'popular',
    only: [100, 101, 102, 109],
    name: 'Stegt flæsk med persillesovs|Crisp pork with parsley sauce',
    about:
      'Danmarks nationalret: sprødt flæsk, hvide kartofler og sovs ad libitum.|The national dish of Denmark: crisp pork belly, potatoes and parsley sauce.',
  },
  {
    id: 'patty',
    picture: 'plate-patty',
    kroner: 119,
    kcal: 820,
    contains: 'gmu',
    tags: 'beef',
    name: 'Hakkebøf med bløde løg|Beef patty with soft onions|Karbonade med løk|Hacksteak mit Schmorzwiebeln',
    about:
      'Brun sovs, kartofler, syltede rødbeder og bløde løg.|Gravy, potatoes, pickled beetroot and soft onions.|Brun saus, poteter, syltede rødbeter og myk løk.|Braune Soße, Kartoffeln, eingelegte Rote Bete und weiche Zwiebeln.',
  },
  {
    id: 'fish-chips',
    picture: 'plate-fish',
    kroner: 119,
    kcal: 860,
    contains: 'gefu',
    tags: 'fish',
    name: 'Fish and chips|Fish and chips|Fish and chips|Fish and Chips',
    about:
      'Torsk i øldej, tykke pommes frites, citron og remoulade.|Cod in beer batter, thick-cut chips, lemon and remoulade.|Torsk i ølrøre, tykke pommes frites, sitron og remulade.|Kabeljau im Bierteig, dicke Pommes, Zitrone und Remoulade.',
  },
  {
    id: 'ribs',
    picture: 'plate-ribs',
    kroner: 149,
    kcal: 1050,
    contains: 'ucs',
    tags: 'glutenfree',
    name: 'Spareribs|Spare ribs|Spareribs|Spareribs',
    about:
      'Langtidsstegte og glaserede, med coleslaw og pommes frites.|Slow-cooked and glazed, with coleslaw and fries.|Langtidsstekte og glaserte, med coleslaw og pommes frites.|Langsam gegart und glasiert, mit Krautsalat und Pommes.',
  },
  {
    id: 'chicken-plate',
    picture: 'plate-chicken',
    kroner: 125,
    kcal: 760,
    contains: 'm',
    tags: 'chicken glutenfree',
    name: 'Grillet kyllingebryst|Grilled chicken breast|Grillet kyllingbryst|Gegrillte Hähnchenbrust',
    about:
      'Med urtesmør, salat og pommes frites.|With herb butter, salad and fries.|Med urtesmør, salat og pommes frites.|Mit Kräuterbutter, Salat und Pommes.',
  },
]

/**
 * The number of pieces is part of the name, not a field: 8 for `rings`, 9 for `nuggets` and
 * `wings`, 6 for `cheese-sticks`. Changing a portion means editing it in all four languages and
 * then looking at `kroner` and `kcal`, which do not follow by themselves. The free dip with
 * `nuggets` and `wings` is likewise stated only in their `about` texts; no field marks the offer,
 * so it cannot be read from the data without going through prose. `fries`, `sweet-fries` and
 * `side-salad` have no `contains`. The side `coleslaw` is a dish of its own, apart from the
 * ingredient `slaw`.
 */
export const sides: ChainDish[] = [
  {
    id: 'fries',
    picture: 'fries',
    kroner: 32,
    kcal: 380,
    tags: 'vegan vegetarian glutenfree popular',
    name: 'Pommes frites|Fries|Pommes frites|Pommes',
    about:
      'Gyldne og sprøde med havsalt.|Golden and crisp with sea salt.|Gylne og sprø med havsalt.|Goldgelb und knusprig mit Meersalz.',
  },
  {
    id: 'sweet-fries',
    picture: 'fries-sweet',
    kroner: 38,
    kcal: 360,
    tags: 'vegan vegetarian',
    name: 'Søde kartoffelfritter|Sweet potato fries|Søtpotetfries|Süßkartoffelpommes',
    about:
      'Med røget paprika og havsalt.|With smoked paprika and sea salt.|Med røkt paprika og havsalt.|Mit Rauchpaprika und Meersalz.',
  },
  {
    id: 'loaded-fries',
    picture: 'fries-loaded',
    kroner: 55,
    kcal: 620,
    contains: 'mu',
    tags: '',
    name: 'Fritter med ost og bacon|Loaded fries|Fries med ost og bacon|Pommes mit Käse und Speck',
    about:
      'Smeltet ost, bacon og forårsløg på toppen.|Topped with melted cheese, bacon and spring onion.|Smeltet ost, bacon og vårløk på toppen.|Mit geschmolzenem Käse, Speck und Frühlingszwiebeln.',
  },
  {
    id: 'rings',
    picture: 'rings',
    kroner: 39,
    kcal: 410,
    contains: 'g',
    tags: 'vegetarian',
    name: 'Løgringe, 8 stk.|Onion rings, 8 pcs|Løkringer, 8 stk.|Zwiebelringe, 8 Stück',
    about:
      'Tykke ringe i sprød øldej.|Thick rings in crisp beer batter.|Tykke ringer i sprø ølrøre.|Dicke Ringe in knusprigem Bierteig.',
  },
  {
    id: 'nuggets',
    picture: 'nuggets',
    kroner: 49,
    kcal: 420,
    contains: 'ge',
    tags: 'chicken popular',
    name: 'Kyllingenuggets, 9 stk.|Chicken nuggets, 9 pcs|Kyllingnuggets, 9 stk.|Hähnchennuggets, 9 Stück',
    about:
      'Af hel brystfilet. Vælg en dip gratis.|Made from whole breast fillet. Choose one dip for free.|Av hel brystfilet. Velg en dipp gratis.|Aus ganzem Brustfilet. Ein Dip gratis.',
  },
  {
    id: 'wings',
    picture: 'wings',
    kroner: 59,
    kcal: 560,
    contains: 'sc',
    tags: 'chicken hot',
    name: 'Hot wings, 9 stk.|Hot wings, 9 pcs|Hot wings, 9 stk.|Hot Wings, 9 Stück',
    about:
      'Glaseret i chili og honning. Vælg en dip gratis.|Glazed in chilli and honey. Choose one dip for free.|Glasert i chili og honning. Velg en dipp gratis.|Mit Chili und Honig glasiert. Ein Dip gratis.',
  },
  {
    id: 'cheese-sticks',
    picture: 'sticks',
    kroner: 45,
    kcal: 430,
    contains: 'gme',
    tags: 'vegetarian',
    name: 'Mozzarellastænger, 6 stk.|Mozzarella sticks, 6 pcs|Mozzarellastenger, 6 stk.|Mozzarellasticks, 6 Stück',
    about:
      'Sprøde udenpå og trådtrækkende indeni.|Crisp outside, stretchy inside.|Sprø utenpå og seige inni.|Außen knusprig, innen zart schmelzend.',
  },
  {
    id: 'corn-cob',
    picture: 'corn',
    kroner: 35,
    kcal: 210,
    contains: 'm',
    tags: 'vegetarian glutenfree',
    name: 'Grillet majskolbe|Grilled corn on the cob|Grillet maiskolbe|Gegrillter Maiskolben',
    about:
      'To halve med saltet smør.|Two halves with salted butter.|To halve med saltet smør.|Zwei Hälften mit gesalzener Butter.',
  },
  {
    id: 'side-salad',
    picture: 'salad-side',
    kroner: 39,
    kcal: 120,
    tags: 'vegan vegetarian glutenfree',
    name: 'Lille grøn salat|Small green salad|Liten grønn salat|Kleiner grüner Salat',
    about:
      'Sprøde blade, tomat, gulerod og vinaigrette.|Crisp leaves, tomato, carrot and vinaigrette.|Sprø blader, tomat, gulrot og vinaigrette.|Knackige Blätter, Tomate, Karotte und Vinaigrette.',
  },
  {
    id: 'coleslaw',
    picture: 'slaw',
    kroner: 25,
    kcal: 190,
    contains: 'eu',
    tags: 'vegetarian glutenfree',
    name: 'Coleslaw|Coleslaw|Coleslaw|Krautsalat',
    about:
      'Spidskål og gulerod i syrlig dressing.|Pointed cabbage and carrot in a tangy dressing.|Spisskål og gulrot i syrlig dressing.|Spitzkohl und Karotte in säuerlichem Dressing.',
  },
]

/**
 * Prices run from 6 to 14, and the texts that promise a free dip set no limit on which one. A dip
 * has no link to the ingredient it resembles, so editing one leaves the other unchanged. Spelling
 * differs between them: the dip is `chili-mayo`, its picture `dip-chilli` and the ingredient
 * `chillimayo`, and each must be kept as it stands. All eight dips are tagged `vegetarian`, so
 * that filter narrows nothing here, while `vegan` leaves two, `ketchup` and `barbecue-dip`, and
 * `hot` leaves just `chili-mayo`.
 */
export const dips: ChainDish[] = [
  {
    id: 'aioli',
    picture: 'dip-aioli',
    kroner: 9,
    kcal: 150,
    contains: 'eu',
    tags: 'vegetarian',
    name: 'Aioli|Aioli|Aioli|Aioli',
    about: 'Hvidløg og citron.|Garlic and lemon.|Hvitløk og sitron.|Knoblauch und Zitrone.',
  },
  {
    id: 'chili-mayo',
    picture: 'dip-chilli',
    kroner: 9,
    kcal: 155,
    contains: 'eu',
    tags: 'vegetarian hot',
    name: 'Chilimayo|Chilli mayo|Chilimajones|Chilimayo',
    about: 'Med røget chili.|With smoked chilli.|Med røkt chili.|Mit geräuchertem Chili.',
  },
  {
    id: 'bearnaise',
    picture: 'dip-bearnaise',
    kroner: 12,
    kcal: 170,
    contains: 'me',
    tags: 'vegetarian',
    name: 'Bearnaise|Béarnaise|Bearnaise|Béarnaise',
    about:
      'Smør, æggeblomme og estragon.|Butter, egg yolk and tarragon.|Smør, eggeplomme og estragon.|Butter, Eigelb und Estragon.',
  },
  {
    id: 'remoulade',
    picture: 'dip-remoulade',
    kroner: 9,
    kcal: 130,
    contains: 'euc',
    tags: 'vegetarian',
    name: 'Remoulade|Remoulade|Remulade|Remoulade',
    about:
      'Hjemmerørt med pickles og karry.|Home-made with pickles and curry.|Hjemmelaget med pickles og karri.|Hausgemacht mit Gürkchen und Curry.',
  },
  {
    id: 'truffle-mayo',
    picture: 'dip-truffle',
    kroner: 14,
    kcal: 160,
    contains: 'eu',
    tags: 'vegetarian new',
    name: 'Trøffelmayo|Truffle mayo|Trøffelmajones|Trüffelmayo',
    about: 'Med sort trøffel.|With black truffle.|Med svart trøffel.|Mit schwarzem Trüffel.',
  },
  {
    id: 'ketchup',
    picture: 'dip-ketchup',
    kroner: 6,
    kcal: 40,
    contains: 'c',
    tags: 'vegan vegetarian glutenfree',
    name: 'Ketchup|Ketchup|Ketchup|Ketchup',
    about: 'Af modne tomater.|Made from ripe tomatoes.|Av modne tomater.|Aus reifen Tomaten.',
  },
  {
    id: 'barbecue-dip',
    picture: 'dip-barbecue',
    kroner: 9,
    kcal: 60,
    contains: 'uc',
    tags: 'vegan vegetarian',
    name: 'Barbecue|Barbecue|Barbecue|Barbecue',
    about: 'Røget og sød.|Smoky and sweet.|Røkt og søt.|Rauchig und süß.',
  },
  {
    id: 'honey-mustard',
    picture: 'dip-mustard',
    kroner: 9,
    kcal: 110,
    contains: 'u',
    tags: 'vegetarian',
    name: 'Honningsennep|Honey mustard|Honningsennep|Honigsenf',
    about:
      'Grov sennep og honning.|Wholegrain mustard and honey.|Grov sennep og honning.|Grober Senf und Honig.',
  },
]

/**
 * Shakes are listed here and not in `drinks`, whose type adds `isBottle` and `isAlcohol`; either
 * flag on an entry in this array would not compile. All eleven are `vegetarian` and none is
 * `vegan`. `glutenfree` marks two shakes, vanilla and strawberry, but not `chocolate-shake`, which
 * has g in `contains`. The letter n occurs in this category alone, on `sundae`, `brownie` and
 * `apple-trifle`. `pancake-balls` has `only`, so country 103, for example, gets ten sweets. Names
 * are those used locally rather than word-for-word translations: `apple-trifle` is 'Æblekage i
 * glas' in Danish but 'Tilslørte bondepiker' in Norwegian.
 */
export const sweets: ChainDish[] = [
  {
    id: 'soft-ice',
    picture: 'soft-ice',
    kroner: 25,
    kcal: 210,
    contains: 'gm',
    tags: 'vegetarian popular',
    name: 'Softice|Soft ice cream|Softis|Softeis',
    about:
      'Med lakridskrymmel, hvis du vil.|With liquorice sprinkles if you like.|Med lakrisstrø om du vil.|Auf Wunsch mit Lakritzstreuseln.',
  },
  {
    id: 'sundae',
    picture: 'sundae',
    kroner: 49,
    kcal: 480,
    contains: 'gmn',
    tags: 'vegetarian',
    name: 'Issundae med chokolade|Chocolate sundae|Issundae med sjokolade|Schokoladen-Eisbecher',
    about:
      'Tre kugler, varm chokoladesauce og ristede nødder.|Three scoops, warm chocolate sauce and roasted nuts.|Tre kuler, varm sjokoladesaus og ristede nøtter.|Drei Kugeln, warme Schokoladensoße und geröstete Nüsse.',
  },
  {
    id: 'brownie',
    picture: 'brownie',
    kroner: 38,
    kcal: 410,
    contains: 'gmen',
    tags: 'vegetarian',
    name: 'Chokoladebrownie|Chocolate brownie|Sjokoladebrownie|Schokoladenbrownie',
    about:
      'Blød i midten, med mørk chokolade.|Soft in the middle, with dark chocolate.|Myk i midten, med mørk sjokolade.|Innen weich, mit dunkler Schokolade.',
  },
  {
    id: 'cheesecake',
    picture: 'cheesecake',
    kroner: 45,
    kcal: 430,
    contains: 'gme',
    tags: 'vegetarian',
    name: 'Cheesecake med jordbær|Strawberry cheesecake|Ostekake med jordbær|Käsekuchen mit Erdbeeren',
    about:
      'Cremet på sprød kiksebund.|Creamy on a crisp biscuit base.|Kremet på sprø kjeksbunn.|Cremig auf knusprigem Keksboden.',
  },
  {
    id: 'apple-trifle',
    picture: 'trifle',
    kroner: 42,
    kcal: 380,
    contains: 'gmn',
    tags: 'vegetarian',
    name: 'Æblekage i glas|Danish apple trifle|Tilslørte bondepiker|Apfeldessert im Glas',
    about:
      'Æblekompot, knuste makroner og flødeskum.|Stewed apples, crushed macaroons and whipped cream.|Eplekompott, knuste makroner og krem.|Apfelkompott, zerstoßene Makronen und Schlagsahne.',
  },
  {
    id: 'pancakes',
    picture: 'pancakes',
    kroner: 55,
    kcal: 590,
    contains: 'gme',
    tags: 'vegetarian',
    name: 'Amerikanske pandekager|American pancakes|Amerikanske pannekaker|Amerikanische Pfannkuchen',
    about:
      'Med sirup, friske bær og vaniljeis.|With syrup, fresh berries and vanilla ice cream.|Med sirup, friske bær og vaniljeis.|Mit Sirup, frischen Beeren und Vanilleeis.',
  },
  {
    id: 'pancake-balls',
    picture: 'pancake-balls',
    kroner: 39,
    kcal: 340,
    contains: 'gme',
    tags: 'vegetarian',
    only: [100, 101, 102, 109],
    name: 'Æbleskiver, 5 stk.|Danish pancake balls, 5 pcs',
    about: 'Med flormelis og jordbærsyltetøj.|With icing sugar and strawberry jam.',
  },
  {
    id: 'donut',
    picture: 'donut',
    kroner: 28,
    kcal: 310,
    contains: 'gme',
    tags: 'vegetarian',
    name: 'Donut med glasur|Glazed doughnut|Donut med glasur|Donut mit Glasur',
    about: 'Bagt i morges.|Baked this morning.|Bakt i morges.|Heute Morgen gebacken.',
  },
  {
    id: 'vanilla-shake',
    picture: 'shake-vanilla',
    kroner: 45,
    kcal: 440,
    contains: 'm',
    tags: 'vegetarian glutenfree',
    name: 'Vaniljeshake|Vanilla shake|Vaniljeshake|Vanilleshake',
    about:
      'Rørt på rigtig vaniljeis.|Made with real vanilla ice cream.|Laget på ekte vaniljeis.|Mit echtem Vanilleeis gemixt.',
  },
  {
    id: 'chocolate-shake',
    picture: 'shake-chocolate',
    kroner: 45,
    kcal: 470,
    contains: 'gm',
    tags: 'vegetarian',
    name: 'Chokoladeshake|Chocolate shake|Sjokoladeshake|Schokoshake',
    about:
      'Mørk chokolade og flødeskum.|Dark chocolate and whipped cream.|Mørk sjokolade og krem.|Dunkle Schokolade und Sahne.',
  },
  {
    id: 'strawberry-shake',
    picture: 'shake-strawberry',
    kroner: 45,
    kcal: 430,
    contains: 'm',
    tags: 'vegetarian glutenfree',
    name: 'Jordbærshake|Strawberry shake|Jordbærshake|Erdbeershake',
    about: 'Med danske jordbær.|With Danish strawberries.|Med danske jordbær.|Mit dänischen Erdbeeren.',
  },
]

/** Bottles carry a deposit. */
export const drinks: (ChainDish & { isBottle?: boolean; isAlcohol?: boolean })[] = [
  {
    id: 'cola',
    picture: 'cola',
    kroner: 28,
    kcal: 180,
    tags: 'vegan',
    name: 'Cola|Cola|Cola|Cola',
    about:
      '40 cl med is og citron.|40 cl with ice and lemon.|40 cl med is og sitron.|0,4 l mit Eis und Zitrone.',
  },
  {
    id: 'cola-light',
    picture: 'cola-light',
    kroner: 28,
    kcal: 2,
    tags: 'vegan',
    name: 'Cola uden sukker|Sugar-free cola|Cola uten sukker|Cola ohne Zucker',
    about: '40 cl med is og lime.|40 cl with ice and lime.|40 cl med is og lime.|0,4 l mit Eis und Limette.',
  },
  {
    id: 'orange-soda',
    picture: 'soda-orange',
    kroner: 28,
    kcal: 170,
    tags: 'vegan',
    name: 'Appelsinvand|Orange soda|Appelsinbrus|Orangenlimonade',
    about: '40 cl med is.|40 cl with ice.|40 cl med is.|0,4 l mit Eis.',
  },
  {
    id: 'lemon-soda',
    picture: 'soda-lemon',
    kroner: 28,
    kcal: 150,
    tags: 'vegan',
    name: 'Citronvand|Lemon soda|Sitronbrus|Zitronenlimonade',
    about: '40 cl med is.|40 cl with ice.|40 cl med is.|0,4 l mit Eis.',
  },
  {
    id: 'lemonade',
    picture: 'cordial',
    kroner: 28,
    kcal: 120,
    tags: 'vegan',
    name: 'Hyldeblomstsaft|Elderflower cordial|Hylleblomstsaft|Holunderschorle',
    about:
      'Økologisk, med mynte og isterninger.|Organic, with mint and ice.|Økologisk, med mynte og isbiter.|Bio, mit Minze und Eiswürfeln.',
  },
  {
    id: 'apple-juice',
    picture: 'apple-juice',
    kroner: 30,
    kcal: 140,
    tags: 'vegan',
    name: 'Æblemost|Apple juice|Eplemost|Apfelsaft',
    about:
      'Presset på gamle danske sorter.|Pressed from old Danish varieties.|Presset på gamle danske sorter.|Aus alten dänischen Sorten gepresst.',
  },
  {
    id: 'iced-tea',
    picture: 'iced-tea',
    kroner: 30,
    kcal: 90,
    tags: 'vegan',
    name: 'Iste med citron|Iced lemon tea|Iste med sitron|Eistee mit Zitrone',
    about:
      'Brygget hos os hver morgen.|Brewed here every morning.|Brygget hos oss hver morgen.|Jeden Morgen frisch gebrüht.',
  },
  {
    id: 'water',
    picture: 'water',
    kroner: 22,
    kcal: 1,
    tags: 'vegan',
    isBottle: true,
    name: 'Kildevand|Spring water|Kildevann|Stilles Wasser',
    about: '50 cl.|50 cl.|50 cl.|0,5 l.',
  },
  {
    id: 'sparkling-water',
    picture: 'water-sparkling',
    kroner: 22,
    kcal: 1,
    tags: 'vegan',
    isBottle: true,
    name: 'Danskvand|Sparkling water|Mineralvann med kullsyre|Sprudelwasser',
    about: '50 cl med brus.|50 cl with bubbles.|50 cl med kullsyre.|0,5 l mit Kohlensäure.',
  },
  {
    id: 'beer',
    picture: 'beer',
    kroner: 42,
    kcal: 180,
    contains: 'g',
    tags: 'vegan',
    isBottle: true,
    isAlcohol: true,
    name: 'Pilsner|Lager|Pils|Pils',
    about: '33 cl, 4,6 %.|33 cl, 4.6%.|33 cl, 4,6 %.|0,33 l, 4,6 %.',
  },
  {
    id: 'coffee',
    picture: 'coffee',
    kroner: 25,
    kcal: 3,
    tags: 'vegan',
    name: 'Filterkaffe|Filter coffee|Filterkaffe|Filterkaffee',
    about:
      'Mørkristet og friskmalet.|Dark roasted and freshly ground.|Mørkbrent og nykvernet.|Dunkel geröstet und frisch gemahlen.',
  },
  {
    id: 'latte',
    picture: 'latte',
    kroner: 38,
    kcal: 150,
    contains: 'm',
    tags: 'vegetarian',
    name: 'Caffe latte|Caffè latte|Caffe latte|Caffè Latte',
    about:
      'Dobbelt espresso og dampet mælk.|Double espresso and steamed milk.|Dobbel espresso og dampet melk.|Doppelter Espresso und aufgeschäumte Milch.',
  },
  {
    id: 'cocoa',
    picture: 'cocoa',
    kroner: 39,
    kcal: 320,
    contains: 'm',
    tags: 'vegetarian',
    name: 'Varm chokolade|Hot chocolate|Varm sjokolade|Heiße Schokolade',
    about: 'Med flødeskum.|With whipped cream.|Med krem.|Mit Schlagsahne.',
  },
]

/** Names and ids of the tags by which customers narrow a category. */
export const filterTags: Record<string, [id: number, name: string]> = {
  vegan: [1, 'Vegansk|Vegan|Vegansk|Vegan'],
  vegetarian: [2, 'Vegetarisk|Vegetarian|Vegetarisk|Vegetarisch'],
  glutenfree: [3, 'Uden gluten|Gluten-free|Uten gluten|Glutenfrei'],
  chicken: [4, 'Kylling|Chicken|Kylling|Hähnchen'],
  beef: [5, 'Kød|Meat|Kjøtt|Fleisch'],
  fish: [6, 'Fisk|Fish|Fisk|Fisch'],
  hot: [7, 'Stærk|Spicy|Sterk|Scharf'],
}
