/*
 * Gives the shared `TextAreaBase` the touchscreen's stylesheet and text style, both set after the
 * props so they take precedence.
 */
import type { ReactElement } from 'react';
import { TextAreaBase, type TextAreaProps } from '../forms/TextAreaBase.tsx';
import styles from './TouchTextAreaField.module.css';

export type TouchTextAreaFieldProps = TextAreaProps;

export function TouchTextAreaField(props: TouchTextAreaFieldProps): ReactElement {
  return <TextAreaBase {...props} looks={styles} textStyle={{ oddStyle: 'bodyTextRegular' }} />;
}
