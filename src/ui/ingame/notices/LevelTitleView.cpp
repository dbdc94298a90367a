/*
 * Shows the title of a level for the time its parameters give. A name key that is passed in wins
 * over the one in the level table. The underline grows first and the title then slides down to the
 * height that InitOnce stored, while hiding runs both at once.
 */
#include "ui/ingame/notices/LevelTitleView.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/TransformExt.h"
#include "core/WidgetExt.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(LevelTitleView)

std::string LevelTitleView::TitleKeyOf(int level, LevelMode mode) {
  const LevelInfo* info = CfgManager::GetTable<LevelInfoTable>().GetRecord(level);
  if (!info || info->Title.empty()) return "";
  // Hard mode takes the second title if there is one: a lone title serves both modes.
  return mode == LevelMode::Hard && info->Title.size() > 1 ? info->Title[1] : info->Title[0];
}

// Read before the animations move the title, or each showing would start from a shifted place.
void LevelTitleView::InitOnce() { m_titleHomeY = m_title->GetRect().LocalPosition().y; }

void LevelTitleView::Init() {
  const Params& title = UIParameters();
  SetTextAndFont(m_title,
                 title.LevelNameKey.empty() ? TitleKeyOf(title.Level, title.Mode) : title.LevelNameKey);
  const bool isHard = title.Mode == LevelMode::Hard;
  m_title->SetHasGradient(isHard);
  m_title->SetColor(isHard ? SmashColor : Color{});
  // After the title's colour is set, since it is copied from there.
  m_underLine->SetColor(m_title->GetColor());
  CloseAfter(title.Duration);
}

Routine LevelTitleView::ShowAnimation() {
  UIRect &title = m_title->GetRect(), &line = m_underLine->GetRect();
  StopAllTweenImmediately(title);
  TransformExt::SetLocalPositionY(title, m_titleHomeY - title.Size().y);
  line.SetLocalScale({0, 1, 1});
  co_await NextFrame();
  // A title 230 wide gives a line of 200; at 30 or less the line keeps its width.
  if (const float width = title.Size().x - 30; width > 0) TransformExt::SetWidth(line, width);
  co_await DoScale(line, Vec3::One(), 0.4f, TweenMode::Smooth).SetIsUnscaleTime(true);
  co_await DoLocalTranslateY(title, m_titleHomeY, 0.35f, TweenMode::Smooth).SetIsUnscaleTime(true);
}

Routine LevelTitleView::HideAnimation() {
  UIRect& title = m_title->GetRect();
  // Not awaited: its 0.35 seconds end within the 0.4 of the line.
  DoLocalTranslateY(title, m_titleHomeY - title.Size().y, 0.35f, TweenMode::Smooth).SetIsUnscaleTime(true);
  // At the same time: alone it would look forgotten.
  co_await DoScale(m_underLine->GetRect(), {0, 1, 1}, 0.4f, TweenMode::Smooth).SetIsUnscaleTime(true);
}

}  // namespace game
