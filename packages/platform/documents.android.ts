import {
  doc,
  getDoc,
  getFirestore,
  increment as incrementField,
  serverTimestamp,
  setDoc,
  updateDoc,
} from '@react-native-firebase/firestore';
import type { DocumentFields, DocumentPath } from './documents';

const find = ({ database, collection, id }: DocumentPath) => doc(getFirestore(database), collection, id);

export const serverTime = (): unknown => serverTimestamp();

export const increment = (by: number): unknown => incrementField(by);

export const mergeDocument = async (path: DocumentPath, fields: DocumentFields): Promise<void> =>
  setDoc(find(path), fields, { merge: true });

export const updateDocument = async (path: DocumentPath, fields: DocumentFields): Promise<void> =>
  updateDoc(find(path), fields);

export const readDocument = async (path: DocumentPath): Promise<DocumentFields | null> =>
  (await getDoc(find(path))).data() ?? null;
