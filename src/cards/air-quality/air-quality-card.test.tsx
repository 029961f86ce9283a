import { GetAirQualityDocument, GetUsEpaAirQualityDocument } from '@/graphql/documents';
import { findFieldProblems, renderCard } from '@/testing';
import { AirQualityCard } from '.';

const flags = vi.hoisted(() => ({ clickthroughConditionsEnabled: true }));
vi.mock('@/core/features', () => ({ useFeatures: () => flags }));
vi.mock('expo-router', () => ({ default: { useRouter: () => ({}) } }));

/** The fields whose absence also removes other texts. */
const essentialFields = (problems: string[]) => [
  ...new Set(problems.map((problem) => problem.split(' ')[0])),
];

it.each([
  [
    'the US EPA index when details are enabled',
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
    'the universal index when details are disabled',
    false,
    GetAirQualityDocument,
    [
      'airQuality.conditions',
      'airQuality.conditions.level',
      'airQuality.conditions.universalAqi',
      'airQuality.conditions.universalAqi.value',
    ],
  ],
])('shows %s, and tolerates every missing field', async (_, isOn, document, fields) => {
  flags.clickthroughConditionsEnabled = isOn;
  const problems = await findFieldProblems(<AirQualityCard />, { documents: [document] });
  expect(essentialFields(problems)).toEqual(fields);
  expect(problems.filter((problem) => / shows | breaks /.test(problem))).toEqual([]);
});

it('renders nothing on a page without coordinates', async () => {
  const { container } = await renderCard(<AirQualityCard />, {
    documents: [GetAirQualityDocument, GetUsEpaAirQualityDocument],
    coordinates: null,
  });
  expect(container.textContent).toBe('');
});
