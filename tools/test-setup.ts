/*
 * Gives component tests a portrait screen and unmounts what each one rendered.
 */
import { cleanup } from '@testing-library/react';
import { afterEach } from 'vitest';

// happy-dom has no `screen.orientation`.
Object.defineProperty(screen, 'orientation', { value: { type: 'portrait-primary' }, configurable: true });

afterEach(cleanup);
