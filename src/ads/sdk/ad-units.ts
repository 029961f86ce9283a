const adUnit = (section: string, platform: 'ios' | 'and') =>
  `/10000000/us/zarvo/${section}/app/us_zarvo_${section}_${platform}_mid_center`;

const adUnitsOf = (platform: 'ios' | 'and') => ({
  HOME: adUnit('home', platform),
  WEATHER: adUnit('weather', platform),
  TRAVEL: adUnit('travel', platform),
  GARDEN: adUnit('garden', platform),
  OUTDOORS: adUnit('outdoors', platform),
});

/** Example ad units by property. The application's own slots take theirs from the build settings. */
export const AdUnitsAndroid = adUnitsOf('and');
export const AdUnitsIos = { ...adUnitsOf('ios'), SAILING: adUnit('sailing', 'ios') };
