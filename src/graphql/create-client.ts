import { ApolloClient, ApolloLink } from '@apollo/client';
import { embraceLink } from './link-chain/embrace-link';
import { langLink } from './link-chain/lang-link';
import { outageErrorLink, outageReportLink } from './link-chain/outage-links';
import { traceCaptureLink } from './link-chain/trace-capture-link';
import { createTransport } from './transport';
import { WeatherCache } from './weather-cache';

export const createContentGatewayClient = (uri: string, fetch?: typeof globalThis.fetch) =>
  new ApolloClient({
    // A request passes the links from first to last, its response from last to first.
    link: ApolloLink.from([
      langLink,
      embraceLink,
      outageReportLink,
      outageErrorLink,
      traceCaptureLink,
      createTransport(uri, fetch),
    ]),
    cache: new WeatherCache(),
  });
