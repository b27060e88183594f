/*
 * Draws a titled column of files as radio buttons, mounting only the rows near the visible part of
 * the page. The column has no scrolling of its own: it follows the shared scroll element, so two
 * columns side by side move together. The caller owns the selection and learns of a choice through
 * `onChoose`.
 */
import { useVirtualizer } from '@tanstack/react-virtual';
import { type ReactElement, useRef } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useScrollRef } from '../../app/shared-scroll-ref.tsx';
import { EmptyFile } from './EmptyFile.tsx';
import { shortenFileName } from './file-names.ts';
import styles from './parameters.module.css';

/**
 * Only a first estimate, replaced once a row is measured, since a long name can take up to three
 * lines. Ten unmeasured files make a list of 10 × 72 + 9 × 8 = 792 pixels.
 */
const USUAL_BUTTON_HEIGHT = 72;
const GAP = 8;

interface ListedFile {
  id: string;
  name: string;
}

interface FileColumnProps {
  title: string;
  files: readonly ListedFile[];
  selectedId: string | undefined;
  onChoose: (file: ListedFile) => void;
}

/** Files to choose from. Only those in sight are there: a drive may hold the results of years. */
export function FileColumn({ title, files, selectedId, onChoose }: FileColumnProps): ReactElement {
  const scrollRef = useScrollRef();
  const listRef = useRef<HTMLUListElement>(null);
  // The ref is still empty at the first render, so the margin begins at 0 and is read at later
  // ones. Row positions include this margin, which is why it is subtracted again for `top`.
  const scrollMargin = listRef.current?.offsetTop ?? 0;
  const virtualizer = useVirtualizer({
    count: files.length,
    getScrollElement: () => scrollRef.current,
    // Measured heights are kept by file id, so they stay with their file when the list changes.
    // Ids must be unique within a column.
    getItemKey: index => files[index]!.id,
    estimateSize: () => USUAL_BUTTON_HEIGHT,
    gap: GAP,
    overscan: 5,
    scrollMargin,
    // The first files are there at once, before the page's size is known.
    initialRect: { width: 0, height: window.innerHeight },
  });

  return (
    <section className={styles.rows}>
      <StyledText as="h2" oddStyle="level4HeaderSemiBold">
        {title}
      </StyledText>
      {files.length === 0 && <EmptyFile />}
      <ul ref={listRef} className={styles.file_list} style={{ height: virtualizer.getTotalSize() }}>
        {virtualizer.getVirtualItems().map(({ key, index, start }) => {
          const file = files[index]!;
          return (
            <li
              key={key}
              ref={virtualizer.measureElement}
              data-index={index}
              className={styles.file}
              style={{ top: start - scrollMargin }}
            >
              <RadioButton
                id={file.id}
                buttonLabel={shortenFileName(file.name)}
                buttonValue={file.id}
                maxLines={3}
                isSelected={selectedId === file.id}
                onChange={() => onChoose(file)}
              />
            </li>
          );
        })}
      </ul>
    </section>
  );
}
