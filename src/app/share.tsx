export { ShareScreen as default } from '@/share/preview/share-screen';
