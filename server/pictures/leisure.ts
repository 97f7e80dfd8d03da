import { box, circle, line, oval, shade, shape, shine } from './draw'
import type { Motifs } from './goods'

const corn = '#ffd791'

export const sports: Motifs = [
  {
    width: 200,
    height: 260,
    words: /\bgym\b|fitness|weights|workout/i,
    draw: ({ main, second, accent, ink }) =>
      line('M-62 -146L-50 -226Q-46 -246 -26 -246H26Q46 -246 50 -226L62 -146', accent, 26) +
      shape('M-54 0H54Q98 -34 98 -90A98 98 0 0 0 -98 -90Q-98 -34 -54 0Z', main) +
      shade('M42 -178A98 98 0 0 1 98 -90Q98 -34 54 0H14Q88 -86 42 -178Z') +
      circle(0, -88, 46, second) +
      shape('M-22 -94H22V-82H-22ZM-32 -108H-18V-68H-32ZM18 -108H32V-68H18Z', ink) +
      shine('M-76 -104Q-70 -138 -46 -156'),
  },
  {
    width: 230,
    height: 230,
    words: /basketball/i,
    draw: ({ main, accent, paper }) =>
      circle(0, -114, 114, main) +
      line('M0 -228V0M-114 -114H114M-80 -194Q-10 -114 -80 -34M80 -194Q10 -114 80 -34', paper, 7) +
      shade('M48 -217A114 114 0 0 1 20 -2Q104 -104 48 -217Z') +
      shine('M-88 -146Q-78 -172 -58 -188') +
      circle(0, -114, 13, accent),
  },
  {
    width: 300,
    height: 180,
    words: /sneaker|running|shoe|jogging/i,
    draw: ({ main, second, accent, paper }) =>
      shape('M-146 -36V-62Q-140 -92 -86 -100Q-40 -108 -4 -156Q8 -176 30 -164Q66 -144 104 -170Q126 -184 134 -156Q146 -110 148 -36Z', main) +
      shape('M-146 -36V-62Q-140 -88 -96 -98Q-76 -70 -78 -36Z', second) +
      shape('M72 -152Q90 -160 104 -170Q126 -184 134 -156Q146 -110 148 -36H96Q104 -104 72 -152Z', accent) +
      line('M-46 -118L-22 -100M-26 -136L0 -116M-8 -156L20 -134', paper, 8) +
      line('M-50 -72H-49M-24 -72H-23M2 -74H3M28 -80H29M52 -92H53', second, 11) +
      shape('M-148 -42H150Q154 0 124 0H-124Q-152 0 -148 -42Z', paper) +
      shade('M-148 -20H151Q148 0 124 0H-124Q-146 0 -148 -20Z') +
      shine('M-128 -64Q-122 -74 -110 -78', 6),
  },
  {
    width: 240,
    height: 310,
    words: /tennis|racket|court/i,
    draw: ({ main, second, accent, paper }) =>
      `<g transform="translate(-14) rotate(18)">${
        line('M0 -12V-110', accent, 20) + line('M0 -110L-34 -150M0 -110L34 -150', main, 12) + oval(0, -218, 70, 88, `${paper}99`)
      }${line('M-36 -284V-152M-12 -300V-134M12 -300V-134M36 -284V-152M-62 -254H62M-68 -226H68M-68 -198H68M-58 -170H58', `${paper}`, 3)}<ellipse cy="-218" rx="70" ry="88" fill="none" stroke="${main}" stroke-width="14"/>${shine('M-66 -244Q-56 -286 -24 -302', 4)}</g>` +
      circle(-70, -40, 40, second) +
      line('M-100 -66Q-70 -50 -80 -3', paper, 6) +
      shade('M-52 -76A40 40 0 0 1 -66 0Q-36 -36 -52 -76Z'),
  },
  {
    width: 120,
    height: 290,
    words: /bottle|drink/i,
    draw: ({ main, second, accent, paper }) =>
      box(-16, -290, 32, 40, 10, paper) +
      shape('M-46 -222Q-44 -260 -22 -260H22Q44 -260 46 -222Z', accent) +
      shape(
        'M-56 -206Q-56 -222 -40 -222H40Q56 -222 56 -206V-150Q44 -130 56 -110V-20Q56 0 36 0H-36Q-56 0 -56 -20V-110Q-44 -130 -56 -150Z',
        main,
      ) +
      shade('M18 -222H40Q56 -222 56 -206V-150Q44 -130 56 -110V-20Q56 0 36 0H18Z') +
      shape('M-56 -76L56 -104V-56L-56 -28Z', second) +
      shine('M-38 -196V-158'),
  },
]

export const electronics: Motifs = [
  {
    width: 170,
    height: 310,
    words: /\bphone|smartphone|mobile/i,
    draw: ({ main, second, accent, paper, ink }) =>
      box(-82, -310, 164, 310, 28, ink) +
      box(-71, -299, 142, 288, 19, paper) +
      shape('M-71 -180V-280Q-71 -299 -52 -299H52Q71 -299 71 -280V-180Q0 -140 -71 -180Z', main) +
      circle(0, -226, 30, second) +
      box(-52, -134, 46, 46, 12, accent) +
      box(6, -134, 46, 46, 12, second) +
      box(-52, -76, 46, 46, 12, second) +
      box(6, -76, 46, 46, 12, main) +
      shade('M40 -299H52Q71 -299 71 -280V-30Q71 -11 52 -11H-20Z') +
      box(-18, -290, 36, 8, 4, ink),
  },
  {
    width: 230,
    height: 290,
    words: /headphone|audio|earbud/i,
    draw: ({ main, second, accent, wood }) =>
      line('M0 -262V-12', wood, 14) +
      box(-62, -18, 124, 18, 9, wood) +
      line('M-86 -140V-184A86 86 0 0 1 86 -184V-140', main, 24) +
      shine('M-84 -196Q-76 -248 -30 -264', 7) +
      box(-112, -180, 48, 108, 22, main) +
      box(64, -180, 48, 108, 22, main) +
      box(-76, -170, 24, 88, 12, second) +
      box(52, -170, 24, 88, 12, second) +
      shade('M92 -180Q112 -178 112 -158V-94Q112 -74 92 -72Z') +
      circle(-96, -126, 7, accent) +
      circle(96, -126, 7, accent),
  },
  {
    width: 310,
    height: 210,
    words: /laptop|computer|notebook/i,
    draw: ({ main, second, accent, paper, ink }) =>
      box(-122, -206, 244, 184, 16, ink) +
      box(-111, -195, 222, 158, 8, second) +
      shape('M-111 -37V-86Q-60 -136 -10 -92T111 -120V-45Q111 -37 103 -37Z', main) +
      circle(58, -152, 22, accent) +
      shade('M40 -195H103Q111 -195 111 -187V-45Q111 -37 103 -37H-40Z') +
      shape('M-154 -24H154Q154 0 130 0H-130Q-154 0 -154 -24Z', paper) +
      shade('M-34 -24H34Q32 -14 22 -14H-22Q-32 -14 -34 -24ZM80 -24H154Q154 0 130 0H70Z'),
  },
  {
    width: 270,
    height: 210,
    words: /camera|photo/i,
    draw: ({ main, second, accent, paper, ink }) =>
      shape('M-54 -160L-40 -194Q-36 -202 -28 -202H28Q36 -202 40 -194L54 -160Z', main) +
      box(-104, -178, 40, 26, 8, accent) +
      box(-132, -164, 264, 164, 26, main) +
      box(-132, -124, 264, 72, 0, second) +
      shade('M76 -164H106Q132 -164 132 -138V-26Q132 0 106 0H76Z') +
      circle(0, -86, 66, paper) +
      circle(0, -86, 52, ink) +
      circle(0, -86, 32, accent) +
      circle(0, -86, 17, ink) +
      circle(-16, -104, 8, paper) +
      box(78, -148, 34, 16, 6, paper) +
      shine('M-112 -142H-82', 7),
  },
  {
    width: 160,
    height: 270,
    words: /speaker|radio/i,
    draw: ({ main, second, accent, paper, ink }) =>
      box(-78, -266, 156, 258, 30, main) +
      shade('M34 -266H48Q78 -266 78 -236V-38Q78 -8 48 -8H34Z') +
      box(-54, -10, 30, 10, 4, ink) +
      box(24, -10, 30, 10, 4, ink) +
      circle(0, -204, 36, second) +
      circle(0, -204, 16, ink) +
      circle(0, -94, 58, second) +
      circle(0, -94, 42, ink) +
      circle(0, -94, 18, accent) +
      circle(-52, -242, 5, paper) +
      shine('M-34 -116Q-26 -128 -14 -132', 5),
  },
]

export const travel: Motifs = [
  {
    width: 200,
    height: 300,
    words: /luggage|suitcase|hotel/i,
    draw: ({ main, second, accent, paper, ink }) =>
      line('M-34 -220V-292H34V-220', ink, 11) +
      circle(-58, -12, 12, ink) +
      circle(58, -12, 12, ink) +
      box(-96, -226, 192, 212, 28, main) +
      line('M-48 -204V-36M0 -204V-36M48 -204V-36', second, 7) +
      shade('M48 -226H68Q96 -226 96 -198V-42Q96 -14 68 -14H48Z') +
      circle(-24, -150, 30, paper) +
      shape('M-42 -146L-24 -170L-6 -146Z', accent) +
      box(4, -98, 60, 38, 8, accent) +
      line('M18 -79H50', paper, 5) +
      shine('M-78 -190V-150'),
  },
  {
    width: 220,
    height: 290,
    words: /globe|world|flight|abroad|tour/i,
    draw: ({ main, second, accent, leaf, wood }) =>
      line('M0 -40V-12', wood, 14) +
      box(-66, -18, 132, 18, 9, wood) +
      line('M-70 -256A116 116 0 1 0 92 -92', accent, 11) +
      circle(0, -168, 88, main) +
      shape('M-62 -216Q-30 -250 6 -248Q14 -222 -12 -212Q-18 -180 -48 -176Q-74 -190 -62 -216Z', leaf) +
      shape('M10 -190Q50 -212 74 -186Q80 -150 50 -136Q36 -104 18 -112Q14 -146 4 -160Z', leaf) +
      shape('M-46 -140Q-20 -150 -12 -128Q-20 -100 -34 -96Q-52 -114 -46 -140Z', second) +
      shade('M36 -248A88 88 0 0 1 20 -82Q84 -160 36 -248Z') +
      shine('M-72 -186Q-66 -210 -52 -222'),
  },
  {
    width: 230,
    height: 320,
    words: /balloon/i,
    draw: ({ main, second, accent, paper, wood }) =>
      line('M-44 -118L-24 -58M44 -118L24 -58', wood, 5) +
      shape('M0 -320A110 110 0 0 1 110 -210Q108 -156 44 -112H-44Q-108 -156 -110 -210A110 110 0 0 1 0 -320Z', main) +
      shape('M0 -320Q64 -300 62 -210Q60 -150 22 -112H-22Q-60 -150 -62 -210Q-64 -300 0 -320Z', second) +
      shape('M0 -320Q24 -290 24 -210Q24 -150 10 -112H-10Q-24 -150 -24 -210Q-24 -290 0 -320Z', paper) +
      shade('M30 -316A110 110 0 0 1 110 -210Q108 -156 44 -112H14Q86 -200 30 -316Z') +
      box(-48, -124, 96, 16, 8, accent) +
      shape('M-34 -62H34L28 -8Q27 0 18 0H-18Q-27 0 -28 -8Z', wood) +
      line('M-32 -44H32', paper, 5) +
      shine('M-88 -232Q-82 -266 -60 -286'),
  },
  {
    width: 300,
    height: 290,
    words: /beach|\bsea\b|island/i,
    draw: ({ main, second, accent, paper, wood }) =>
      line('M10 -14L-14 -262', wood, 10) +
      shape(
        'M-150 -136Q-136 -262 -16 -274Q104 -284 146 -164Q96 -184 62 -156Q22 -180 -10 -150Q-46 -172 -76 -142Q-110 -160 -150 -136Z',
        main,
      ) +
      shape('M-76 -142Q-72 -230 -16 -274Q32 -242 62 -156Q22 -180 -10 -150Q-46 -172 -76 -142Z', second) +
      shade('M-16 -274Q104 -284 146 -164Q96 -184 62 -156Q44 -230 -16 -274Z') +
      circle(-17, -280, 9, accent) +
      oval(10, -4, 128, 14, accent) +
      circle(84, -44, 36, paper) +
      shape('M84 -80A36 36 0 0 1 116 -28Q102 -52 84 -44ZM48 -44A36 36 0 0 0 98 -11Q84 -26 84 -44Z', main) +
      shine('M-128 -168Q-114 -212 -84 -236'),
  },
  {
    width: 200,
    height: 260,
    words: /backpack|hiking|camping|mountain/i,
    draw: ({ main, second, accent, paper }) =>
      line('M-26 -236Q-26 -262 0 -262Q26 -262 26 -236', accent, 11) +
      box(-104, -120, 40, 100, 18, accent) +
      box(64, -120, 40, 100, 18, accent) +
      shape('M-84 -160Q-84 -244 0 -244Q84 -244 84 -160V-26Q84 0 58 0H-58Q-84 0 -84 -26Z', main) +
      shade('M30 -238Q84 -224 84 -160V-26Q84 0 58 0H36Q60 -120 30 -238Z') +
      box(-58, -104, 116, 84, 18, second) +
      line('M-40 -80H40', paper, 7) +
      box(-62, -196, 124, 14, 7, accent) +
      circle(0, -152, 17, paper) +
      shape('M-11 -146L0 -164L11 -146Z', accent) +
      shine('M-66 -170Q-62 -200 -42 -214'),
  },
]

export const entertainment: Motifs = [
  {
    width: 210,
    height: 290,
    words: /popcorn|cinema|movie|film/i,
    draw: ({ main, second, paper, wood }) =>
      circle(-62, -206, 34, corn) +
      circle(-20, -234, 38, paper) +
      circle(30, -240, 36, corn) +
      circle(68, -204, 32, paper) +
      circle(4, -198, 38, corn) +
      circle(-44, -250, 20, paper) +
      circle(-16, -228, 8, wood) +
      circle(36, -246, 8, wood) +
      circle(-60, -202, 7, wood) +
      shape('M-100 -190H100L72 -10Q70 0 60 0H-60Q-70 0 -72 -10Z', paper) +
      shape('M-100 -190H-60L-46 0H-60Q-70 0 -72 -10ZM-20 -190H20L14 0H-14ZM100 -190H60L46 0H60Q70 0 72 -10Z', main) +
      shade('M52 -190H100L72 -10Q70 0 60 0H34Z') +
      oval(0, -100, 46, 30, second) +
      shape('M0 -118L6 -106L20 -104L10 -95L12 -82L0 -88L-12 -82L-10 -95L-20 -104L-6 -106Z', main),
  },
  {
    width: 270,
    height: 240,
    words: /stream|series|premiere|theat/i,
    draw: ({ main, second, accent, paper, ink }) =>
      box(-126, -164, 252, 164, 16, ink) +
      box(-126, -164, 252, 42, 8, paper) +
      shape('M-104 -164H-62L-84 -122H-126ZM-20 -164H22L0 -122H-42ZM64 -164H106L84 -122H42Z', main) +
      `<g transform="rotate(-13 -120 -166)">${box(-126, -208, 252, 42, 8, paper) + shape('M-126 -208H-84L-62 -166H-104ZM-42 -208H0L22 -166H-20ZM42 -208H84L106 -166H64Z', main)}</g>` +
      circle(-114, -166, 9, accent) +
      circle(0, -60, 40, second) +
      shape('M-12 -82L24 -60L-12 -38Z', ink) +
      line('M-104 -98H-66M-104 -76H-78', `${paper}88`, 6) +
      shade('M76 -122H126V-16Q126 0 110 0H76Z'),
  },
  {
    width: 290,
    height: 230,
    words: /vinyl|record|music/i,
    draw: ({ main, second, accent, paper, ink }) =>
      circle(46, -114, 100, ink) +
      `<g fill="none" stroke="${paper}" stroke-opacity=".25" stroke-width="3"><circle cx="46" cy="-114" r="84"/><circle cx="46" cy="-114" r="68"/><circle cx="46" cy="-114" r="52"/></g>` +
      circle(46, -114, 34, accent) +
      circle(46, -114, 7, paper) +
      box(-144, -224, 184, 224, 10, main) +
      circle(-52, -112, 62, second) +
      shape('M-114 -112A62 62 0 0 1 10 -112Z', accent) +
      line('M-120 -202H-70', paper, 8) +
      shade('M4 -224H30Q40 -224 40 -214V-10Q40 0 30 0H4Z') +
      shine('M-124 -36V-20'),
  },
  {
    width: 290,
    height: 210,
    words: /\bgam(es?|ing)\b|console|arcade/i,
    draw: ({ main, second, accent, paper, ink }) =>
      shape(
        'M-78 -196H78Q124 -196 136 -140L148 -52Q152 -2 116 0Q92 0 72 -34L60 -56H-60L-72 -34Q-92 0 -116 0Q-152 -2 -148 -52L-136 -140Q-124 -196 -78 -196Z',
        main,
      ) +
      shade('M62 -196H78Q124 -196 136 -140L148 -52Q152 -2 116 0Q106 0 96 -8Q130 -110 62 -196Z') +
      shape('M-90 -164H-70V-144H-50V-124H-70V-104H-90V-124H-110V-144H-90Z', ink) +
      circle(80, -156, 12, second) +
      circle(80, -112, 12, accent) +
      circle(58, -134, 12, paper) +
      circle(102, -134, 12, paper) +
      circle(-30, -90, 19, ink) +
      circle(30, -90, 19, ink) +
      box(-22, -168, 44, 20, 10, second) +
      shine('M-120 -150Q-114 -172 -96 -180', 6),
  },
  {
    width: 170,
    height: 330,
    words: /guitar|concert|festival/i,
    draw: ({ main, second, accent, paper, ink }) =>
      box(-13, -290, 26, 150, 4, ink) +
      shape('M-20 -328H20L16 -280H-16Z', accent) +
      shape(
        'M-46 -168Q-20 -184 0 -172Q20 -184 46 -168Q70 -144 52 -112Q88 -88 82 -46Q72 0 0 0Q-72 0 -82 -46Q-88 -88 -52 -112Q-70 -144 -46 -168Z',
        main,
      ) +
      shade('M26 -176Q38 -174 46 -168Q70 -144 52 -112Q88 -88 82 -46Q72 0 0 0Q76 -70 26 -176Z') +
      circle(0, -104, 27, second) +
      circle(0, -104, 20, ink) +
      box(-32, -44, 64, 12, 6, ink) +
      line('M-5 -316V-40M5 -316V-40', paper, 2) +
      shine('M-62 -56Q-62 -74 -48 -86'),
  },
]

export const health: Motifs = [
  {
    width: 260,
    height: 220,
    words: /pharmacy|first.?aid|check-?up|doctor/i,
    draw: ({ main, second, accent, paper, leaf }) =>
      line('M-44 -164V-196Q-44 -210 -30 -210H30Q44 -210 44 -196V-164', accent, 14) +
      box(-126, -172, 252, 172, 28, main) +
      box(-126, -118, 252, 12, 0, second) +
      shade('M70 -172H98Q126 -172 126 -144V-28Q126 0 98 0H70Z') +
      circle(0, -84, 56, paper) +
      shape('M-13 -120H13V-97H36V-71H13V-48H-13V-71H-36V-97H-13Z', leaf) +
      shine('M-104 -148H-70'),
  },
  {
    width: 150,
    height: 250,
    words: /vitamin|\bpills?\b|supplement|tablet/i,
    draw: ({ main, second, accent, paper }) =>
      box(-58, -250, 116, 58, 12, paper) +
      line('M-34 -236V-206M-12 -236V-206M12 -236V-206M34 -236V-206', second, 5) +
      box(-46, -198, 92, 22, 0, main) +
      box(-72, -182, 144, 182, 26, main) +
      box(-72, -136, 144, 92, 0, paper) +
      shade('M28 -182H46Q72 -182 72 -156V-26Q72 0 46 0H28Z') +
      shape('M-6 -62Q-52 -70 -42 -122Q4 -116 -6 -62Z', accent) +
      shape('M2 -62Q0 -98 38 -104Q42 -66 2 -62Z', second) +
      shine('M-54 -160H-34', 7),
  },
  {
    width: 250,
    height: 230,
    words: /heart|blood/i,
    draw: ({ main, second, paper }) =>
      shape('M0 0Q-124 -84 -124 -154Q-122 -222 -62 -222Q-18 -222 0 -180Q18 -222 62 -222Q122 -222 124 -154Q124 -84 0 0Z', main) +
      shade('M74 -221Q122 -214 124 -154Q124 -84 0 0Q114 -120 74 -221Z') +
      line('M-122 -122H-58L-38 -158L-4 -76L22 -136L34 -112H120', paper, 10) +
      circle(-58, -122, 9, second) +
      shine('M-98 -160Q-94 -188 -70 -194'),
  },
  {
    width: 230,
    height: 270,
    words: /herb|\btea\b|yoga|\bspa\b/i,
    draw: ({ main, second, accent, leaf, wood }) =>
      shape('M-58 -130Q-120 -170 -100 -238Q-40 -220 -40 -130ZM-30 -130Q-50 -210 2 -256Q36 -200 0 -130Z', leaf) +
      shade('M-30 -130Q20 -190 2 -256Q36 -200 0 -130Z') +
      line('M30 -120L92 -236', wood, 26) +
      circle(96, -242, 19, wood) +
      shape('M-106 -140H106Q104 -52 44 -32L52 0H-52L-44 -32Q-104 -52 -106 -140Z', main) +
      shade('M50 -140H106Q104 -52 44 -32L52 0H14Q64 -50 50 -140Z') +
      box(-114, -152, 228, 24, 12, second) +
      circle(0, -84, 16, accent) +
      shine('M-84 -108Q-80 -82 -64 -66'),
  },
  {
    width: 200,
    height: 230,
    words: /\bcold\b|pain|relief/i,
    draw: ({ main, second, accent, paper }) =>
      `<g transform="rotate(24 0 -110)">${
        box(-40, -216, 80, 210, 40, paper) +
        shape('M-40 -112H40V-46A40 40 0 0 1 -40 -46Z', main) +
        shade('M12 -214Q40 -206 40 -176V-46Q40 -14 12 -8Z')
      }${shine('M-22 -176V-134')}</g>` +
      circle(58, -34, 34, second) +
      line('M40 -34H76', paper, 6) +
      circle(-74, -20, 20, accent),
  },
]
