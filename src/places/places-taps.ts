import { logTap } from '@/analytics';

const savedLocations = { moduleName: 'saved_locations' };
const manage = { moduleName: 'manage' };

/** Positions count from 1. */
const atPosition = (index: number) => ({ customParams: { zLinkPosition: index + 1 } });

export const logCloseTap = (moduleName: string, linkText: string) =>
  logTap({ eventDescription: 'close_tap', moduleName, linkElement: 'close', linkText });

export const logSuggestionTap = (name: string) =>
  logTap({ eventDescription: 'city_tap', moduleName: 'search', linkElement: 'location', linkText: name });

export const logSavedPlaceTap = (name: string, index: number) =>
  logTap({
    eventDescription: 'forecast_tap',
    ...savedLocations,
    linkElement: 'location',
    linkText: name,
    ...atPosition(index),
  });

export const logManageTap = () =>
  logTap({
    eventDescription: 'manage_places_tap',
    ...savedLocations,
    linkElement: 'setting',
    linkText: 'manage-places-edit',
  });

export const logRemoveTap = (name: string) =>
  logTap({ eventDescription: 'unfollow_tap', ...manage, linkElement: 'unfollow', linkText: name });

export const logMoveTap = (to: number) =>
  logTap({
    eventDescription: 'drag_tap',
    ...manage,
    linkElement: 'drop',
    linkText: 'successful-mod-drop',
    ...atPosition(to),
  });

export const logManageDoneTap = () =>
  logTap({
    eventDescription: 'done_tap',
    ...manage,
    linkElement: 'nav_category',
    linkText: 'manage-places-done',
  });
