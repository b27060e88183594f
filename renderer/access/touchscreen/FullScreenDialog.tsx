import { type ReactElement, type ReactNode, type RefObject, useRef, useState } from 'react';
import { useDialogFocus } from '#components/overlays/useDialogFocus.ts';
import { AccordionKeyboard } from '#renderer/touchscreen/keyboards/AccordionKeyboard.tsx';
import { FullKeyboard } from '#renderer/touchscreen/keyboards/FullKeyboard.tsx';
import styles from './FullScreenDialog.module.css';

export interface FullScreenDialogProps {
  title: string;
  zIndex: number;
  /** Runs for the return key in a field of one line. */
  onSubmit?: () => void;
  /** The field that the keyboard types into. */
  fieldRef: RefObject<HTMLInputElement | HTMLTextAreaElement | null>;
  /** Begins with the header of a page. */
  children: ReactNode;
}

/** A page with a field and its keyboard that lies above whatever the touchscreen shows. */
export function FullScreenDialog({
  title,
  zIndex,
  onSubmit,
  fieldRef,
  children,
}: FullScreenDialogProps): ReactElement {
  const dialogRef = useRef<HTMLFormElement>(null);
  const [isKeyboardOpen, setIsKeyboardOpen] = useState(true);
  useDialogFocus(dialogRef, { onEscape: () => {} });

  return (
    <form
      ref={dialogRef}
      role="dialog"
      aria-modal="true"
      aria-label={title}
      tabIndex={-1}
      className={styles.dialog}
      style={{ zIndex }}
      onSubmit={event => {
        event.preventDefault();
        onSubmit?.();
      }}
    >
      <div className={styles.content}>{children}</div>
      <div className={isKeyboardOpen ? undefined : styles.folded_keyboard}>
        <AccordionKeyboard
          isOpen={isKeyboardOpen}
          onToggle={() => setIsKeyboardOpen(!isKeyboardOpen)}
          inputRef={fieldRef}
        >
          <FullKeyboard inputElementRef={fieldRef} />
        </AccordionKeyboard>
      </div>
    </form>
  );
}
