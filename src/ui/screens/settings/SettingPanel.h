/*
 * Holds the widgets of a settings screen with two tabbed pages, found by their paths in the view,
 * and the little state it needs between calls. The settings themselves live in a view model and
 * not here.
 */
#pragma once

#include "ui/UIView.h"
#include "ui/screens/settings/SwitchItem.h"

namespace game {

// The player's settings. They take effect at once, and are written when it closes.
class SettingPanel : public UIView<> {
 public:
  // Counts from 1, so a zero value is neither page.
  enum class PageType { Basic = 1, Graphic };

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void Clear() override;

  // Switches without a sound and without comparing with the current page.
  void SelectSettingPage(PageType page);

 private:
  void BindSettings();
  void BindButtons();
  void OnPageBtnClick(PageType page);

  Widget<UIRect> m_LeftTop{this, "LeftTop"}, m_SupportBtns{this, "SupportBtns"};
  Widget<WidgetGroup> m_contentCanvasGroup{this, "Contents"};
  Widget<Transform> m_Basic{this, "Contents/Basic"}, m_Graphic{this, "Contents/Graphic"};
  // Init hides its parent, "Presets", and with it the whole row.
  Widget<Button> m_presets{this, "Contents/Graphic/Presets/Button"};
  Widget<Button> m_basicBtn{this, "Contents/Tabs/Basic"}, m_graphicBtn{this, "Contents/Tabs/Graphic"};
  Widget<Transform> m_Select{this, "Contents/Tabs/Select"};
  Widget<Dropdown> m_language{this, "Contents/Basic/Language/Dropdown"};
  Widget<SwitchItem> m_music{this, "Contents/Basic/Music/Switch"},
      m_sounds{this, "Contents/Basic/Sounds/Switch"};
  PageType m_pageType = PageType::Basic;
  // The resting places, recorded in InitOnce; ShowAnimation starts away from them and ends on
  // them.
  Vec2 m_leftTopOriginPos, m_SupportBtnOriginPos;
};

}  // namespace game
