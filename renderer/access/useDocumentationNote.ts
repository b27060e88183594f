import { useEffect, useEffectEvent, useState } from 'react';
import { useAccessControlRobotName, useLoggedInUsername } from '#core/access/logins.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Notes travel in a header, each letter beyond plain English as several. Common servers refuse headers above 8 KB. */
const MAX_SENT_LENGTH = 8000;

export interface DocumentationNoteOptions {
  /** Who is asked. */
  username: string;
  minReportLength: number;
  initialDocreport?: string | null;
  /** Gets the note without the blanks around it. */
  onConfirm: (note: string) => void;
  /** Also called when somebody else has logged in meanwhile: nobody goes on with another's words. */
  onClose: () => void;
}

export interface DocumentationNote {
  note: string;
  changeNote: (note: string) => void;
  error: string | null;
  /** Confirms the note if it says enough. */
  submitNote: () => void;
}

/** The user's note for a robot's audit log, while it is being written. */
export function useDocumentationNote({
  username,
  minReportLength,
  initialDocreport,
  onConfirm,
  onClose,
}: DocumentationNoteOptions): DocumentationNote {
  const { t } = useTranslation('access_control');
  const [note, setNote] = useState(initialDocreport ?? '');
  const [error, setError] = useState<string | null>(null);

  const presentUsername = useLoggedInUsername(useAccessControlRobotName());
  const isOthers = presentUsername !== null && presentUsername !== username;
  const close = useEffectEvent(() => onClose());
  useEffect(() => {
    if (isOthers) close();
  }, [isOthers]);

  return {
    note,
    changeNote(newNote) {
      setNote(newNote);
      setError(null);
    },
    error,
    submitNote() {
      const text = note.trim();
      if (text === '') setError(t('documentation_is_required'));
      else if ([...text].length < minReportLength) {
        setError(t('must_be_at_least_characters', { minLength: minReportLength }));
      } else {
        // What the robot demands is at least tried: without it nobody could take the demand back.
        const maxLength = Math.max(minReportLength, countFittingCharacters(text));
        if (maxLength < [...text].length) setError(t('must_be_at_most_characters', { maxLength }));
        else onConfirm(text);
      }
    },
  };
}

/** How many of its characters, from the first one on, can be sent. */
function countFittingCharacters(text: string): number {
  const characters = [...text];
  let sentLength = 0;
  const tooMuch = characters.findIndex(character => {
    sentLength += encodeURI(character).length;
    return sentLength > MAX_SENT_LENGTH;
  });
  return tooMuch === -1 ? characters.length : tooMuch;
}
