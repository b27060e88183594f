import '../styles/fonts.ts';
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { GalleryFrame } from './GalleryFrame.tsx';
import { GalleryScreen } from './GalleryScreen.tsx';
import type { GalleryPage } from './page.ts';

const modules = import.meta.glob<GalleryPage>('../**/*.gallery.tsx', { import: 'default', eager: true });
const pages = Object.values(modules).sort((one, other) => one.title.localeCompare(other.title));

// "?page=Buttons" shows a page alone, "?page=Buttons&story=Primary" one story of it; without either, all of them
// can be chosen and are shown in both sizes.
const address = new URLSearchParams(window.location.search);
const page = pages.find(({ title }) => title === address.get('page'));

createRoot(document.getElementById('root')!).render(
  <StrictMode>
    {page ? <GalleryScreen page={page} storyName={address.get('story')} /> : <GalleryFrame pages={pages} />}
  </StrictMode>,
);
