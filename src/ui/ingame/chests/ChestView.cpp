/*
 * Plays the opening of a chest and shows its rewards one at a time, then all together. Fill
 * prepares hidden cells, Drop shows the closed chest, and each OpenChest goes one step further,
 * with rewardsIndex as the position: -1 for a closed chest, otherwise the next cell to reveal.
 * m_waiting holds the one delayed step that may be pending, and clicks are off while it runs. The
 * extra box is a cell like the others but is kept in MysteryBoxItem too, and taking it adds
 * rewards to the cells already there.
 */
#include "ui/ingame/chests/ChestView.h"

#include "config/GlobalSetting.h"
#include "core/UIViewName.h"
#include "engine/picture/ParticleSystem.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "shop/chests/ChestManager.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/MessageBox.h"
#include "ui/dialogs/StandardDialogs.h"
#include "ui/ingame/chests/ChestPanelItem.h"
#include "ui/screens/rewards/GetItemSItemView.h"
#include "ui/screens/rewards/Rewards.h"
#include "ui/widgets/LerpImage.h"

namespace game {

std::shared_ptr<Sprite> ChestView::ChestSprite(ChestType type) {
  // The order follows the numbers of ChestType, which are used as the index without a check; a new
  // type needs a name here.
  constexpr const char* kNames[] = {"box_pic_diji1", "box_pic_gaoji1", "box_pic_shishi1", "box_pic_shenqi1"};
  return UISpriteResources::LoadSprite("Prop", kNames[static_cast<int>(type)]);
}

void ChestView::InitOnce() {
  OnClick(*m_mask, [this] { OnClickMask(); });
}

void ChestView::Clear() {
  m_waiting.Stop();
  CloseCells();
}

// The cells

void ChestView::Fill(std::vector<ChestRewardsConfig> rewards, ChestType type) {
  // Goes first, or a step still pending from the last chest could open this one.
  StopWaiting();
  CloseCells();
  m_type = type;
  hasGetAll = false;
  m_isBoxOffered = false;
  rewardsIndex = -1;
  // Grouped by type; a stable sort keeps the given order within a type.
  std::ranges::stable_sort(rewards, {}, &ChestRewardsConfig::rewardsType);
  const std::vector<float>& chance = GlobalSetting::Get().MysticChests;
  // Added after the sorting, so the box is last whatever its type, and OpenChest can treat it as
  // the end. The -1 keeps its count from being shown.
  if (chance.size() >= 2 && GameDataTool::GetRandom(chance[0], chance[1])) rewards.push_back({kExtraBox, -1});
  for (const ChestRewardsConfig& reward : rewards) AddCell(reward).Hide();
}

ChestPanelItem& ChestView::AddCell(const ChestRewardsConfig& reward) {
  const bool isBox = reward.itemID == kExtraBox;
  const auto name = isBox                                            ? UIViewName::ChestExtraItem
                    : UIUtilities::CheckIsBreakUpTool(reward.itemID) ? UIViewName::ChestPanelBreakTool
                                                                     : UIViewName::ChestPanelItems;
  const OpenedView cell = UIManager::OpenView(
      name,
      ChestPanelItem::Params{
          reward.itemID, reward.itemCount, reward.rewardsType, {this, &ChestView::OnClickMysteryBox}},
      {.parent = ItemRoot});
  rewardsItems.push_back(cell);
  // A second handle to the same cell: it tells the box from a reward and whether it can still be
  // taken.
  if (isBox) MysteryBoxItem = cell;
  return *cell.As<ChestPanelItem>();
}

std::vector<ChestPanelItem*> ChestView::Cells() const {
  std::vector<ChestPanelItem*> cells;
  // Closed cells are left out, so a position in the result isn't always the position in
  // rewardsItems.
  for (const OpenedView& view : rewardsItems)
    if (view.IsOpen()) cells.push_back(view.As<ChestPanelItem>());
  return cells;
}

void ChestView::HideCells() {
  for (ChestPanelItem* cell : Cells()) cell->Hide();
  // The view of a tool is closed rather than hidden, as Reveal opens a new one for each tool. The
  // handle is emptied in the same step.
  UIManager::CloseView(std::exchange(breaktoolView, {}));
}

void ChestView::CloseCells() {
  for (const OpenedView& cell : std::exchange(rewardsItems, {})) UIManager::CloseView(cell);
  UIManager::CloseView(std::exchange(breaktoolView, {}));
  MysteryBoxItem = {};
}

// The chest

void ChestView::Drop() {
  openEffect->Owner().SetActive(false);
  chestAnimator->Owner().SetActive(true);
  // Given time 0, so a second chest drops from the beginning even if this animation was the last
  // one played.
  chestAnimator->Play("Chest_Drop", Animator::kAnyLayer, 0);
  chestAnimator->Advance(0);
  m_chestImage->SetSprite(ChestSprite(m_type));
  const bool isOfLevel = m_type == ChestType::LevelNormal || m_type == ChestType::LevelRare;
  AudioManager::Instance().PlayAudio(isOfLevel ? AudioType::levelchest : AudioType::shopchest);
  // Puts back the two images that FirstOpenChest fades over.
  bgImage->ResetSwitcher();
  lightImage->ResetSwitcher();
}

void ChestView::HideChest() { chestAnimator->Owner().SetActive(false); }

void ChestView::StopWaiting() {
  m_waiting.Stop();
  // The stopped chain would have allowed clicks at its end, so it has to be done here.
  SetCanClick(true);
}

void ChestView::BlockClicks(float duration) {
  // An earlier wait would otherwise allow clicks in the middle of this one. A block of 1 s that is
  // renewed after 0.5 s ends at 1.5 s.
  m_waiting.Stop();
  SetCanClick(false);
  m_waiting = Operation::StartChain(RepeatType::Frame).BindTo(&Owner()).Wait(duration, true).Append([this] {
    SetCanClick(true);
  });
}

void ChestView::OpenChest() {
  if (rewardsIndex < 0) return FirstOpenChest();
  const std::vector<ChestPanelItem*> cells = Cells();
  const auto index = static_cast<size_t>(rewardsIndex);
  // The box isn't revealed alone; reaching it means that the rewards are through. With three
  // rewards and a box, indices 0 to 2 are revealed and index 3 shows the end panel. The index
  // stays there, so a further call shows the panel again.
  if (index >= cells.size() || cells[index] == MysteryBoxItem.Get()) return ShowEndPanel();
  ++rewardsIndex;
  Reveal(*cells[index]);
}

void ChestView::FirstOpenChest() {
  // Set before the wait, so that the OpenChest at the end of the chain reveals the first cell
  // instead of starting over.
  rewardsIndex = 0;
  chestAnimator->Play("Chest_Open");
  AudioManager::Instance().PlayAudio(AudioType::openchest);
  SetCanClick(false);
  bgImage->StartLerp(m_openTime, true);
  lightImage->StartLerp(m_openTime, true);
  const auto burst = [this] {
    openEffect->Owner().SetActive(true);
    openEffect->Play();
  };
  // The burst comes after 0.2 s and the first reward m_openTime later; clicks stay off for the sum
  // of both.
  m_waiting = Operation::StartChain(RepeatType::Frame)
                  .BindTo(&Owner())
                  .Wait(0.2f, true)
                  .Append(burst)
                  .Wait(m_openTime, true)
                  .Append([this] {
                    SetCanClick(true);
                    HideChest();
                    OpenChest();
                  });
}

void ChestView::Reveal(ChestPanelItem& cell) {
  AudioManager::Instance().PlayAudio(AudioType::getchestitem);
  const ChestPanelItem::Params& reward = cell.UIParameters();
  // A tool is presented by a view of its own, and its cell stays hidden until the end panel.
  if (!UIUtilities::CheckIsBreakUpTool(reward.itemID)) return cell.Present(true);
  breaktoolView = UIManager::OpenView(UIViewName::GetBreakToolEffectView,
                                      GetItemSItemView::Params{0.12f, reward.itemID, reward.count},
                                      {.parent = BreakRoolEffectRoot});
}

void ChestView::ShowEndPanel() {
  hasGetAll = true;
  AudioManager::Instance().PlayAudio(AudioType::EndReward);
  // Includes the box if there is one, which is seen here for the first time.
  for (ChestPanelItem* cell : Cells()) cell->Present(false);
}

// The extra box

bool ChestView::OfferBox() {
  // Offers the box on its own at most once for each Fill. A box that the player has already tapped
  // counts as offered, but its cell can still be tapped again.
  if (m_isBoxOffered || !MysteryBoxItem.IsOpen()) return false;
  OnClickMysteryBox();
  return true;
}

void ChestView::OnClickMysteryBox() {
  m_isBoxOffered = true;
  MessageBox::Params offer{.TitleKey = "Chest_ExtraReward_Title", .ContentKey = "Chest_ExtraReward_Content"};
  // A reference to one of the two fields, so the message box gets either the VIP choice or the ad,
  // and the same action follows.
  Action& choice = m_isBoxFreeForVip && GameDataTool::CheckMonthVip() ? offer.OnVipClick : offer.OnWatchAd;
  choice = {this, &ChestView::OnEnterAdMystery};
  UIManager::OpenView(UIViewName::MessageBox, offer);
}

void ChestView::OnEnterAdMystery() {
  // The box may have been taken or cleared away while the message box or the ad was up.
  if (!MysteryBoxItem.IsOpen()) return;
  // Closed before the rewards are added. Its old handle stays in rewardsItems, but Cells skips it.
  UIManager::CloseView(std::exchange(MysteryBoxItem, {}));
  const std::vector<ChestRewardsConfig> rewards = ChestManager::Instance().GetChestRewards(m_type, 1);
  // Saved before anything is shown, so the rewards don't depend on the animation being seen to its
  // end.
  UIUtilities::SaveAndTip();
  // Nothing to show means a trap.
  if (rewards.empty()) return ChestManager::Instance().UnLockTraps();
  std::string content;  // would be missed where a cell only counts up
  for (const ChestRewardsConfig& reward : rewards) {
    // Read again for each reward, since AddCell may have added one: a second reward of the same
    // item then counts up in that cell.
    const std::vector<ChestPanelItem*> cells = Cells();
    const auto same =
        std::ranges::find(cells, reward.itemID, [](auto* cell) { return cell->UIParameters().itemID; });
    ChestPanelItem& cell = same != cells.end() ? **same : AddCell(reward);
    // Only a cell that was there before has to count up; a new one already shows its count. A cell
    // at 5 that gets 3 more rolls to 8, while the tip says +3.
    if (same != cells.end()) cell.RollCountBy(reward.itemCount);
    cell.Present(false);
    cell.PlaySparkEffect();
    content += Format("{0}{1} +{2}", content.empty() ? "" : ", ", cell.Get<Text>("Name")->GetText(),
                      reward.itemCount);
  }
  UIUtilities::ShowTipText(content);
}

}  // namespace game
