/*
 * Copies the total combo into a bindable value and, when that changes, redraws it as a row of
 * sprites with a short stretch. UpdateProperties writes ComboCount, onComboChanged reacts and
 * hands the number to UpdateComboNum, and DigitAt supplies the images. CountGroupList has the
 * rightmost image at index 0 and grows on demand.
 */
#include "ui/ingame/hud/ComboView.h"

#include "core/GlobalInfos.h"
#include "enemies/ComboViewManager.h"
#include "savedata/AchievementManager.h"
#include "ui/UISpriteResources.h"
#include "ui/ViewMotions.h"

namespace game {

REGISTER_CLASS(ComboInfoVM)
REGISTER_CLASS(ComboView)

void ComboInfoVM::UpdateProperties() { ComboCount = ComboViewManager::Instance().TotalCombo(); }

void ComboView::InitOnce() {
  CountGroupList = {m_firstDigit.Get()};
  comboInfoVM->ComboCount.OnValueChanged(this, &ComboView::onComboChanged);
  comboInfoVM->ComboCount = 0;
}

void ComboView::onComboChanged(int, int now) {
  if (now == 0 && m_root->Owner().IsActiveSelf()) return m_root->Owner().SetActive(false);
  // The stored flag lets 100 unlock the achievement once instead of at each later change.
  if (now > 99 && !GlobalInfos::Get(GameDataAttribute::comboAchivement)) {
    AchievementManager::Instance().UnlockAchivement(AchievementType::COMBO_PRINCE);
    GlobalInfos::Set(GameDataAttribute::comboAchivement, true);
  }
  m_root->Owner().SetActive(true);
  m_root->SetLocalScale({0.7f, 1.6f, 1});
  ViewMotions::ScaleTo(m_root, 1, 0.15f, TweenMode::Normal);
  UpdateComboNum(now);
}

void ComboView::UpdateComboNum(int num) {
  const std::string signs = num > 0 ? "x" + ToText(num) : "x";
  // Filled from the right: 12 gives "x12", so place 0 shows 2, place 1 shows 1 and place 2 shows
  // x.
  for (size_t place = 0; place < signs.size(); ++place)
    DigitAt(place).SetSprite(
        UISpriteResources::LoadSprite("ComboNumbers", signs.substr(signs.size() - 1 - place, 1)));
  // Spare images are kept but switched off: a 5 after 100 needs two of the four.
  for (size_t place = 0; place < CountGroupList.size(); ++place)
    CountGroupList[place]->Owner().SetActive(place < signs.size());
}

Image& ComboView::DigitAt(size_t place) {
  // The place may be at most the size of the list; counting up from 0 ensures it, so one copy is
  // enough.
  if (place == CountGroupList.size()) {
    SceneObject& digit = Copy(m_firstDigit->Owner(), m_firstDigit->GetTransform().Parent());
    digit.GetTransform().SetAsFirstSibling();
    CountGroupList.emplace_back(digit.Get<Image>());
  }
  return *CountGroupList[place];
}

}  // namespace game
