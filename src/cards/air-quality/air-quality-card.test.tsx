import { GetAirQualityDocument, GetUsEpaAirQualityDocument } from '@/graphql/documents';
import { findFieldProblems, renderCard } from '../testing';
import { AirQualityCard } from '.';

const flags = vi.hoisted(() => ({ clickthroughConditionsEnabled: true }));
vi.mock('@/core/features', () => ({ useFeatures: () => flags }));
vi.mock('expo-router', () => ({ default: { useRouter: () => ({}) } }));

/** The fields that take other texts along when they are missing. */
const essentialFields = (troubles: string[]) => [
  ...new Set(troubles.map((trouble) => trouble.split(' ')[0])),
];

it.each([
  [
    'on the US scale while there are details',
    true,
    GetUsEpaAirQualityDocument,
    [
      'airQuality.index.kind',
      'airQuality.conditions.reading.aqi',
      'airQuality.conditions.reading.aqi.value',
      'airQuality.conditions.reading.aqi.unit',
      'airQuality.conditions.reading.category',
      'airQuality.conditions.reading.category.kind',
    ],
  ],
  [
    'on the universal scale without them',
    false,
    GetAirQualityDocument,
    [
      'airQuality.conditions',
      'airQuality.conditions.level',
      'airQuality.conditions.universalAqi',
      'airQuality.conditions.universalAqi.value',
    ],
  ],
])(
  'shows the air %s, and bears every missing field',
  { timeout: 60_000 },
  async (_, isOn, document, fields) => {
    flags.clickthroughConditionsEnabled = isOn;
    const troubles = await findFieldProblems(<AirQualityCard />, { documents: [document] });
    expect(essentialFields(troubles)).toEqual(fields);
    expect(troubles.filter((trouble) => / shows | breaks /.test(trouble))).toEqual([]);
  },
);

it('has no place without a position', async () => {
  const { container } = await renderCard(<AirQualityCard />, {
    documents: [GetAirQualityDocument, GetUsEpaAirQualityDocument],
    coordinates: null,
  });
  expect(container.textContent).toBe('');
});
