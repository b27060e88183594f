import clsx from 'clsx';
import {
  type ChangeEvent,
  type DragEvent,
  type MouseEvent,
  type ReactElement,
  type ReactNode,
  useRef,
  useState,
} from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './UploadInput.module.css';

export interface UploadInputProps {
  /** Called once for each file that the user chooses or drops. */
  onUpload: (file: File) => void;
  /** Leaves all files but the first. */
  takesOne?: boolean;
  uploadText?: ReactNode;
  uploadButtonText?: string;
  dragAndDropText?: ReactNode;
  /** What the button does in place of opening the file chooser. */
  onClick?: () => void;
}

/** Takes files from the system's file chooser, or dropped onto it. */
export function UploadInput({
  onUpload,
  takesOne = false,
  uploadText,
  uploadButtonText,
  dragAndDropText,
  onClick,
}: UploadInputProps): ReactElement {
  const { t } = useTranslation('protocol_info');
  const inputRef = useRef<HTMLInputElement>(null);
  const [isDraggedOver, setIsDraggedOver] = useState(false);

  function hold(event: DragEvent): void {
    event.preventDefault();
    event.stopPropagation();
  }

  function dragOver(event: DragEvent): void {
    hold(event);
    setIsDraggedOver(true);
  }

  function dragLeave(event: DragEvent): void {
    hold(event);
    setIsDraggedOver(false);
  }

  function upload(files: File[]): void {
    for (const file of takesOne ? files.slice(0, 1) : files) onUpload(file);
  }

  function drop(event: DragEvent): void {
    dragLeave(event);
    upload([...event.dataTransfer.files]);
  }

  function choose({ currentTarget }: ChangeEvent<HTMLInputElement>): void {
    const files = [...(currentTarget.files ?? [])];
    // Without this the same file could not be chosen again.
    currentTarget.value = '';
    upload(files);
  }

  return (
    <div className={styles.upload}>
      {typeof uploadText === 'string' ? (
        <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.text}>
          {uploadText}
        </StyledText>
      ) : (
        uploadText
      )}
      <PrimaryButton type="button" onClick={() => (onClick ? onClick() : inputRef.current?.click())}>
        {uploadButtonText ?? t('upload')}
      </PrimaryButton>
      <label
        data-testid="file_drop_zone"
        className={clsx(styles.drop_zone, isDraggedOver && styles.dragged_over)}
        onDragEnter={hold}
        onDragOver={dragOver}
        onDragLeave={dragLeave}
        onDrop={drop}
      >
        <Icon name="upload" width="4rem" className={styles.icon} />
        {dragAndDropText}
        <input
          ref={inputRef}
          type="file"
          multiple={!takesOne}
          data-testid="file_input"
          className={styles.input}
          onChange={choose}
        />
      </label>
    </div>
  );
}

interface BrowseTextProps {
  /** What a click on the marked word does in place of opening the file chooser. */
  onClick?: () => void;
}

/** For inside the drop zone, where a click anywhere opens the file chooser. */
export function BrowseText({ onClick }: BrowseTextProps): ReactElement {
  const { t } = useTranslation('shared');

  function browse(event: MouseEvent): void {
    if (!onClick) return;
    event.preventDefault();
    onClick();
  }

  return (
    <StyledText as="p" desktopStyle="bodyDefaultRegular">
      {/* biome-ignore lint/a11y: the input beside it takes the focus and the keys */}
      {t.rich('drag_and_drop', { a: <span role="button" className={styles.browse} onClick={browse} /> })}
    </StyledText>
  );
}
