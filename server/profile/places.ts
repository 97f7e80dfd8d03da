/** A part of the address tables: the zip code of each city, by province. */
const ZIP_CODES: Readonly<Record<string, Readonly<Record<string, number>>>> = {
  Batangas: { 'Batangas City': 4200, Lipa: 4217, Nasugbu: 4231, Rosario: 4225, Tanauan: 4232 },
  Benguet: { Baguio: 2600, Itogon: 2604, 'La Trinidad': 2601 },
  Bulacan: { Baliwag: 3006, Malolos: 3000, Marilao: 3019, Meycauayan: 3020 },
  Cavite: { Bacoor: 4102, Dasmariñas: 4114, Imus: 4103, Rosario: 4106, Tagaytay: 4120 },
  Cebu: { 'Cebu City': 6000, 'Lapu-Lapu': 6015, Mandaue: 6014, Talisay: 6045 },
  'Davao del Sur': { 'Davao City': 8000, Digos: 8002 },
  Iloilo: { 'Iloilo City': 5000, Oton: 5020, Passi: 5037 },
  Laguna: { Biñan: 4024, Calamba: 4027, 'Los Baños': 4030, 'Santa Rosa': 4026 },
  'Metro Manila': {
    Caloocan: 1400,
    Makati: 1200,
    Mandaluyong: 1550,
    Manila: 1000,
    Marikina: 1800,
    Muntinlupa: 1770,
    Parañaque: 1700,
    Pasay: 1300,
    Pasig: 1600,
    'Quezon City': 1100,
    Taguig: 1630,
  },
  Pampanga: { Angeles: 2009, Mabalacat: 2010, 'San Fernando': 2000 },
  Rizal: { Antipolo: 1870, Cainta: 1900, Taytay: 1920 },
}

/**
 * Keeps the order in which the table is written.
 */
export const provinces = Object.keys(ZIP_CODES)

/**
 * The numbering comes after the provinces are joined, so an Id is unique across all of them:
 * Batangas City is 1 and Baguio, after five cities of Batangas, is 6. A city inserted in the
 * middle shifts the Ids of those behind it. A name alone does not identify a city, since Rosario
 * is in both Batangas and Cavite.
 */
export const cities = Object.entries(ZIP_CODES)
  .flatMap(([Province, codes]) => Object.entries(codes).map(([CityDescription, ZipCode]) => ({ Province, CityDescription, ZipCode })))
  .map((city, index) => ({ Id: index + 1, ...city }))
