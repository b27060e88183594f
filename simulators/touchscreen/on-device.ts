// As if it stood on the command line: it holds whatever is stored. Imported first, since settings are read early.
process.env.QM_APP_IS_ON_DEVICE = 'true';
