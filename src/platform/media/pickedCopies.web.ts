export { removePickedCopies } from './chooseFile.web';
