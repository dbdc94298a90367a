#include "ui/screens/settings/QualityPanelView.h"

#include "core/GlobalInfos.h"
#include "ui/binding/Bindings.h"
#include "ui/graphics/QualityManager.h"

namespace game {

REGISTER_CLASS(QualityPanelView)

void QualityPanelView::InitOnce() {
  for (int preset = 0; Transform * option : contentRoot->Children())
    option->GetComponent<Toggle>()->Changed().Add([this, index = preset++](bool isOn) {
      if (isOn) Choose(index);
    });
  OnClick(m_close, {this, &QualityPanelView::CloseSelf});
  OnClick(m_confirm, {this, &QualityPanelView::CloseSelf});
}

void QualityPanelView::Init() {
  GlobalInfos::Set(GameDataAttribute::Setting_SetDefaultQuality, true);
  const int recommended = QualityManager::Instance().DefaultQuality;
  if (recommended < activeSelevtQualityLevel) return CloseSelf();
  for (int preset = 0; Transform * option : contentRoot->Children()) {
    const bool isRecommended = preset++ == recommended;
    Get<SceneObject>(option, "Recommended")->SetActive(isRecommended);
    if (isRecommended) option->GetComponent<Toggle>()->SetIsOn(true, false);
  }
  Choose(recommended);
}

void QualityPanelView::Choose(int preset) {
  constexpr const char* noticeList[] = {"Quality_Select_Content_Least", "Quality_Select_Content_Low",
                                        "Quality_Select_Content_Mid", "Quality_Select_Content_High",
                                        "Quality_Select_Content_Highest"};
  SetTextAndFont(Notice, noticeList[std::clamp(preset, 0, 4)]);
  QualityManager::Instance().SetQualityByBundleLevel(preset);
}

}  // namespace game
