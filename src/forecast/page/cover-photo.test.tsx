import { act, fireEvent, screen } from '@testing-library/react';
import { renderOnPage } from '../testing';
import { CoverPhoto, CoverPhotoView } from './cover-photo';

const photo = {
  id: 'lake',
  source: { partner: 'ZARVO', partnerText: 'Zarvo Landscapes' },
  image: { tessaroImagesV2: [{ url: 'https://photos.test/lake', width: 1060, height: 1280 }] },
};
const credit = () => screen.queryByText('Photo © Zarvo Landscapes');
const image = () => screen.queryByTestId('cover-photo-image')?.querySelector('img') ?? null;

it('fetches the photo of the place and credits it, but hides both during an outage', async () => {
  const { requests, setOutage } = renderOnPage(
    <CoverPhoto fetchPolicy="cache-first" maxImageHeight={500} attributionAnimatedStyle={null} />,
    { weather: { photo } },
  );
  expect(await screen.findByText('Photo © Zarvo Landscapes')).toBeTruthy();
  expect(image()?.src).toBe('https://photos.test/lake');

  setOutage('service-error');
  expect(credit()).toBeNull();
  expect(image()).toBeNull();
  setOutage('none');
  expect(image()).not.toBeNull();
  expect(requests).toHaveLength(1);
});

it('sends no request with the default fetch policy', async () => {
  const { requests } = renderOnPage(<CoverPhoto maxImageHeight={500} attributionAnimatedStyle={null} />);
  await act(async () => {});
  expect(requests).toEqual([]);
});

it('hides an image that failed to load until its sources change', () => {
  const view = (name: string, maxImageHeight = 500) => (
    <CoverPhotoView
      photoSources={[{ uri: `https://photos.test/${name}`, width: 1060, height: 1280 }]}
      photoAttributionText="Photo © Zarvo Landscapes"
      maxImageHeight={maxImageHeight}
      attributionAnimatedStyle={null}
    />
  );
  const { rerenderOnPage } = renderOnPage(view('lake'));
  fireEvent.error(image()!);
  expect(image()).toBeNull();
  expect(credit()).toBeNull();
  rerenderOnPage(view('lake', NaN));
  expect(image()).toBeNull();
  rerenderOnPage(view('hill'));
  expect(image()?.src).toBe('https://photos.test/hill');
  rerenderOnPage(view('lake'));
  expect(image()).not.toBeNull();
});
