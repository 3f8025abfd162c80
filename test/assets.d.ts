/** Tests import the sheets that the components are measured with, and the font. */
declare module '*.css';
declare module '*.ttf?url';
declare module '*.ttf?inline';
