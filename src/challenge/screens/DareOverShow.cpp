/*
 * Plays the timeline for a won or lost run, with typed texts for a win, and lets the player close
 * the view when it is over. Init picks and starts the timeline, Refresh watches for its end and
 * unlocks the mask, and Clear stops both the typing and the timeline.
 */
#include "challenge/screens/DareOverShow.h"

#include "engine/picture/Camera.h"
#include "fx/sound/AudioManager.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(DareOverShow)

void DareOverShow::Init() {
  const bool isWin = UIParameters().iSWin;
  const SceneObject* shows = FindObject("EndShows");
  Transform* show =
      shows ? shows->GetTransform().Find(isWin ? "Timeline_Successed" : "Timeline_Failed") : nullptr;
  m_director = show ? show->GetComponent<Director>() : nullptr;
  // Without a timeline, Refresh would never unlock the mask, so the view closes at once.
  if (!m_director) return CloseSelf();
  show->Owner().SetActive(true);
  if (Camera* eye = show->Owner().GetInChildren<Camera>()) eye->stack = {&UIManager::UICamera()};
  // The mask is the button that closes the view, so it stays locked until the end.
  m_mask->SetInteractable(m_hasEnded = false);
  m_prompt->SetActive(false);
  m_winTexts->SetActive(isWin);
  if (isWin) m_typing = StartRoutine(TypeTexts());
  AudioManager::Instance().PlayAudio(isWin ? AudioType::ele_victory : AudioType::ele_fail);
  m_director->atEnd = Director::AtEnd::Hold;
  // Unscaled time keeps it running even when the game's time is slowed or stopped.
  m_director->unscaled = true;
  m_director->SetTime(0);
  m_director->Play();
}

// It holds at its end, so that no frame is long enough to miss it.
void DareOverShow::Refresh() {
  if (m_hasEnded || !m_director) return;
  const double last = m_director->Duration() * kLastPicture;
  // A timeline of 10 seconds counts as ended at 9.9. One that has stopped playing for another
  // reason counts too, so the player isn't kept waiting.
  if (m_director->GetState() == Director::State::Playing && m_director->Time() < last) return;
  m_director->Pause();
  m_director->SetTime(last);
  m_mask->SetInteractable(m_hasEnded = true);
  m_prompt->SetActive(true);
}

void DareOverShow::Clear() {
  m_typing.Stop();
  // The member is emptied first, so that Refresh has nothing left to work on.
  if (const Ref<Director> director = std::exchange(m_director, nullptr)) director->Stop();
}

Routine DareOverShow::TypeTexts() {
  const std::pair<Text*, std::string> lines[] = {{m_title, I18NVM::TextOf("Challenge_WinShow_Title")},
                                                 {m_content, I18NVM::TextOf("Challenge_WinShow_Content")}};
  for (const auto& line : lines) SetUsingFont(*line.first).SetText("");
  co_await RealSeconds(1);
  for (const auto& line : lines)
    for (const size_t length : TypingSteps(line.second)) {
      // Each step writes the whole beginning of the text again, not just the new letter.
      line.first->SetText(line.second.substr(0, length));
      co_await RealSeconds(0.02);
    }
}

// Each step is a length in bytes at which the text can be cut. "<color=red>Hi</color>!" gives 21
// and 22: the coloured word with its tags, then the mark. A tag that is never closed is typed
// letter by letter.
std::vector<size_t> DareOverShow::TypingSteps(std::string_view text) {
  std::vector<size_t> steps;
  for (size_t done = 0; done < text.size(); steps.push_back(done)) {
    const std::string_view rest = text.substr(done);
    const std::string_view closer = rest.starts_with("<color=")    ? "</color>"
                                    : rest.starts_with("<sprite=") ? ">"
                                                                   : "";
    const size_t end = closer.empty() ? rest.npos : rest.find(closer);
    done += end == rest.npos ? 1 : end + closer.size();
    // A cut between these bytes would leave a broken UTF-8 letter at the end.
    while (done < text.size() && (text[done] & 0xC0) == 0x80)
      ++done;  // the rest of a letter of several bytes
  }
  return steps;
}

}  // namespace game
