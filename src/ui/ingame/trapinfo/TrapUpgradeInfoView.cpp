#include "ui/ingame/trapinfo/TrapUpgradeInfoView.h"

#include "core/UIViewName.h"
#include "traps/TrapBase.h"
#include "traps/TrapInfoConfigManager.h"
#include "traps/TrapManager.h"
#include "ui/binding/Bindings.h"
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

namespace game {

REGISTER_CLASS(TrapUpgradeInfoView)

void TrapUpgradeInfoView::InitOnce() {
  BindValueFrom(m_name, trapBaseInfoVM->TrapName);
  BindValueFrom(m_info, trapBaseInfoVM->TrapDescription);
}

void TrapUpgradeInfoView::Init() {
  const TrapBase* trap = UIParameters().trapbase;
  if (!trap) return CloseSelf();
  trapBaseInfoVM->UpdateInfo(trap->Info);
  const int level = trap->Info->BaseInfo.Level;
  std::string stars;
  for (int i = 0; i < level; ++i) stars += "★";
  m_stars->SetText(stars);
  m_whyDearer->SetActive(TrapManager::Instance().IsUpgradePriceRaised(*trap));
  const auto kind = TrapInfoConfigManager::Instance().GetBaseConfig(trap->ID());
  for (const TrapDetailInfoData& detail : kind->detailInfoDatas) {
    const std::string* extra = trap->AdditionalBuffs.Find(static_cast<int>(detail.type));
    detailViews.Open(UIViewName::TrapInfoDetailView, baseInfo,
                     TrapInfoDetailView::Params{.trapBaseID = kind->BaseInfo.ID,
                                                .type = detail.type,
                                                .textColor = detailTextColor,
                                                .currentLevel = level,
                                                .additionalInfo = extra ? *extra : ""});
  }
}

}  // namespace game
