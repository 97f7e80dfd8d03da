import { box, brand, circle, line, looks, move, oval, picture, shade, shape, shine } from './draw'
import { food, type Thing } from './goods'
import { entertainment, travel } from './leisure'
import { stand } from './scenes'

const { berry, apricot, cream, ink, teal, leaf, sky } = brand

export const star = (x: number, y: number, size: number, fill: string) =>
  move(x, y, shape('M0 -10L2.9 -4 9.5 -3.1 4.8 1.5 5.9 8.1 0 5 -5.9 8.1 -4.8 1.5 -9.5 -3.1 -2.9 -4Z', fill), size / 10)

const heart = (x: number, y: number, size: number, fill: string) =>
  move(x, y, shape('M0 9C-14 0 -10 -9 -5 -9Q-1 -9 0 -5Q1 -9 5 -9C10 -9 14 0 0 9Z', fill), size / 10)

/** The member's card, centred on (0, 0). */
export const memberCard =
  box(-120, -76, 240, 152, 20, berry) +
  shape('M10 76Q30 -40 120 -36V56Q120 76 100 76Z', '#bf3a77') +
  box(-94, -52, 44, 34, 9, apricot) +
  line('M-94 -35H-80M-64 -35H-50', '#d98a45', 4) +
  line('M-94 44V24M-82 44V24M-72 44V24M-58 44V24M-48 44V24M-34 44V24M-24 44V24', cream, 5) +
  heart(86, -42, 18, cream)

const coin = (x: number, y: number, r: number) =>
  circle(x, y, r, '#f4a64f') + circle(x, y, r * 0.78, '#ffc98f') + star(x, y + r * 0.03, r * 0.5, '#e48a2c')

export const coins: Thing = {
  width: 260,
  height: 250,
  draw: () => {
    const pile = (x: number, count: number) => {
      let all = ''
      for (let i = 0; i < count; i++) all += box(x - 52 + (i % 2) * 5, -26 * (i + 1), 104, 26, 9, i % 2 ? '#ffc98f' : '#f4a64f')
      return all + shade(`M${x + 22} ${-26 * count}H${x + 52}V0H${x + 22}Z`)
    }
    return pile(-72, 4) + pile(58, 6) + coin(-66, -154, 48) + shine('M-100 -160Q-96 -180 -78 -188', 6)
  },
}

const tillScene = () => {
  const skin = '#e8a27b'
  return (
    box(0, 0, 720, 960, 0, '#ffe8d3') +
    circle(360, 420, 300, '#ffd3a8') +
    box(0, 668, 720, 292, 0, berry) +
    box(0, 660, 720, 40, 0, '#fff6ee') +
    shade('M0 700H720V716H0Z') +
    line('M150 780V960M360 780V960M570 780V960', '#8d124d', 6) +
    // bag
    oval(216, 682, 130, 11, '#e9d5c6') +
    shape('M150 420Q110 330 150 270Q190 310 186 420ZM186 420Q176 300 226 256Q260 330 226 420Z', leaf) +
    shape('M240 430L268 262Q280 236 302 246Q322 256 314 282L286 430Z', '#d98f4e') +
    line('M272 304L300 294M264 344L294 334', '#ffe3c2', 7) +
    line('M166 470V426Q166 372 216 372Q266 372 266 426V470', '#125e59', 12) +
    shape('M104 412H328L340 668Q340 682 326 682H106Q92 682 92 668Z', teal) +
    shade('M270 412H328L340 668Q340 682 326 682H276Z') +
    line('M166 456V426Q166 372 216 372Q266 372 266 426V456', apricot, 12) +
    heart(210, 566, 46, apricot) +
    shine('M122 440L116 520') +
    // till with its receipt
    oval(436, 684, 110, 11, '#e9d5c6') +
    shape('M376 350V236L391 246 406 236 421 246 436 236 451 246 466 236 481 246 496 236V350Z', '#fff') +
    line('M396 274H474M396 296H452', '#e3cfc2', 7) +
    box(342, 322, 188, 362, 34, ink) +
    shade('M480 322H496Q530 322 530 356V650Q530 684 496 684H480Z') +
    box(362, 346, 148, 122, 16, '#d8efec') +
    circle(436, 407, 38, teal) +
    line('M419 408L431 420L454 395', '#fff', 9) +
    line('M386 510H387M436 510H437M486 510H487M386 552H387M436 552H437M486 552H487M386 594H387M436 594H437', '#6b4d64', 24) +
    line('M486 594H487', apricot, 24) +
    // hand with the card
    `<path d="M820 694L668 592" stroke="${sky}" stroke-width="104"/><path d="M694 609L664 589" stroke="#fff6ee" stroke-width="112"/>` +
    line('M664 589L622 562', skin, 78) +
    move(536, 512, memberCard, 0.9, -14) +
    line('M640 570Q612 560 580 530', skin, 34) +
    line('M584 527L577 521', '#f6c3a4', 15)
  )
}

const coupon = (fill: string, stub: string, mark: string) =>
  shape(
    'M-150 -66Q-150 -84 -132 -84H50A16 16 0 0 0 82 -84H132Q150 -84 150 -66V66Q150 84 132 84H82A16 16 0 0 0 50 84H-132Q-150 84 -150 66Z',
    fill,
  ) +
  shape('M66 -68A16 16 0 0 0 82 -84H132Q150 -84 150 -66V66Q150 84 132 84H82A16 16 0 0 0 66 68Z', stub) +
  `<path d="M66 -54V58" stroke="#fff" stroke-opacity=".8" stroke-width="5" stroke-dasharray="9 9"/>` +
  circle(-84, 0, 46, '#fff9f5') +
  mark +
  line('M-16 -20H36M-16 8H18', '#ffffffb0', 12)

const couponScene = () => {
  const shadow = (x: number, y: number, turn: number) =>
    move(x + 8, y + 12, `<rect x="-188" y="-105" width="376" height="210" rx="24" fill="${ink}" fill-opacity=".13"/>`, 1, turn)
  return (
    box(0, 0, 720, 960, 0, '#fbdde4') +
    circle(360, 450, 300, '#f6bfcd') +
    shape('M0 790Q360 730 720 790V960H0Z', '#f1aec0') +
    oval(372, 838, 170, 15, '#dd8da4') +
    box(206, 120, 308, 714, 50, ink) +
    box(223, 137, 274, 680, 35, '#fff9f5') +
    shape('M223 290V172Q223 137 258 137H462Q497 137 497 172V290Q360 350 223 290Z', '#ffdcbb') +
    box(312, 154, 96, 15, 7, ink) +
    shadow(318, 336, -7) +
    move(
      318,
      336,
      coupon(berry, '#7f0f45', line('M-68 -18L-100 18', berry, 9) + circle(-100, -13, 10, berry) + circle(-68, 13, 10, berry)),
      1.25,
      -7,
    ) +
    shadow(404, 528, 6) +
    move(404, 528, coupon(teal, '#125e59', heart(-84, 2, 25, teal)), 1.25, 6) +
    shadow(322, 712, -4) +
    move(322, 712, coupon('#f59a4a', '#dc7f30', star(-84, 1, 29, '#f59a4a')), 1.25, -4) +
    star(586, 300, 24, apricot) +
    circle(128, 500, 13, teal) +
    circle(602, 690, 13, berry)
  )
}

/** A rounded frame with an object on its floor. */
const niche = (x: number, y: number, width: number, height: number, wall: string, floor: string, content: string) => {
  const r = width / 2
  const foot = y + height
  return (
    shape(`M${x} ${y + r}a${r} ${r} 0 0 1 ${width} 0V${foot - 60}H${x}Z`, wall) +
    shape(`M${x} ${foot - 62}h${width}v30q0 32 -32 32h${64 - width}q-32 0 -32 -32Z`, floor) +
    content
  )
}

const perkScene = () => {
  const lotus = (x: number, y: number) =>
    shape(
      `M${x} ${y}q-70 -8 -78 -62q52 0 78 62q-42 -50 -34 -92q40 26 34 92q-6 -66 34 -92q8 42 -34 92q26 -62 78 -62q-8 54 -78 62Z`,
      '#f08fae',
    ) + shape(`M${x} ${y}q-38 -50 0 -108q38 58 0 108Z`, '#fbd0dc')
  return (
    box(0, 0, 720, 960, 0, '#fdf0e6') +
    niche(
      92,
      110,
      256,
      420,
      berry,
      '#7f0f45',
      stand(entertainment[0], 220, 498, 190, 270, { ...looks.rose, main: '#d8345f', second: '#ffd08a' }),
    ) +
    niche(
      372,
      110,
      256,
      330,
      apricot,
      '#f0924a',
      stand(food[2], 506, 410, 186, 200, { ...looks.mint, second: cream, accent: looks.mint.main }),
    ) +
    niche(92, 554, 256, 296, sky, '#3b86b8', stand(travel[2], 220, 812, 190, 226, { ...looks.sky, main: berry, second: apricot })) +
    niche(
      372,
      464,
      256,
      386,
      teal,
      '#125e59',
      oval(504, 818, 92, 10, '#0d4a46') +
        oval(500, 792, 84, 27, '#4b3550') +
        oval(496, 746, 66, 24, '#6d5472') +
        oval(502, 706, 47, 19, '#927a95') +
        lotus(500, 692) +
        shine('M436 784Q448 774 466 772M448 738Q458 731 470 730', 6),
    )
  )
}

const stampScene = () => {
  const marks = [berry, teal, '#f08a3c', '', teal, '#f08a3c', berry, teal]
  let card =
    box(-236, -172, 472, 344, 34, '#fffaf6') +
    shape('M-236 -92V-138Q-236 -172 -202 -172H202Q236 -172 236 -138V-92Z', berry) +
    heart(-188, -130, 21, apricot) +
    line('M-146 -132H-30', '#ffffffa0', 14)
  for (let i = 0; i < 8; i++) {
    const x = -165 + (i % 4) * 110
    const y = i < 4 ? -28 : 92
    const fill = marks[i]
    card += fill
      ? circle(x, y, 45, fill) + (i % 2 ? heart(x, y + 2, 23, cream) : star(x, y + 1, 27, cream))
      : `<circle cx="${x}" cy="${y}" r="42" fill="#f8e9df" stroke="#e3c3b0" stroke-width="5" stroke-dasharray="10 9"/>`
  }
  return (
    box(0, 0, 720, 960, 0, '#dff0ed') +
    circle(360, 430, 300, '#b7deda') +
    box(0, 700, 720, 260, 0, '#8ccac3') +
    move(366, 462, `<rect x="-236" y="-172" width="472" height="344" rx="34" fill="${ink}" fill-opacity=".13"/>`, 1, -7) +
    move(354, 446, card, 1, -7) +
    // the stamp above the last free field
    move(
      520,
      376,
      box(-52, -18, 104, 24, 8, ink) +
        box(-60, -66, 120, 52, 16, apricot) +
        shape('M-18 -60Q-10 -110 -30 -140A38 38 0 1 1 30 -140Q10 -110 18 -60Z', '#d98f4e') +
        shade('M8 -60V-196Q62 -180 30 -140Q10 -110 18 -60ZM24 -66H44Q60 -66 60 -50V-30Q60 -14 44 -14H24Z') +
        shine('M-22 -170Q-18 -182 -6 -186'),
      1,
      7,
    ) +
    stand(coins, 226, 800, 270, 250, looks.rose) +
    // the reward
    oval(506, 804, 104, 13, '#68aaa3') +
    box(416, 680, 172, 122, 12, berry) +
    box(402, 640, 200, 50, 12, '#bf2a70') +
    shade('M550 690H588V790Q588 802 576 802H550ZM416 690H588V700H416Z') +
    box(486, 640, 32, 162, 0, apricot) +
    shape('M502 642Q420 640 440 596Q470 572 502 642Q534 572 564 596Q584 640 502 642Z', apricot) +
    circle(502, 636, 14, '#f0924a')
  )
}

const scenes = [tillScene, couponScene, perkScene, stampScene]

export const onboardingPicture = (scene: number): Uint8Array => picture(720, 960, (scenes[scene] ?? tillScene)())
