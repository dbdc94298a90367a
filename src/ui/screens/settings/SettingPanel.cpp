/*
 * Connects the controls of the settings screen to SettingInfoVM once, in InitOnce, and lets
 * changes flow straight into it. The dropdown, toggles and choosers are bound to their values,
 * while the two sound switches only write, so Init has to show their state at each opening.
 * SelectSettingPage swaps the two pages, and Clear saves when the view is done.
 */
#include "ui/screens/settings/SettingPanel.h"

#include "core/TransformExt.h"
#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/RectTransformExtension.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "ui/SettingInfoVM.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/ViewModelManager.h"
#include "ui/screens/settings/MulityChoiceItem.h"
#include "ui/screens/settings/QualityPanelView.h"
#include "ui/widgets/GroupListView.h"

namespace game {

REGISTER_CLASS(SettingPanel)

void SettingPanel::InitOnce() {
  BindSettings();
  BindButtons();
  // Taken once, before ShowAnimation first moves these parts. Reading them at a later opening
  // could catch a part in mid-move and shift its resting place.
  m_leftTopOriginPos = m_LeftTop->AnchoredPosition();
  m_SupportBtnOriginPos = m_SupportBtns->AnchoredPosition();
}

void SettingPanel::BindSettings() {
  // A reference to the view model itself, which the callbacks below keep using after this method
  // has returned. The view model must therefore outlive them.
  auto& settings = ViewModelManager::GetViewModel<SettingInfoVM>();
  TwoWayBinding(*m_language, settings.LanguageIndex);
  m_music->OnSwitch([&settings](bool isOn) { settings.BgmVolume = isOn ? 1 : 0; });
  // One switch drives two volumes, always to the same value, which is why Init needs to read only
  // one of them.
  m_sounds->OnSwitch([&settings](bool isOn) {
    settings.GameEffectVolume = isOn ? 1 : 0;
    settings.UIEffectVolume = isOn ? 1 : 0;
  });
  TwoWayBinding(*Get<Toggle>(m_Basic, "Vibration/Toggle"), settings.Vibration);
  TwoWayBinding(*Get<Toggle>(m_Graphic, "EnemyEffect/Toggle"), settings.EnemyEffect);
  TwoWayBinding(*Get<Toggle>(m_Graphic, "TrapEffect/Toggle"), settings.TrapEffect);
  TwoWayBinding(*Get<Toggle>(m_Graphic, "TrapCamera/Toggle"), settings.OpenTrapSelectHelperView);
  TwoWayBinding(*Get<Toggle>(m_Graphic, "AutoCamera/Toggle"), settings.AutoAdjustCameraOpen);
  Get<MulityChoiceItem>(m_Graphic, "FrameLock/Choice")->Bind(settings.FrameLock);
  Get<MulityChoiceItem>(m_Graphic, "Graphics/Choice")->Bind(settings.GraphicsQuality);
  Get<MulityChoiceItem>(m_Graphic, "Render/Choice")->Bind(settings.RenderQuality);
  Get<MulityChoiceItem>(m_Graphic, "Shadow/Choice")->Bind(settings.ShadowQuality);
  Get<MulityChoiceItem>(m_Graphic, "Sensitivity/Choice")->Bind(settings.ControllerSensitivity);
}

void SettingPanel::BindButtons() {
  // Puts the common click sound before the action. The action is copied into the handler, as the
  // parameter is gone by the time of a click.
  const auto bind = [](Button* button, Action action) {
    OnClick(*button, [action] {
      AudioManager::Instance().PlaySuspendAudio();
      action();
    });
  };
  bind(m_presets, [] { UIManager::OpenView(UIViewName::QualityPanel); });
  bind(Get<Button>(m_SupportBtns, "Help"), [] { UIManager::OpenView(UIViewName::SupportView); });
  bind(Get<Button>(m_SupportBtns, "Producer"),
       [] { UIManager::OpenView<GroupListView>({.canClose = true}); });
  for (const char* link : {"Service", "Privacy"})
    bind(Get<Button>(m_SupportBtns, link), [link] { ServerManager::Instance().OpenLink(link); });
  // The tabs don't go through bind, because OnPageBtnClick plays the sound only if the page really
  // changes.
  OnClick(m_basicBtn, [this] { OnPageBtnClick(PageType::Basic); });
  OnClick(m_graphicBtn, [this] { OnPageBtnClick(PageType::Graphic); });
}

void SettingPanel::Init() {
  // Calls this directly and not OnPageBtnClick, which would return early when the last page was
  // Basic already, and would play a sound on opening.
  SelectSettingPage(PageType::Basic);
  const auto& settings = ViewModelManager::GetViewModel<SettingInfoVM>();
  // Show leaves the callback alone, so opening the panel writes nothing back. Only a volume of
  // exactly 1 appears as on: 0.5 would show as off and stay 0.5 until the switch is used.
  m_music->Show(settings.BgmVolume.Value() == 1, false);
  m_sounds->Show(settings.GameEffectVolume.Value() == 1, false);
  // The chooser has nothing to offer to a slow device.
  m_presets->GetTransform().Parent()->Owner().SetActive(QualityPanelView::IsOffered());
}

void SettingPanel::OnPageBtnClick(PageType page) {
  // A press on the tab in view is ignored, sound included.
  if (page == m_pageType) return;
  SelectSettingPage(page);
  AudioManager::Instance().PlaySuspendAudio();
}

// Sets the whole state of both tabs whatever was shown before, so it may be called at any time,
// also for the current page.
void SettingPanel::SelectSettingPage(PageType page) {
  m_pageType = page;
  const bool isBasic = page == PageType::Basic;
  m_Basic->Owner().SetActive(isBasic);
  m_Graphic->Owner().SetActive(!isBasic);
  // The support buttons lie outside the page objects and have to be switched along with the basic
  // page.
  m_SupportBtns->Owner().SetActive(isBasic);
  Button *chosen = isBasic ? m_basicBtn : m_graphicBtn, *other = isBasic ? m_graphicBtn : m_basicBtn;
  chosen->GetComponentInChildren<Text>()->SetColor({1, 1, 1, 1});
  other->GetComponentInChildren<Text>()->SetColor({18 / 255.0f, 94 / 255.0f, 137 / 255.0f, 1});
  // Only x is taken from the chosen tab, so the marker keeps its own height.
  TransformExt::SetLocalPositionX(m_Select, chosen->GetTransform().LocalPosition().x);
}

Routine SettingPanel::ShowAnimation() {
  // The starting points are reckoned from the recorded positions, not the present ones, so a
  // repeated or broken-off animation doesn't add up.
  m_LeftTop->SetAnchoredPosition(m_leftTopOriginPos + Vec2{0, 150});
  m_SupportBtns->SetAnchoredPosition(m_SupportBtnOriginPos - Vec2{0, 150});
  m_contentCanvasGroup->SetAlpha(0);
  // Unscaled time lets the parts move even while game time stands still.
  DoAnchoredTranslate(m_LeftTop, m_leftTopOriginPos, 0.2f).SetIsUnscaleTime(true);
  DoAnchoredTranslate(m_SupportBtns, m_SupportBtnOriginPos, 0.2f, TweenMode::Smooth).SetIsUnscaleTime(true);
  // Only the fade is awaited; at 0.35 against 0.2 it is the longest of the three.
  co_await ViewMotions::Fade(m_contentCanvasGroup, 1, 0.35f);
}

void SettingPanel::Clear() { GameDataTool::SaveSettingData(); }

}  // namespace game
