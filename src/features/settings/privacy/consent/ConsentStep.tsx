/*
 * Puts the terms of the consent before the member and asks for it. The points come first, then the
 * legal paragraph with its documents, then any error and the buttons. It keeps no state:
 * GiveConsent runs the request and passes busy and error back in.
 */
import { CONSENT_DOCUMENT_URL, PRIVACY_POLICY_URL, TERMS_OF_USE_URL } from '@/contracts/constants';
import { Button } from '@/ui/primitives/Button';
import { DocumentLink } from '@/ui/primitives/DocumentLink';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { typesetSmall } from '@/ui/typeset';
import { CONSENT_POINTS } from './consentPoints';

type Props = {
  /**
   * While true, the agree button shows loading and «Назад» is disabled, so the step stays open
   * until the request has ended.
   */
  busy: boolean;
  error: string | null;
  onAgree: () => void;
  onCancel: () => void;
};

/** A legal text addresses people formally, so it says «вы» where all others say «ты». */
export function ConsentStep({ busy, error, onAgree, onCancel }: Props) {
  // The paragraph quotes the title of the button that gives the consent. If one of them changes,
  // the other has to follow, or the text would refer to a button that isn't there.
  return (
    <>
      <ReadFirst variant="body">
        {typesetSmall('Чтобы Тамиро работал с вашими сообщениями, нужно согласие — о чём оно:')}
      </ReadFirst>
      {CONSENT_POINTS.map((point) => (
        <ThemedText key={point}>{typesetSmall(`• ${point}`)}</ThemedText>
      ))}
      <ThemedText variant="subhead">
        Нажимая «Дать согласие», вы подтверждаете, что вам исполнилось 18 лет, и соглашаетесь на
        обработку ваших персональных данных по политике обработки персональных данных (
        <Address url={PRIVACY_POLICY_URL} />) и полному тексту согласия (
        <Address url={CONSENT_DOCUMENT_URL} />
        ). Других документов эта кнопка не подтверждает: пользовательское соглашение (
        <Address url={TERMS_OF_USE_URL} />) вы принимаете, когда начинаете пользоваться сервисом.
      </ThemedText>
      {error && <ErrorLine>{error}</ErrorLine>}
      <Button large title="Дать согласие" onPress={onAgree} loading={busy} />
      <Button variant="soft" title="Назад" onPress={onCancel} disabled={busy} />
    </>
  );
}

/**
 * Drops the leading scheme from the visible text only; the link itself gets the full url.
 */
const Address = ({ url }: { url: string }) => (
  <DocumentLink accent title={url.replace(/^https?:\/\//, '')} url={url} />
);
