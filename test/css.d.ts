/** Tests import the sheets that the components are measured with. */
declare module '*.css';
