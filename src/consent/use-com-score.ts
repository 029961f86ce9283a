import { useEffect } from 'react';
import { useFeatures } from '@/core/features';
import { startComScore } from './audience-measurement';

/** Turning the flag off ends the consent updates only: measurement that has started cannot be stopped. */
export function useComScore() {
  const { comscoreEnabled } = useFeatures();
  useEffect(() => (comscoreEnabled ? startComScore() : undefined), [comscoreEnabled]);
}
