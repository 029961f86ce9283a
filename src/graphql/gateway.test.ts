import type { DocumentNode, OperationVariables } from '@apollo/client';
import { startGateway } from '../../gateway/server';
import { createContentGatewayClient } from './create-client';
import * as documents from './documents';

const LONDON = 1019;
const place = { woeid: LONDON, lang: 'en-GB' };
const now = Math.floor(Date.now() / 1000);

/** What a query needs beside a place, a language and a unit system. */
const ownVariables: Record<string, OperationVariables> = {
  GetConditionDetailsDocument: { ...place, includeWind: true },
  GetDailySummaryDocument: { ...place, kind: 'WIND' },
  GetLocationPhotoDocument: {
    input: { woeid: LONDON },
    transformInputs: [{ formatType: 'WEBP', pixelRatio: 2, resizeFillW: 530, resizeFillH: 640 }],
  },
  RadarTilesDocument: {
    topLatitude: 52,
    bottomLatitude: 51,
    leftLongitude: -1,
    rightLongitude: 1,
    zoom: 7,
    timestampFrom: now - 3600,
    timestampTo: now,
  },
  ResolveMigrationLocationDocument: { woeid: LONDON },
  SearchLocationsDocument: { query: 'lond', includeCurrentConditions: true },
};
const byLink = ['ResolveLocationByLinkDocument', 'ResolveLocationAndAlertsByLinkDocument'];

it('the gateway serves every document, and all responses stay readable from one cache', async ({
  onTestFinished,
}) => {
  const gateway = await startGateway({ port: 0 });
  onTestFinished(gateway.close);
  const client = createContentGatewayClient(`${gateway.url}/graphql`);
  const queries = Object.entries<DocumentNode>(documents)
    .filter(([name]) => name.endsWith('Document') && !byLink.includes(name))
    .map(([name, query]) => ({ name, query, variables: ownVariables[name] ?? place }));

  const empty: string[] = [];
  const responses = new Map<DocumentNode, unknown>();
  for (const { name, query, variables } of queries) {
    const { data } = await client.query<object>({ query, variables });
    if (Object.values(data ?? {})[0] == null) empty.push(name);
    responses.set(query, data);
  }
  const unread = queries.filter(({ query, variables }) => !client.readQuery<object>({ query, variables }));
  expect([empty, unread.map(({ name }) => name)]).toEqual([[], []]);

  // The cache cannot tell when another document overwrites one of its opaque lists.
  for (const query of [documents.GetDailyForecastDocument, documents.GetMinuteForecastDocument])
    expect(client.readQuery<object>({ query, variables: place })).toEqual(responses.get(query));

  const known = client.readQuery({ query: documents.GetLocationConditionDocument, variables: place });
  const link = known!.zarvoWeatherData!.location!.links!.zarvo!.url!;
  const { data: found } = await client.query({
    query: documents.ResolveLocationByLinkDocument,
    variables: { input: { link } },
    fetchPolicy: 'no-cache',
  });
  const { data: foundWithAlerts } = await client.query({
    query: documents.ResolveLocationAndAlertsByLinkDocument,
    variables: { link },
    fetchPolicy: 'no-cache',
  });
  expect([found, foundWithAlerts].map((data) => data?.zarvoWeatherData?.location?.woeid)).toEqual([
    LONDON,
    LONDON,
  ]);
});
