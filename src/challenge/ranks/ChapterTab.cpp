/*
 * Keeps a tab's highlight, texts and picture in step with its toggle and mode. InitOnce installs
 * the handler that reports a chosen chapter, Init dresses the tab from its parameters, and
 * ChangeMode redresses it alone.
 */
#include "challenge/ranks/ChapterTab.h"

#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(ChapterTab)

void ChapterTab::InitOnce() {
  toggle->Changed().Add([this](bool isOn) {
    highlight->SetActive(isOn);
    // The parameters are read at each change, not captured, so the callback of the present opening
    // is used. Switching off reports nothing.
    if (const Params& tab = UIParameters(); isOn && tab.toggleCallback)
      tab.toggleCallback(tab.chapterID, m_isStoryMode);
  });
}

void ChapterTab::Init() {
  const Params& tab = UIParameters();
  toggle->SetIsOn(false, false);
  highlight->SetActive(false);
  toggle->SetGroup(tab.group);
  // Without a chapter the texts, picture and mode stay as they were.
  if (tab.chapterID < 1) return;
  SetTextAndFont(ChapterName, Format("ChapterName_{0}", tab.chapterID));
  SetUsingFont(ChapterIndex).SetText(I18NVM::TextOf("ChapterTab_ChapterIndex", tab.chapterID));
  ChangeMode(tab.isStoryMode);
}

void ChapterTab::ChangeMode(bool isStoryMode) {
  m_isStoryMode = isStoryMode;
  // Chapter 3 gives "Chapter_3_Story" in story mode and "Chapter_3_Smash" otherwise.
  const std::string picture =
      Format("Chapter_{0}_{1}", UIParameters().chapterID, isStoryMode ? "Story" : "Smash");
  m_picture->SetSprite(UISpriteResources::LoadSprite("ChapterTabs", picture));
  for (const auto* text : {&ChapterIndex, &ChapterName})
    (*text)->SetColor(isStoryMode ? Color{1, 1, 1, 1} : Color{0, 1, 0xF6 / 255.0f, 1});
}

}  // namespace game
