/*
 * Lets the player page through the traps of the lab, one at a time. m_index points into the
 * owner's list of IDs and decides what is shown; ShowCurrentTrap rebuilds the texts, the detail
 * panel and the source from it, while ShowModel replaces the model. Purchases, the shop and the
 * detail panel call ShowCurrentTrap back when something may have changed. Init and Clear switch
 * the base camera off and on as a pair.
 */
#include "traplab/lab/TrapInfoInTrapLab.h"

#include "config/TrapGrowthTables.h"
#include "core/UIViewName.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "shop/ShopPanelV2.h"
#include "story/cameras/CameraController.h"
#include "traplab/lab/TrapDetailPanel.h"
#include "traps/TrapManager.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TrapInfoInTrapLab)

void TrapInfoInTrapLab::InitOnce() {
  BindValueFrom(m_description, m_vm->TrapDescription);
  BindValueFrom(m_story, m_vm->TrapStory);
  OnClick(m_left, [this] { Step(-1); });
  OnClick(m_right, [this] { Step(1); });
  OnClick(m_shop, [this] {
    // The player may return with the trap in hand, so the page is drawn again.
    UIUtilities::OpenShop("LabOverview", ShopPage::TrapPack, {this, &TrapInfoInTrapLab::ShowCurrentTrap});
  });
  OnClick(m_level, [this] { LabParts::TellUnlockLevel(TrapID()); });
}

void TrapInfoInTrapLab::Init() {
  m_index = UIParameters().currentSelTrapIndex;
  // An index past the end, or an empty list, closes the page before any trap is looked up.
  if (m_index >= UIParameters().trapIndex2ID.size()) return CloseSelf();
  ShowCurrentTrap();
  ShowModel();
  LabParts::OpenCounters(m_counters, m_counterRoots, ShopPage::breakTool);
  m_subscriptions.Add<UIEvent::OnTrapEnhanceLevelUp>({this, &TrapInfoInTrapLab::OnLevelUp});
  // Clear has to undo this, or the base camera would stay off after the page is gone.
  CameraController::Instance().DisableBaseCameraRender();
}

void TrapInfoInTrapLab::Clear() { CameraController::Instance().EnableBaseCameraRender(); }

void TrapInfoInTrapLab::ShowCurrentTrap() {
  // This also serves as a callback for the shop, a purchase and the detail panel, and may be
  // called after the page has closed.
  if (IsClosed()) return;
  const LabTrap trap = LabParts::ConfigOf(TrapID());
  const int quality = GameDataTool::GetTrapQuality(TrapID());
  m_vm->UpdateInfo(trap);
  SetUsingFont(m_name).SetText(Format(
      "<color={0}>{1} </color>", LabParts::ByQuality(TrapEnhanceGlobalSetting::Get().TrapNameColor, quality),
      I18NVM::TextOf(trap->BaseInfo.Name)));
  for (int mark = 0; mark < QUALITY_NUM; ++mark)
    Get<SceneObject>(m_title, Format("Quality_{0}", mark))->SetActive(mark == quality);
  // The detail panel is opened anew, so its Init reads the saved growth again. Its refreshTrapCb
  // leads back here.
  m_detail.Close();
  m_detail.Open(UIViewName::TrapDetailPanel, m_detailRoot,
                TrapDetailPanel::Params{.trapInfo = trap,
                                        .refreshTrapCb = {this, &TrapInfoInTrapLab::ShowCurrentTrap}});
  ShowSource();
}

void TrapInfoInTrapLab::ShowSource() {
  using enum LabCatalogue::Source;
  const int id = TrapID();
  // A trap the player has counts as having no source, which hides the whole block.
  const LabCatalogue::Source source = GameDataTool::HasTrap(id) ? None : LabCatalogue::SourceOf(id);
  m_source->SetActive(source != None);
  if (source == None) return;
  // Sources other than Coin and Pack get the level title.
  SetTextAndFont(m_sourceTitle, source == Coin   ? "TrapLab_Source_dimand"
                                : source == Pack ? "TrapLab_Source_Shop"
                                                 : "TrapLab_Source_Level");
  // Sets one button's visibility and text together. The three calls below test different sources,
  // so one button at most is shown.
  const auto offer = [](Button& button, bool isShown, std::string text) {
    button.Owner().SetActive(isShown);
    SetUsingFont(*button.GetComponentInChildren<Text>(true)).SetText(std::move(text));
  };
  offer(m_buy, source == Coin, LabCatalogue::PriceText(id));
  offer(m_shop, source == Pack, LabCatalogue::PackName(id));
  offer(m_level, source == Level, TrapManager::CheckTrapSource(id));
}

// Kept apart from ShowCurrentTrap so that a refresh after growth leaves the model, and an effect
// playing on it, in place.
void TrapInfoInTrapLab::ShowModel() {
  m_model.Close();
  m_model.Open(UIViewName::TrapModelShowInLab, m_modelRoot, TrapPreviewParams{LabParts::ConfigOf(TrapID())});
}

void TrapInfoInTrapLab::Step(int direction) {
  // Passed along so that the step can tell which traps belong to the chosen type.
  const auto passes = [this](int id) { return LabCatalogue::IsIn(UIParameters().typeComparer, id); };
  m_index = LabCatalogue::Step(UIParameters().trapIndex2ID, m_index, direction, passes);
  ShowCurrentTrap();
  ShowModel();
  AudioManager::Instance().PlayAudio(AudioType::sys_change);
}

void TrapInfoInTrapLab::Buy() {
  // Having exactly the price is enough; with less, the tip takes the place of the purchase.
  if (GameDataTool::GetCoin() < LabCatalogue::PriceOf(TrapID()))
    return UIUtilities::CoinNotEnoughTip("LabOverview");
  LabCatalogue::Buy(TrapID(), {this, &TrapInfoInTrapLab::ShowCurrentTrap});
}

void TrapInfoInTrapLab::OnLevelUp(const UIEvent::OnTrapEnhanceLevelUp& event) {
  LabParts::PlayGrowthSound(event.isBreakUp);
  // There may be no model open at that moment; then only the sound plays.
  if (TrapModelShowInLab* model = m_model.At(0)) model->PlayGrowthEffect(event.isBreakUp);
}

}  // namespace game
