import { Text } from '@design-system';
import { GetMinuteForecastDocument, GetDailyForecastDocument } from '@/graphql/documents';
import { useLocationScreenWeatherQuery } from '@/forecast/page-context';
import { findFieldTroubles } from '.';
function Probe() {
  const { data } = useLocationScreenWeatherQuery(GetDailyForecastDocument);
  const f = data?.zarvoWeatherData?.forecasts;
  return <>{f?.daily?.days?.map((d, i) => <Text key={i}>{`${d?.dayText} x`}</Text>)}</>;
}
it('x', async () => {
  const t = performance.now();
  console.log(await findFieldTroubles(<Probe />, { documents: [GetDailyForecastDocument] }), performance.now() - t);
}, 60000);
