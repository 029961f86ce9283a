/**
 * Keeps strings in the browser's localStorage behind promises, so a storage exception arrives as a
 * rejection.
 */
export const getItem = async (key: string): Promise<string | null> => localStorage.getItem(key);

export const setItem = async (key: string, text: string): Promise<void> => localStorage.setItem(key, text);

export const removeItem = async (key: string): Promise<void> => localStorage.removeItem(key);
