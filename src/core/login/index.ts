import './publish';
