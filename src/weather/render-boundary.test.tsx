/*
 * Plays a sequence of network responses into one Apollo client and checks what the boundary shows
 * after each. The card reads the same query from the cache, so a response reaches it without any
 * new props. Two malformed responses keep the card hidden, then a good one brings it back.
 */
import { gql } from '@apollo/client';
import { ApolloProvider, useQuery } from '@apollo/client/react';
import { act, render, screen, waitFor } from '@testing-library/react';
import { createTestClient } from '@/graphql/testing';
import { nativeCalls } from '@packages/platform/testing';
import { RenderBoundary } from './render-boundary';

const query = gql`
  query GetText {
    zarvoWeatherData {
      text
    }
  }
`;

function Card() {
  const { data } = useQuery<any>(query, { fetchPolicy: 'cache-only' });
  // React cannot render a plain object as a child, so a malformed `text` throws here, inside the
  // boundary.
  return <p>{data.zarvoWeatherData.text}</p>;
}

it('hides only the card that throws, reports it once, and renders it again after a response', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { client, respondWith } = createTestClient();
  const receive = (text: unknown) => {
    respondWith(() => Response.json({ data: { zarvoWeatherData: { __typename: 'Data', text } } }));
    return act(() => client.query({ query, fetchPolicy: 'network-only' }));
  };
  await receive({ malformed: true });
  render(
    <ApolloProvider client={client}>
      <RenderBoundary name="card">
        <Card />
      </RenderBoundary>
      <p>Other card</p>
    </ApolloProvider>,
  );
  const listTexts = () => screen.getAllByText(/./).map(({ textContent }) => textContent);
  expect(listTexts()).toEqual(['Other card']);
  await receive({ malformed: 'again' });
  expect(listTexts()).toEqual(['Other card']);
  // The second failure adds no report, because no successful render came between the two to reset
  // `isReported`.
  expect(nativeCalls('logHandledError')).toMatchObject([
    { attributes: { feature: 'weather', stage: 'render', part: 'card' } },
  ]);

  await receive('Sunny');
  await waitFor(() => expect(listTexts()).toEqual(['Sunny', 'Other card']));
});
