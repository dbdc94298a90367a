/*
 * Shows one property of a trap as a row of values from level to level. OpenRows makes a row for
 * each property of the trap. Each row reads its data in Init and again whenever a trap's property
 * changes: the view model formats the values, the bindings carry them to the widgets, and
 * RefreshConfigInfoData then decides which levels and arrows are visible.
 */
#include "ui/ingame/trapinfo/TrapInfoDetailView.h"

#include <ranges>

#include "core/events/ui/TrapLab.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(TrapInfoDetailVM)
REGISTER_CLASS(TrapInfoDetailView)

namespace {
constexpr float kLater = 0.55f;  // how strongly the values of later levels are drawn
}

void TrapInfoDetailVM::UpdateInfo(const TrapDetailInfoData& detailInfo, Color textColor,
                                  std::string additionalInfo) {
  InfoText = I18NVM::GetPlainText(NameKeyOf(detailInfo.type));
  Icon = UISpriteResources::LoadSprite("TrapInfo", "ingame_icon_" + ToText(detailInfo.type));
  DataTextColor = textColor;
  TypeTextColor = textColor;
  const std::array levels{detailInfo.lv1, detailInfo.lv2, detailInfo.lv3, detailInfo.lv4};
  // A blank level becomes an empty text, without its unit, because the view hides levels by their
  // empty text.
  for (size_t i = 0; i < levels.size(); ++i)
    LevelData[i] = Trim(levels[i]).empty()
                       ? ""
                       : WithUnit(detailInfo.type, ShowTextModifyMap(detailInfo.type, levels[i]));
  AdditionalValue = std::move(additionalInfo);
}

std::string TrapInfoDetailVM::NameKeyOf(TrapDetailType type) { return "TrapDetailInfoView_" + ToText(type); }

bool TrapInfoDetailVM::IsShare(TrapDetailType type) {
  return type == TrapDetailType::Decelerate || type == TrapDetailType::Lightning;
}

std::string TrapInfoDetailVM::WithUnit(TrapDetailType type, const std::vector<std::string>& values) {
  return FormatTexts(I18NVM::TextOf(NameKeyOf(type) + "_Info"), values);
}

std::vector<std::string> TrapInfoDetailVM::ShowTextModifyMap(TrapDetailType type, const std::string& info) {
  // A share of 0.25 gives "25", rounded to whole percents. One that can't be parsed as a number
  // falls through to the splitting below.
  if (float share = 0; IsShare(type) && ParseFloat(info, share)) return {Format("{0:N0}", share * 100)};
  std::vector<std::string> values;
  // "10|3" gives two values, "10" and "3", which fill the places of the property's text in that
  // order.
  for (const auto part : std::views::split(info, '|')) values.emplace_back(part.begin(), part.end());
  return values;
}

void TrapInfoDetailView::OpenRows(ChildViews<>& rows, const TrapinfoConfigBase& trap, Params look,
                                  Transform* parent, std::string_view viewName) {
  rows.Close();
  // "look" is the caller's copy, so the trap and the type can be filled in here for row after row.
  look.trapBaseID = trap.BaseInfo.ID;
  for (const TrapDetailInfoData& detail : trap.detailInfoDatas) {
    look.type = detail.type;
    rows.Open(viewName, parent, look);
  }
}

void TrapInfoDetailView::InitOnce() {
  TrapInfoDetailVM& row = trapInfoDetailVM;
  BindSpriteFrom(m_icon, row.Icon);
  BindColorFrom(BindValueFrom(m_name, row.InfoText), row.TypeTextColor);
  BindColorFrom(BindValueFrom(m_additional, row.AdditionalValue), row.DataTextColor);
  for (size_t i = 0; i < row.LevelData.size(); ++i)
    BindColorFrom(BindValueFrom(levelTextObj[i], row.LevelData[i]), row.DataTextColor);
  for (Image& arrow : arrows) BindColorFrom(arrow, row.DataTextColor);
}

void TrapInfoDetailView::Init() {
  RefreshConfigInfoData();
  m_subscriptions.Add<UIEvent::OnTrapPropertyChange>({this, &TrapInfoDetailView::RefreshConfigInfoData});
}

void TrapInfoDetailView::RefreshConfigInfoData() {
  const Params& row = UIParameters();
  // Has to run before the loop, which reads the texts that the bindings have written.
  trapInfoDetailVM->UpdateInfo(TrapInfoConfigManager::Instance().GetDetailInfo(row.trapBaseID, row.type),
                               row.textColor, row.additionalInfo);
  // UpdateInfo sets both colours to textColor, so a different one for the name must come after it.
  if (row.isTypeTextColorDifferent) trapInfoDetailVM->ChangeTypeTextColor(row.typeTextColor);
  bool isLastShown = false;
  for (int i = 0; i < TrapInfoDetailVM::MAX_LEVEL; ++i) {
    // With currentLevel 2 and the values 10, 15, 22 and none, 15 and 22 are shown, 22 fainter,
    // with only the arrow from 2 to 3 between them.
    const bool isShown = i + 1 >= row.currentLevel && !levelTextObj[i]->GetText().empty();
    levelTextObj[i]->Owner().SetActive(isShown);
    Color color = row.textColor;
    if (i + 1 > row.currentLevel) color.a *= kLater;
    // Set on the widget itself, over the bound colour, which is the same for all levels.
    levelTextObj[i]->SetColor(color);
    // An arrow needs a visible value on both sides, so none leads from a hidden level or into one.
    if (i > 0) arrows[i - 1]->Owner().SetActive(isShown && isLastShown);
    isLastShown = isShown;
  }
}

}  // namespace game
