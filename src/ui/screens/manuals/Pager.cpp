/*
 * Shows the page number and reports the arrows through Turned. A press changes nothing here by
 * itself: the owner has to set Turned and answer it with Show.
 */
#include "ui/screens/manuals/Pager.h"

#include "fx/sound/AudioManager.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(Pager)

void Pager::OnCreate() {
  OnClick(*m_lastPageBtn, [this] { Turned(-1); });
  OnClick(*m_nextPageBtn, [this] { Turned(1); });
}

void Pager::Show(int page, int totalPage) {
  AudioManager::Instance().PlayAudio(AudioType::ui_click_page);
  // At least 1, which gives the clamp a valid range and makes an empty list read "1 / 1".
  m_totalPage = std::max(1, totalPage);
  m_curPage = std::clamp(page, 1, m_totalPage);
  m_pageText->SetText(Format("{0} / {1}", m_curPage, m_totalPage));
  m_lastPageBtn->Owner().SetActive(m_curPage > 1);
  m_nextPageBtn->Owner().SetActive(m_curPage < m_totalPage);
}

}  // namespace game
