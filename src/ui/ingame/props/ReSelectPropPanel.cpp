/*
 * Lets the player choose props again from within a level and then confirm or leave. Init describes
 * the level and opens the slots, whose taps come back through OnSelectProp and are kept both in
 * LevelManager and in m_selectedProp. Confirm hands the set to the caller's callback, and Dismiss
 * runs CloseCB. The Status parameter decides the button's text, the energy check and what
 * dismissing leads to.
 */
#include "ui/ingame/props/ReSelectPropPanel.h"

#include "config/ROIGlobalConfig.h"
#include "core/UIViewName.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelManager.h"
#include "level/LevelRules.h"
#include "savedata/GameDataTool.h"
#include "tutorial/TutorialsCreator.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/ViewMotions.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/LevelExits.h"
#include "ui/ingame/props/PropView.h"
#include "ui/screens/levels/LevelDetailInfoVM.h"

namespace game {

REGISTER_CLASS(ReSelectPropPanel)

void ReSelectPropPanel::InitOnce() {
  BindValueFrom(*levelTxt, m_levelInfoVM->LevelIDText);
  BindSpriteFrom(*minimap, m_levelInfoVM->LevelMiniMap);
  // Taken once, before a slide moves the groups, as the place where each slide ends.
  m_roleOriginPosX = m_roleCG->GetTransform().LocalPosition().x;
  m_bgOriginPosX = m_bgCG->GetTransform().LocalPosition().x;
}

void ReSelectPropPanel::Init() {
  ShowLevel();
  m_selectedProp.clear();
  const bool isFrozen = UIParameters().IsFreezenProp;
  m_propArea->SetActive(!isFrozen && m_levelInfoVM->IsEnableProp.Value());
  // The panel starts with an empty set, so the level's own list is emptied to match. Frozen props
  // keep the earlier choice, and their area is hidden instead.
  if (!isFrozen) LevelManager::Instance().RemoveAllSelectedProp();
  for (const int id : ROIGlobalConfig::Get().PreSelectPropID) {
    const auto onSelected = [this, index = static_cast<int>(m_propView.Count())](bool isSelected, int id) {
      OnSelectProp(index, isSelected, id);
    };
    m_propView.Open(UIViewName::PropView, propViewRoot, PropView::Params{.ID = id, .OnSelected = onSelected});
  }
  m_energyView.Open(UIViewName::EnergyView, enengyRoot);
  TutorialsCreator::CreateInSelectionPage(LevelManager::Instance().RealLevelIndex(), true);
}

void ReSelectPropPanel::ShowLevel() {
  const LevelMode mode = LevelManager::Instance().CurrentLevelMode;
  const int status = UIParameters().Status;
  m_levelInfoVM->Describe(LevelManager::Instance().RealLevelIndex());
  levelMode->SetSprite(UISpriteResources::LoadSprite("RankIcons", Format("Level_{0}", mode)));
  // Status 0 reads Confirm and other values read Pop_Restart, while the bubble with the energy
  // cost shows just for 1.
  SetTextAndFont(*m_confirmText, status != 0 ? "Pop_Restart" : "Confirm");
  m_bubble->Owner().SetActive(status == 1);
  m_costTip->SetText(Format("-{0}", LevelRules::EnergyCost(mode)));
}

void ReSelectPropPanel::PreClear() { m_energyView.Close(); }

Routine ReSelectPropPanel::ShowAnimation() {
  m_bubble->SetLocalRotation({});
  // Not awaited, so both groups slide in together; the bubble starts to rock once the background
  // has arrived.
  ViewMotions::SlideIn(*m_roleCG, m_roleOriginPosX, -200);
  co_await ViewMotions::SlideIn(*m_bgCG, m_bgOriginPosX, 200);
  co_await DoLocalRotation(*m_bubble, -10, Vec3::Forward(), 1)
      .SetCustomCurve("AvatarShake")
      .SetIsUnscaleTime(true);
}

Routine ReSelectPropPanel::HideAnimation() {
  ViewMotions::Fade(*m_roleCG, 0, 0.2f);
  ViewMotions::Fade(*m_bgCG, 0, 0.2f);
  co_await NextFrame();
}

void ReSelectPropPanel::OnSelectProp(int index, bool isSelected, int id) {
  if (PropView* slot = m_propView.At(static_cast<size_t>(index))) slot->SetSelect(isSelected);
  if (isSelected) {
    LevelManager::Instance().AddSelectedProp(id);
    m_selectedProp.insert(id);
  } else {
    LevelManager::Instance().RemoveSelectedProp(id);
    m_selectedProp.erase(id);
  }
}

void ReSelectPropPanel::Confirm() {
  if (IsClosed()) return;
  // Status 1 needs at least 1 energy; with 0 the panel stays open and nothing is handed over.
  if (UIParameters().Status == 1 && GameDataTool::GetEnergy() < 1) return UIUtilities::HpNotEnoughTips();
  if (const auto callback = UIParameters().callback) callback(m_selectedProp);
  CloseSelf();
}

void ReSelectPropPanel::Dismiss() {
  if (IsClosed()) return;
  // Copied because Status and CloseCB are read after CloseSelf.
  const Params choice = UIParameters();
  CloseSelf();
  if (choice.Status == 1) {
    AudioManager::Instance().PlayClickCloseAudio();
    LevelExits::AskToLeave();
  }
  if (choice.CloseCB) choice.CloseCB();
}

}  // namespace game
