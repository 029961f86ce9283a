/** A surface feature: latitude and longitude in degrees (east is to the right), and its diameter in km. */
export type Landmark = readonly [latitude: number, longitude: number, width: number];

/** The dark basalt plains. Elongated ones consist of several circles. */
export const maria: Landmark[] = [
  [32.8, -15.6, 1120], // Imbrium
  [28, 17.5, 660], // Serenitatis
  [8.5, 31.4, 760], // Tranquillitatis
  [12, 22, 460],
  [17, 59.1, 470], // Crisium
  [-7.8, 51.3, 600], // Fecunditatis
  [2, 48, 380],
  [-15.2, 35.5, 340], // Nectaris
  [-24.4, -38.6, 390], // Humorum
  [-21.3, -16.6, 600], // Nubium
  [-10.5, -24, 420], // Cognitum
  [7.5, -31, 520], // Insularum
  [12, -9, 300], // Sinus Aestuum
  [13.3, 3.6, 240], // Vaporum
  [1.6, 1, 220], // Sinus Medii
  [22, -52, 840], // Oceanus Procellarum
  [4, -48, 760],
  [42, -53, 560],
  [-8, -42, 460],
  [45, -32, 260], // Sinus Iridum
  [57, -36, 230], // Frigoris
  [58, -20, 210],
  [57, -3, 210],
  [56, 12, 220],
  [54, 27, 220],
  [56.8, 81, 220], // Humboldtianum
  [-1.7, 87, 340], // Smythii
  [-5.4, -68.3, 170], // Grimaldi
  [51.6, -9.4, 95], // Plato
];

/** Young craters with bright ejecta rays. */
export const rayCraters: Landmark[] = [
  [-43.3, -11.2, 86], // Tycho
  [9.6, -20.1, 96], // Copernicus
  [8.1, -38, 34], // Kepler
  [23.7, -47.4, 40], // Aristarchus
  [16.1, 46.8, 28], // Proclus
  [-8.9, 61, 130], // Langrenus
  [-34, 62, 40], // Stevinus
  [61, 45, 34], // near Thales
  [59, -50, 40], // Anaxagoras and its neighbours
];

/** Old craters, large enough to be seen where the shadows are long. */
export const oldCraters: Landmark[] = [
  [-58.4, -14.4, 225], // Clavius
  [-49.6, -21.7, 145], // Longomontanus
  [-50, -6, 163], // Maginus
  [-9.3, -1.9, 154], // Ptolemaeus
  [-13.7, -3.2, 108], // Alphonsus
  [-18.2, -1.9, 96], // Arzachel
  [-11.4, 26.4, 100], // Theophilus
  [-13.2, 24, 98], // Cyrillus
  [-18, 23.4, 99], // Catharina
  [-25.1, 60.4, 177], // Petavius
  [-44.3, -55.3, 206], // Schickard
  [-17.5, -40, 110], // Gassendi
  [-11.2, 4.1, 129], // Albategnius
  [-33, 1, 130], // Walther
  [-41.7, 14, 115], // Maurolycus
  [-30.5, -9, 90], // Pitatus
  [29.7, -4, 81], // Archimedes
  [46.7, 44.4, 87], // Atlas
  [44.4, 39, 125], // Hercules and its neighbours
  [31.8, 29.9, 95], // Posidonius
  [50.2, 17.4, 87], // Aristoteles
];
