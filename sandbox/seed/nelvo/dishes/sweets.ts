/*
 * Describes the cakes and chocolates as plain data, keyed by the names under which the pages show
 * them.
 */
import type { Dishes } from '../../catering/builder'

/**
 * The order here is not that of the patisserie page, which lists the keys itself and puts
 * gateau-marcel before figentaerte. A new cake therefore has to be added there as well to be shown
 * in that grid. The chocolates also stand on the home and gift pages, so their key is used in
 * three places. Blackberries and skyr start at four glasses, 4 × 48 = 192 kroner.
 */
export const sweets: Dishes = {
  citrontaerte: {
    no: 5401,
    name: 'Citrontærte|Lemon tart',
    about:
      'Syrlig creme, brændt marengs og mørdej med smør. Til 8 personer.|Sharp curd, scorched meringue and butter pastry. Serves 8.',
    kroner: 219,
    days: 2,
    kcal: 380,
    contains: 'gem',
  },
  chokoladekage: {
    no: 5402,
    name: 'Mørk chokoladekage|Dark chocolate cake',
    about: '72 % chokolade og flagesalt. Næsten uden mel.|72% chocolate and flaked salt. Hardly any flour.',
    kroner: 239,
    days: 2,
    kcal: 450,
    contains: 'emn',
  },
  'fyldte-chokolader': {
    no: 5403,
    name: 'Fyldte chokolader, 16 stk.|Filled chocolates, 16 pieces',
    about: 'Havtorn, salmiak, brombær og karamel.|Sea buckthorn, salmiak, blackberry and caramel.',
    kroner: 165,
    per: 'pk.',
    days: 1,
    kcal: 60,
    contains: 'mns',
  },
  figentaerte: {
    no: 5404,
    name: 'Figentærte|Fig tart',
    about:
      'Friske figner på mandelcreme med timian og honning. Til 8 personer.|Fresh figs on almond cream with thyme and honey. Serves 8.',
    kroner: 249,
    days: 2,
    kcal: 360,
    contains: 'gemn',
  },
  'gateau-marcel': {
    no: 5405,
    name: 'Gateau Marcel|Gâteau Marcel',
    about:
      'Mousse og bund af samme dej. Blank som et spejl. Til 10 personer.|Mousse and base of the same batter. Shiny as a mirror. Serves 10.',
    kroner: 319,
    days: 2,
    kcal: 470,
    contains: 'em',
  },
  'brombaer-og-skyr': {
    no: 5406,
    name: 'Brombær og skyr|Blackberries and skyr',
    about:
      'Let mousse, syltede bær og knust mandelkage i glas.|Light mousse, preserved berries and crushed almond cake in a glass.',
    kroner: 48,
    from: 4,
    days: 1,
    kcal: 210,
    contains: 'gemn',
  },
}
