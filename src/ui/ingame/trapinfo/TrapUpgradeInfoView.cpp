/*
 * Fills a panel about one trap. InitOnce ties the name and description to the view model once, and
 * each Init pushes the trap's info into that model, sets the stars and the price hint, and opens
 * one child view per detail of the trap's kind. The extra text of a detail is put together here,
 * so the child view receives it ready-made.
 */
#include "ui/ingame/trapinfo/TrapUpgradeInfoView.h"

#include "core/UIViewName.h"
#include "traps/TrapBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(TrapUpgradeInfoView)

namespace {

// What its kind adds, and what cards do to the damage.
std::string ExtraOf(const TrapBase& trap, TrapDetailType type) {
  const std::string* own = trap.AdditionalBuffs.Find(static_cast<int>(type));
  std::string extra = own ? *own : "";
  // The buff is a factor around 1: 1.15 gives 15 and the text " +15%", 0.9 gives -10, which brings
  // its own minus sign. A factor of 1.004 rounds to 0 and adds nothing.
  const float percent = std::round((TrapManager::Instance().GlobalDamageBuff.Value() - 1) * 100);
  if (type == TrapDetailType::Damage && percent != 0)
    extra += Format(" {0}{1:N0}%", percent > 0 ? "+" : "", percent);
  return extra;
}

}  // namespace

void TrapUpgradeInfoView::InitOnce() {
  BindValueFrom(m_name, trapBaseInfoVM->TrapName);
  BindValueFrom(m_info, trapBaseInfoVM->TrapDescription);
}

void TrapUpgradeInfoView::Init() {
  const TrapBase* trap = UIParameters().trapbase;
  // Everything below reads the trap, so the view closes itself first when it was opened without
  // one.
  if (!trap) return CloseSelf();
  trapBaseInfoVM->UpdateInfo(trap->Info);
  const int level = trap->Info->BaseInfo.Level;
  std::string stars;
  for (int i = 0; i < level; ++i) stars += "★";
  m_stars->SetText(stars);
  m_whyDearer->SetActive(TrapManager::Instance().IsUpgradePriceRaised(*trap));
  const auto kind = TrapInfoConfigManager::Instance().GetBaseConfig(trap->ID());
  for (const TrapDetailInfoData& detail : kind->detailInfoDatas) {
    detailViews.Open(UIViewName::TrapInfoDetailView, baseInfo,
                     TrapInfoDetailView::Params{.trapBaseID = kind->BaseInfo.ID,
                                                .type = detail.type,
                                                .textColor = detailTextColor,
                                                .currentLevel = level,
                                                .additionalInfo = ExtraOf(*trap, detail.type)});
  }
}

}  // namespace game
