import '@fontsource-variable/open-sans/wght.css';
import '@fontsource-variable/open-sans/wght-italic.css';
import '@fontsource-variable/public-sans';
import '@fontsource-variable/reddit-mono';
import '@fontsource/dejavu-sans/400.css';
