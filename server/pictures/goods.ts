import { box, circle, line, oval, type Palette, shade, shape, shine } from './draw'

/** An object that stands on (0, 0) and reaches up and to both sides from there. */
export interface Thing {
  width: number
  height: number
  draw(palette: Palette): string
}

interface Motif extends Thing {
  /** An offer whose title matches this shows this object. */
  words: RegExp
}

export type Motifs = readonly [Motif, Motif, Motif, Motif, Motif]

/** Food keeps its natural colours in every palette. */
const cheese = '#ffc65a'
const tomato = '#d9503f'

export const fashion: Motifs = [
  {
    width: 264,
    height: 268,
    words: /\bbags?\b|handbag|purse|leather|accessor/i,
    draw: ({ main, second, accent }) =>
      line('M-58 -160C-58 -290 58 -290 58 -160', second, 15) +
      shape('M-112 -176H112L132 -20Q134 0 114 0H-114Q-134 0 -132 -20Z', main) +
      shade('M-114 -176H114L106 -92Q103 -72 83 -72H-83Q-103 -72 -106 -92Z') +
      shape('M-114 -180H114L105 -100Q102 -82 83 -82H-83Q-102 -82 -105 -100Z', main) +
      shade('M70 -180H113L132 -20Q134 0 114 0H82Z') +
      shine('M-92 -160L-87 -112') +
      box(-17, -100, 34, 34, 9, accent) +
      circle(0, -83, 6, second),
  },
  {
    width: 220,
    height: 320,
    words: /dress|skirt|gown|women/i,
    draw: ({ main, second, accent, paper, wood }) =>
      line('M0 -60V-8', wood, 12) +
      box(-52, -14, 104, 14, 7, wood) +
      box(-15, -312, 30, 60, 10, paper) +
      circle(0, -312, 11, wood) +
      shape(
        'M-48 -288Q-34 -250 0 -250Q34 -250 48 -288L66 -280Q62 -226 38 -188L108 -58Q60 -38 0 -38Q-60 -38 -108 -58L-38 -188Q-62 -226 -66 -280Z',
        main,
      ) +
      shade('M48 -288L66 -280Q62 -226 38 -188L108 -58Q84 -46 56 -42L20 -188Q38 -226 40 -270Z') +
      shine('M-34 -160L-74 -72') +
      shine('M-8 -160L-20 -64', 5) +
      shape('M-40 -200H40L38 -178H-38Z', second) +
      circle(0, -189, 8, accent),
  },
  {
    width: 292,
    height: 300,
    words: /shirt|\btee|jumper|sweater|\bmen\b|menswear/i,
    draw: ({ main, second, ink }) =>
      line('M0 -258V-272Q16 -276 13 -288Q2 -300 -9 -288M-62 -232L0 -258L62 -232', ink, 6) +
      shape(
        'M-46 -246Q0 -206 46 -246L84 -234Q104 -226 116 -208L146 -146L98 -120L86 -142V-16Q86 0 70 0H-70Q-86 0 -86 -16V-142L-98 -120L-146 -146L-116 -208Q-104 -226 -84 -234Z',
        main,
      ) +
      box(-86, -146, 172, 22, 0, second) +
      box(-86, -104, 172, 22, 0, second) +
      box(-86, -62, 172, 22, 0, second) +
      shade('M46 -246L84 -234Q104 -226 116 -208L146 -146L98 -120L86 -142V-16Q86 0 70 0H46Z') +
      line('M-46 -246Q0 -206 46 -246', second, 9),
  },
  {
    width: 270,
    height: 190,
    words: /shoe|\bheels?\b|boot|sandal|footwear/i,
    draw: ({ main, second, accent }) =>
      shape('M92 -110H124Q126 -60 116 0H100Q102 -56 84 -96Z', accent) +
      shape(
        'M-132 -14Q-128 -52 -76 -66Q-10 -84 38 -148Q54 -168 78 -180Q112 -196 124 -164Q134 -130 122 -84Q84 -92 52 -58Q16 -14 -40 -8L-120 -6Q-132 -6 -132 -14Z',
        main,
      ) +
      shape('M-64 -69Q-6 -86 38 -148Q54 -168 78 -180Q88 -130 40 -92Q-6 -56 -64 -69Z', second) +
      shade('M78 -180Q112 -196 124 -164Q134 -130 122 -84Q100 -90 80 -80Q104 -128 78 -180Z') +
      line('M-128 -4H-44Q18 -8 54 -52Q86 -86 120 -80', accent, 8) +
      shine('M-106 -36Q-92 -48 -74 -52'),
  },
  {
    width: 264,
    height: 262,
    words: /\bhats?\b|\bcaps?\b|gift/i,
    draw: ({ main, second, accent }) =>
      box(-94, -120, 188, 120, 10, second) +
      box(-16, -120, 32, 120, 0, accent) +
      shade('M44 -120H94V-10Q94 0 84 0H44Z') +
      box(-104, -148, 208, 38, 10, accent) +
      shade('M-94 -110H94V-100H-94Z') +
      shape('M-70 -160Q-76 -252 -34 -260Q-12 -262 0 -250Q12 -262 34 -260Q76 -252 70 -160Z', main) +
      shape('M-73 -192H73L72 -160H-72Z', second) +
      shade('M24 -256Q76 -262 70 -160H34Z') +
      oval(0, -160, 132, 17, main) +
      shine('M-50 -232Q-56 -220 -56 -206'),
  },
]

export const food: Motifs = [
  {
    width: 264,
    height: 226,
    words: /burger|lunch|snack|grill|meat/i,
    draw: ({ paper, ink, leaf, wood }) =>
      shape('M-120 -50H120V-32Q120 0 88 0H-88Q-120 0 -120 -32Z', wood) +
      box(-128, -86, 256, 42, 20, ink) +
      shape('M-118 -92H118L66 -88L34 -58L4 -88Z', cheese) +
      shape('M-132 -112H132V-100Q120 -76 96 -94Q74 -74 48 -94Q24 -74 0 -94Q-24 -74 -48 -94Q-74 -74 -96 -94Q-120 -76 -132 -100Z', leaf) +
      box(-122, -124, 244, 18, 9, tomato) +
      shape('M-124 -130Q-118 -226 0 -226Q118 -226 124 -130Q124 -120 114 -120H-114Q-124 -120 -124 -130Z', wood) +
      shade('M46 -219Q120 -200 124 -130Q124 -120 114 -120H70Q90 -170 46 -219ZM70 -50H120V-32Q120 0 88 0H60Z') +
      oval(-50, -184, 9, 5, paper) +
      oval(-8, -200, 9, 5, paper) +
      oval(0, -166, 9, 5, paper) +
      oval(40, -186, 9, 5, paper) +
      shine('M-100 -150Q-94 -174 -78 -188'),
  },
  {
    width: 300,
    height: 260,
    words: /bowl|salad|restaurant|dinner|soup/i,
    draw: ({ main, second, paper, leaf, wood }) =>
      line('M30 -110L128 -250', wood, 9) +
      line('M56 -110L150 -236', wood, 9) +
      circle(-78, -128, 44, leaf) +
      circle(-24, -144, 42, paper) +
      circle(-24, -146, 19, cheese) +
      circle(34, -130, 40, leaf) +
      circle(84, -122, 34, tomato) +
      circle(-112, -116, 22, tomato) +
      shape('M-146 -120Q-150 -120 -148 -108Q-132 -18 -50 -12V0H50V-12Q132 -18 148 -108Q150 -120 146 -120Z', main) +
      shade('M70 -120H146Q150 -120 148 -108Q132 -18 50 -12V0H16Q76 -30 70 -120Z') +
      line('M-134 -92H134', second, 8) +
      shine('M-114 -66Q-100 -42 -76 -32'),
  },
  {
    width: 250,
    height: 250,
    words: /coffee|latte|espresso|cappuccino|caf[eé]|\btea\b|breakfast/i,
    draw: ({ main, second, accent, paper, ink }) =>
      line('M-26 -196Q-44 -214 -26 -232T-26 -262M24 -196Q6 -214 24 -232T24 -262', paper, 9) +
      line('M88 -138Q146 -146 134 -98Q122 -58 66 -58', main, 17) +
      box(-126, -16, 252, 16, 8, second) +
      shape('M-96 -168H96Q98 -20 28 -16H-28Q-98 -20 -96 -168Z', main) +
      shade('M40 -168H96Q98 -20 28 -16H0Q52 -50 40 -168Z') +
      oval(0, -168, 96, 17, accent) +
      oval(0, -167, 82, 12, ink) +
      oval(-8, -166, 40, 6, paper) +
      shine('M-76 -132Q-74 -92 -60 -66'),
  },
  {
    width: 230,
    height: 300,
    words: /grocer|market|bread|baker|fruit|veg/i,
    draw: ({ main, second, paper, leaf, wood }) =>
      shape('M24 -150L56 -282Q66 -306 88 -296Q106 -286 98 -262L68 -150Z', wood) +
      line('M58 -244L84 -254M50 -212L76 -222', paper, 6) +
      shape('M-50 -150Q-104 -220 -78 -286Q-40 -256 -32 -210Q-28 -270 10 -296Q30 -230 -6 -150Z', leaf) +
      line('M-72 -262Q-62 -210 -40 -160M4 -272Q-4 -220 -18 -160', paper, 4) +
      circle(26, -176, 34, tomato) +
      circle(-62, -170, 26, cheese) +
      shape('M-100 -168L-75 -156L-50 -168L-25 -156L0 -168L25 -156L50 -168L75 -156L100 -168L92 -10Q92 0 82 0H-82Q-92 0 -92 -10Z', main) +
      shade('M50 -168L75 -156L100 -168L92 -10Q92 0 82 0H44Z') +
      circle(-8, -78, 36, second) +
      shape('M-8 -56Q-36 -78 -20 -92Q-10 -96 -8 -84Q-6 -96 4 -92Q20 -78 -8 -56Z', main),
  },
  {
    width: 210,
    height: 270,
    words: /cake|dessert|sweet|ice ?cream|chocolate|treat|birthday/i,
    draw: ({ main, second, accent, paper }) =>
      shape('M-78 -110H78L58 -10Q56 0 46 0H-46Q-56 0 -58 -10Z', accent) +
      line('M-40 -96L-32 -14M0 -96V-14M40 -96L32 -14', paper, 6) +
      shade('M36 -110H78L58 -10Q56 0 46 0H24Z') +
      box(-102, -150, 204, 58, 29, second) +
      box(-78, -192, 156, 56, 28, second) +
      box(-48, -230, 96, 52, 26, second) +
      shade(
        'M-74 -146Q0 -128 88 -148Q102 -140 102 -121Q100 -94 73 -92H30Q84 -116 70 -140ZM-50 -188Q10 -172 64 -188L50 -180Q30 -182 -50 -188Z',
      ) +
      circle(0, -244, 24, main) +
      line('M2 -266Q10 -284 30 -286', main, 5) +
      box(-66, -130, 20, 8, 4, main) +
      box(-14, -120, 20, 8, 4, accent) +
      box(-38, -172, 20, 8, 4, accent) +
      box(24, -164, 20, 8, 4, main) +
      shine('M-10 -252Q-6 -258 0 -258', 5),
  },
]

export const beauty: Motifs = [
  {
    width: 130,
    height: 290,
    words: /lipstick|make-?up|\blips?\b/i,
    draw: ({ main, second, accent, ink }) =>
      shape('M-32 -150V-232Q-30 -252 -10 -268L16 -286Q32 -294 32 -274V-150Z', accent) +
      shade('M8 -150V-280L16 -286Q32 -294 32 -274V-150Z') +
      box(-40, -176, 80, 60, 6, second) +
      shade('M12 -176H34Q40 -176 40 -170V-116H12Z') +
      box(-54, -122, 108, 122, 12, main) +
      shade('M20 -122H42Q54 -122 54 -110V-12Q54 0 42 0H20Z') +
      box(-54, -104, 108, 9, 0, second) +
      shine('M-34 -76V-28') +
      oval(-8, -240, 5, 14, ink === accent ? ink : second),
  },
  {
    width: 200,
    height: 270,
    words: /perfume|fragrance|\bscent|parfum/i,
    draw: ({ main, second, accent, paper }) =>
      box(-30, -262, 60, 62, 12, accent) +
      shade('M8 -262H18Q30 -262 30 -250V-200H8Z') +
      box(-20, -206, 40, 22, 0, second) +
      box(-98, -188, 196, 188, 34, paper) +
      shape('M-82 -122Q-40 -138 0 -122T82 -122V-40Q82 -16 58 -16H-58Q-82 -16 -82 -40Z', main) +
      shade('M40 -188H64Q98 -188 98 -154V-34Q98 0 64 0H40Q66 -90 40 -188Z') +
      box(-42, -100, 84, 56, 8, second) +
      line('M-20 -78H20M-10 -64H10', main, 5) +
      shine('M-74 -150V-142'),
  },
  {
    width: 230,
    height: 170,
    words: /cream|skin|facial|balm|\bspa\b/i,
    draw: ({ main, second, accent, paper }) =>
      box(-104, -106, 208, 106, 30, main) +
      shade('M48 -106H74Q104 -106 104 -76V-30Q104 0 74 0H48Z') +
      box(-112, -162, 224, 62, 16, paper) +
      shade('M56 -162H96Q112 -162 112 -146V-116Q112 -100 96 -100H56Z') +
      line('M-92 -112H92', second, 6) +
      shape('M0 -24Q-42 -46 0 -86Q42 -46 0 -24Z', second) +
      shape('M-8 -22Q-56 -16 -60 -58Q-20 -62 -8 -22ZM8 -22Q56 -16 60 -58Q20 -62 8 -22Z', accent) +
      shine('M-90 -142H-40'),
  },
  {
    width: 150,
    height: 300,
    words: /shampoo|hair|soap|shower|bath|lotion|body/i,
    draw: ({ main, second, accent, paper }) =>
      line('M0 -210V-272', accent, 14) +
      shape('M-62 -292Q-62 -300 -54 -300H24Q36 -300 36 -288V-270H-30Q-42 -270 -48 -282H-62Z', accent) +
      box(-30, -236, 60, 36, 8, second) +
      box(-72, -206, 144, 206, 34, main) +
      shade('M28 -206H38Q72 -206 72 -172V-34Q72 0 38 0H28Z') +
      box(-50, -136, 100, 92, 10, paper) +
      shape('M0 -118Q34 -82 20 -66Q0 -48 -20 -66Q-34 -82 0 -118Z', second) +
      shine('M-54 -172V-156'),
  },
  {
    width: 190,
    height: 290,
    words: /brush|powder|nail/i,
    draw: ({ main, second, accent, paper, wood }) =>
      line('M-34 -110L-52 -200M6 -110V-210M40 -110L58 -190', wood, 12) +
      shape('M-74 -204Q-92 -258 -68 -276Q-40 -266 -38 -210Z', accent) +
      shape('M-22 -214Q-38 -276 6 -290Q50 -276 34 -214Z', second) +
      shape('M44 -190L72 -184L90 -240Q68 -256 56 -246Z', accent) +
      line('M-70 -204L-42 -210M-12 -214H24M48 -192L70 -186', paper, 10) +
      shape('M-78 -134H78L68 -12Q66 0 54 0H-54Q-66 0 -68 -12Z', main) +
      shade('M32 -134H78L68 -12Q66 0 54 0H28Z') +
      line('M-72 -100H72', second, 8) +
      shine('M-52 -74L-48 -30'),
  },
]

export const home: Motifs = [
  {
    width: 210,
    height: 300,
    words: /lamp|lighting/i,
    draw: ({ main, second, accent, paper, wood }) =>
      shape('M-66 -150H66L104 0H-104Z', `${paper}55`) +
      box(-8, -160, 16, 150, 0, wood) +
      box(-58, -20, 116, 20, 10, wood) +
      shape('M-56 -296Q-54 -300 -48 -300H48Q54 -300 56 -296L100 -156Q102 -146 92 -146H-92Q-102 -146 -100 -156Z', main) +
      shade('M20 -300H48Q54 -300 56 -296L100 -156Q102 -146 92 -146H44Z') +
      line('M-90 -164H90', second, 8) +
      line('M40 -146V-112', accent, 4) +
      circle(40, -106, 8, accent) +
      shine('M-48 -272L-70 -200'),
  },
  {
    width: 280,
    height: 240,
    words: /chair|sofa|furniture|living|couch/i,
    draw: ({ main, second, accent, wood }) =>
      line('M-92 -30L-100 -6M92 -30L100 -6', wood, 14) +
      box(-98, -240, 196, 200, 58, main) +
      shade('M40 -240A58 58 0 0 1 98 -182V-60H48Z') +
      box(-46, -172, 92, 78, 16, accent) +
      line('M-22 -152L22 -114M22 -152L-22 -114', second, 5) +
      box(-90, -104, 180, 50, 18, second) +
      box(-138, -150, 60, 126, 28, main) +
      box(78, -150, 60, 126, 28, main) +
      shade('M110 -150Q138 -148 138 -122V-52Q138 -24 110 -24ZM-96 -58H96V-44H-96Z') +
      box(-100, -60, 200, 36, 10, main) +
      shine('M-122 -116V-92'),
  },
  {
    width: 240,
    height: 310,
    words: /plant|flower|garden/i,
    draw: ({ main, second, leaf, paper }) =>
      line('M0 -110Q-10 -190 -60 -226M0 -110V-230M0 -110Q14 -170 66 -196', leaf, 8) +
      shape('M-36 -196Q-118 -196 -112 -280Q-36 -290 -36 -196Z', leaf) +
      shape('M0 -200Q-50 -250 4 -314Q56 -250 0 -200Z', leaf) +
      shape('M44 -176Q40 -258 118 -252Q126 -176 44 -176Z', leaf) +
      shape('M-10 -130Q-60 -188 -110 -156Q-92 -110 -10 -130Z', leaf) +
      shape('M10 -126Q50 -176 100 -146Q80 -104 10 -126Z', leaf) +
      shade('M0 -200Q56 -250 4 -314ZM44 -176Q126 -176 118 -252ZM10 -126Q80 -104 100 -146Z') +
      line('M-94 -262L-48 -208M4 -290V-216M102 -238L56 -188', `${paper}88`, 4) +
      shape('M-70 -116H70L56 -14Q54 0 40 0H-40Q-54 0 -56 -14Z', main) +
      shade('M26 -116H70L56 -14Q54 0 40 0H22Z') +
      box(-80, -130, 160, 32, 10, second) +
      shine('M-46 -80L-40 -36'),
  },
  {
    width: 190,
    height: 310,
    words: /vase|ceramic/i,
    draw: ({ main, second, accent, wood }) =>
      line('M-6 -160Q-20 -230 -62 -280M0 -160Q0 -240 6 -300M8 -160Q20 -220 66 -262', wood, 6) +
      oval(-64, -284, 17, 26, accent) +
      oval(6, -296, 17, 28, second) +
      oval(68, -268, 17, 26, accent) +
      circle(-34, -222, 13, second) +
      circle(34, -214, 13, accent) +
      shape('M-30 -178H30V-150Q88 -124 88 -72Q88 -24 48 0H-48Q-88 -24 -88 -72Q-88 -124 -30 -150Z', main) +
      shade('M10 -178H30V-150Q88 -124 88 -72Q88 -24 48 0H20Q60 -70 10 -150Z') +
      box(-38, -188, 76, 18, 9, main) +
      line('M-84 -78Q-42 -60 0 -78T84 -78', second, 9) +
      shine('M-66 -98Q-58 -116 -44 -126'),
  },
  {
    width: 270,
    height: 250,
    words: /kitchen|kettle|cook|\bpans?\b|\bpots?\b|household/i,
    draw: ({ main, second, accent, wood }) =>
      line('M-62 -176Q-62 -244 0 -244Q62 -244 62 -176', wood, 15) +
      shape('M78 -116Q112 -120 122 -168L140 -160Q140 -70 80 -52Z', main) +
      shape('M-76 -170H76Q104 -130 104 -22Q104 0 82 0H-82Q-104 0 -104 -22Q-104 -130 -76 -170Z', main) +
      shade('M36 -170H76Q104 -130 104 -22Q104 0 82 0H48Q66 -90 36 -170Z') +
      shape('M-78 -166Q-70 -192 0 -192Q70 -192 78 -166Z', second) +
      circle(0, -200, 13, accent) +
      line('M-100 -34H100', second, 8) +
      shine('M-80 -120Q-84 -96 -85 -70'),
  },
]

export const kids: Motifs = [
  {
    width: 220,
    height: 300,
    words: /teddy|bear|cuddl|baby/i,
    draw: ({ main, paper, ink, wood }) =>
      circle(-60, -264, 31, wood) +
      circle(60, -264, 31, wood) +
      circle(-60, -264, 16, paper) +
      circle(60, -264, 16, paper) +
      oval(-84, -112, 26, 48, wood) +
      oval(84, -112, 26, 48, wood) +
      oval(0, -84, 82, 80, wood) +
      oval(0, -78, 48, 50, paper) +
      oval(0, -214, 86, 74, wood) +
      shade('M30 -284Q86 -268 86 -214Q86 -160 26 -142Q80 -206 30 -284ZM60 -138Q82 -116 82 -84Q82 -30 36 -12Q72 -80 60 -138Z') +
      oval(0, -192, 36, 27, paper) +
      oval(0, -204, 13, 9, ink) +
      line('M0 -198V-186M-12 -182Q0 -174 12 -182', ink, 4) +
      circle(-36, -226, 8, ink) +
      circle(36, -226, 8, ink) +
      shape('M0 -142L-44 -164V-118ZM0 -142L44 -164V-118Z', main) +
      circle(0, -142, 12, main) +
      circle(-58, -30, 32, wood) +
      circle(58, -30, 32, wood) +
      circle(-58, -30, 17, paper) +
      circle(58, -30, 17, paper),
  },
  {
    width: 250,
    height: 240,
    words: /block|\btoys?\b/i,
    draw: ({ main, second, accent, paper }) =>
      box(-122, -116, 116, 116, 14, main) +
      box(6, -116, 116, 116, 14, second) +
      box(-66, -236, 116, 116, 14, accent) +
      shade(
        'M-36 -116H-20Q-6 -116 -6 -102V-14Q-6 0 -20 0H-36ZM92 -116H108Q122 -116 122 -102V-14Q122 0 108 0H92ZM20 -236H36Q50 -236 50 -222V-134Q50 -120 36 -120H20Z',
      ) +
      circle(-66, -58, 30, paper) +
      shape('M62 -90L94 -32H30Z', main) +
      shape('M-8 -212L2 -190L26 -187L8 -171L13 -147L-8 -159L-29 -147L-24 -171L-42 -187L-18 -190Z', paper),
  },
  {
    width: 220,
    height: 310,
    words: /rocket|space/i,
    draw: ({ main, second, accent, paper }) =>
      shape('M-54 -150Q-108 -110 -108 -10Q-108 0 -98 -4L-46 -40ZM54 -150Q108 -110 108 -10Q108 0 98 -4L46 -40Z', accent) +
      shape('M-30 -44H30L22 -14H-22Z', second) +
      shape('M0 -310Q72 -240 68 -140Q66 -80 42 -36H-42Q-66 -80 -68 -140Q-72 -240 0 -310Z', paper) +
      shape('M0 -310Q42 -270 58 -216H-58Q-42 -270 0 -310Z', main) +
      line('M-58 -84H58', main, 12) +
      shade('M0 -310Q72 -240 68 -140Q66 -80 42 -36H12Q58 -160 0 -310Z') +
      circle(0, -160, 32, second) +
      circle(0, -160, 20, accent) +
      box(-7, -70, 14, 70, 7, accent) +
      shine('M-46 -176V-126'),
  },
  {
    width: 200,
    height: 270,
    words: /toddler|wooden/i,
    draw: ({ main, second, accent, leaf, wood }) =>
      box(-9, -240, 18, 230, 9, wood) +
      box(-98, -24, 196, 24, 12, wood) +
      box(-90, -72, 180, 48, 24, main) +
      box(-76, -118, 152, 46, 23, second) +
      box(-62, -162, 124, 44, 22, accent) +
      box(-48, -204, 96, 42, 21, leaf) +
      shade(
        'M34 -72H66Q90 -72 90 -48T66 -24H34ZM30 -118H53Q76 -118 76 -95T53 -72H30ZM24 -162H40Q62 -162 62 -140T40 -118H24ZM18 -204H27Q48 -204 48 -183T27 -162H18Z',
      ) +
      circle(0, -236, 29, main) +
      shine('M-66 -54H-40M-54 -100H-32M-42 -144H-24M-12 -248Q-8 -254 -2 -254', 6),
  },
  {
    width: 270,
    height: 240,
    words: /duck/i,
    draw: ({ main, second, accent, paper, ink }) =>
      shape('M-112 -150Q-86 -120 -46 -124Q-10 -128 10 -150L96 -150Q124 -36 30 -34H-40Q-112 -36 -112 -150Z', second) +
      circle(56, -176, 58, second) +
      shape('M106 -190Q140 -190 140 -172Q134 -152 104 -156Z', accent) +
      circle(70, -192, 8, ink) +
      shade('M98 -136Q108 -36 30 -34H0Q74 -50 82 -124Z') +
      shape('M-72 -112Q-20 -120 14 -104Q0 -60 -38 -62Q-66 -66 -72 -112Z', paper) +
      box(-90, -40, 180, 16, 8, main) +
      circle(-54, -22, 22, accent) +
      circle(54, -22, 22, accent) +
      circle(-54, -22, 8, paper) +
      circle(54, -22, 8, paper) +
      shine('M24 -206Q32 -220 46 -222'),
  },
]
