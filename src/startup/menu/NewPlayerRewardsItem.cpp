/*
 * Shows one day's gift as a card and hands the gift over when today's card is tapped. Init turns
 * the parameters into bound flags, effects and pictures, and most of these depend on IsReady:
 * today's gift, not yet taken. The same test splits the input, since GetReward works for a ready
 * card only and OnPressDown, which explains the gift, for the others only. GetReward hides the
 * calendar, settles the gift through a Purchase and leaves the closing to CloseCalendar.
 */
#include "startup/menu/NewPlayerRewardsItem.h"

#include "config/CfgManager.h"
#include "config/ConstantContainer.h"
#include "config/ItemTables.h"
#include "config/TrapTables.h"
#include "core/UIViewName.h"
#include "engine/picture/ParticleSystem.h"
#include "online/ServerManager.h"
#include "savedata/GameDataTool.h"
#include "shop/Purchase.h"
#include "shop/ShopHelper.h"
#include "ui/UIManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"
#include "ui/screens/rewards/Rewards.h"

namespace game {

REGISTER_CLASS(NewPlayerRewardsItem)

namespace {

constexpr int kLastTrap = 99;

// Traps take the item numbers 1 to 99. 0 and 100 are other items.
bool IsTrap(int item) { return item > 0 && item <= kLastTrap; }

// The calendar hides while the gift is shown, and closes after it.
void CloseCalendar() {
  IUIView* calendar = UIManager::GetUniqueOpeningView(UIViewName::NewPlayerRewardsView);
  if (!calendar) return;
  // GetReward switched the calendar off, so that is undone before it closes.
  calendar->Owner().SetActive(true);
  calendar->CloseSelf();
}

}  // namespace

void NewPlayerRewardsItem::InitOnce() {
  BindActiveFrom(*m_isGet, HasGet);
  BindActiveFrom(*m_specialBg, IsSpecialBg);
  BindActiveFrom(*m_plainBg, IsSpecialBg, true);
  BindInteractable(*Btn, BtnAva);
  LongPressTipHelper::ExplainOnPress(*Btn, {this, &NewPlayerRewardsItem::OnPressDown});
}

void NewPlayerRewardsItem::Init() {
  SetEffects();
  m_breathAnim->SetEnabled(IsReady());
  m_take->SetActive(IsReady());
  Image* background = UIParameters().specailBg ? m_specialBg.Get() : m_plainBg.Get();
  BtnAva = IsReady();
  Btn->SetTargetGraphic(IsReady() ? background : nullptr);  // the others don't answer to the pointer
  IsSpecialBg = UIParameters().specailBg;
  HasGet = UIParameters().isGet;
  day->SetText(I18NVM::TextOf("SignIn_Day", UIParameters().day));
  SetPicture();
}

// A highlighted card shines until its gift is taken, and differently on its day.
void NewPlayerRewardsItem::SetEffects() {
  // Cards without effects leave here before a path is looked up.
  if (!UIParameters().isHightLight) return;
  const auto play = [this](const char* path, bool isPlaying) {
    ParticleSystem* effect = Get<ParticleSystem>(path);
    if (!effect) return;
    isPlaying ? effect->Play() : effect->Stop();
  };
  play("Effect/ui_normal", IsReady());
  // For a gift that is still to come. If today is 3, the card of day 7 plays this one and the
  // untaken card of day 3 plays the other; once taken, a card plays neither.
  play("Effect/ui_legend", !UIParameters().isGet && !UIParameters().isToday);
}

void NewPlayerRewardsItem::SetPicture() {
  const int item = UIParameters().itemID;
  const bool isTool = UIUtilities::CheckIsBreakUpTool(item);
  trap->SetActive(IsTrap(item));
  itemCount->Owner().SetActive(!IsTrap(item));
  itemCount->SetText(Format("x{0}", UIParameters().itemCount));
  // The trap test comes first, so a number that passes both tests gets the trap's icon. A break
  // tool shows the common tool picture, and the breakTool image below tells which trap it is for.
  itemImg->SetSprite(IsTrap(item) ? UISpriteResources::TrapIcon(item)
                     : isTool     ? UISpriteResources::LoadSprite("Prop", "BreakTool")
                                  : UISpriteResources::ItemIcon(item));
  breakTool->Owner().SetActive(isTool);
  if (isTool) breakTool->SetSprite(UISpriteResources::TrapIcon(ShopHelper::TrapOfTool(item)));
}

// Taking it

void NewPlayerRewardsItem::GetReward() {
  if (!IsReady()) return;
  // Hidden but still open, so that CloseCalendar can find it by name later.
  if (IUIView* calendar = UIManager::GetUniqueOpeningView(UIViewName::NewPlayerRewardsView))
    calendar->Owner().SetActive(false);
  // A trap that the player has already gives nothing.
  const Purchase gift{.goods = {{UIParameters().itemID, UIParameters().itemCount}},
                      .source = PropComeFromType::NewPlayerSignIn,
                      .stamp = ConstantContainer::NEWPLAYER_SIGNIN_REWARDSSTR,
                      .settle = &GameDataTool::UpdateNewPlayerSignInDays};
  // The callback is a free function that looks the calendar up again. It keeps no pointer to this
  // card, so it doesn't matter whether the card still exists by then.
  gift.Do({.cb = &CloseCalendar});
  IUIView* menu = UIManager::FindOpen(UIViewName::MainMenuView);
  if (!menu) return;
  menu->Show();
  menu->ResetView();
}

void NewPlayerRewardsItem::OnPressDown() {
  // A ready card gives its gift on a tap, so it opens no tip.
  if (IsReady()) return;
  const int item = UIParameters().itemID;
  if (UIUtilities::CheckIsBreakUpTool(item)) {
    // A tool is described by its trap: TrapOfTool gives the number, the trap's record the name,
    // and the name goes into the tool's text.
    const TrapInfo* owner = CfgManager::GetTable<TrapInfoTable>().GetRecord(ShopHelper::TrapOfTool(item));
    const std::string name = owner ? I18NVM::TextOf(owner->Name) : "";
    LongPressTipHelper::Open(*Btn, I18NVM::TextOf("BreakTools_Desc", name));
    return;
  }
  const ROIItemConfig* config = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(item);
  // Traps get their key from the number alone, so 12 gives "Trap_Name_12" without a config record.
  // For other items the record may be null and is tested first.
  const std::string key = IsTrap(item) ? Format("Trap_Name_{0}", item) : config ? config->NameKey : "";
  LongPressTipHelper::Open(*Btn, I18NVM::TextOf(key));
}

}  // namespace game
