/*
 * Init lines up a child view for each medal and cup, and ShowAnimation then stamps them in one by
 * one, sends them to the menu in turn and closes the panel. PreClear stops whatever tweens are
 * left.
 */
#include "ui/screens/unlocks/NewMedalPanel.h"

#include "core/UIViewName.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "ui/ViewMotions.h"
#include "ui/screens/globe/MainMenuView.h"
#include "ui/screens/unlocks/MedalView.h"

namespace game {

REGISTER_CLASS(NewMedalPanel)

namespace {

Vec3 MedalTarget() {
  const auto* menu = UIManager::FindOpen<MainMenuView>(UIViewName::MainMenuView);
  // Without an open main menu the medals fly to a fixed point instead.
  return menu ? menu->GetStartPosition() : Vec3{868.3f, -415, 0};
}

}  // namespace

void NewMedalPanel::Init() {
  // ShowAnimation switches the layout off, so it has to be on again for a new row.
  m_horiLayout->SetEnabled(true);
  Transform* row = &m_horiLayout->GetTransform();
  for (const auto& [type, mode] : UIParameters().Medals)
    m_views.Open(UIViewName::MedalView, row, MedalParams{mode, type});
  for (const int cup : UIParameters().Cups) {
    // The first number below 1 ends the list: of 2, 0, 3 only cup 2 is shown.
    if (cup < 1) break;
    m_views.Open(UIViewName::CupView, row, CupParams{cup});
  }
}

Routine NewMedalPanel::ShowAnimation() {
  std::vector<Ref<Transform>> medals;
  for (IUIView* view : m_views.All()) medals.emplace_back(&view->GetTransform())->SetLocalScale({});
  for (const Ref<Transform>& medal : medals) {
    co_await RealSeconds(0.15);
    medal->SetLocalScale(Vec3::One() * ViewMotions::kStampScale);
    DoScale(*medal, Vec3::One(), 0.2f, TweenMode::Smooth);
  }
  co_await RealSeconds(1);
  // From here on the medals move freely; an active layout could put them back in the row.
  m_horiLayout->SetEnabled(false);
  for (const Ref<Transform>& medal : medals) co_await Fly(medal, MedalTarget());
  CloseSelf();
}

Routine NewMedalPanel::Fly(Ref<Transform> medal, Vec3 target) {
  target.z = medal->Position().z;
  co_await DoScale(*medal, Vec3::One() * 1.5f, 0.3f, TweenMode::Smooth);
  // Spin and shrinking are not awaited, so they overlap with the flight. After growing for 0.3 s,
  // the spin runs from 0.3 to 0.8 s, the shrinking from 0.7 to 1.4 s and the flight from 1.0 to
  // 1.7 s.
  DoLocalRotation(*medal, 360, Vec3::Up(), 0.5f, TweenMode::Smooth);
  co_await Seconds(0.4);
  DoScale(*medal, Vec3::One() * 0.2f, 0.7f, TweenMode::Smooth);
  co_await Seconds(0.3);
  co_await DoBezierTranslate(*medal, target, {0, 300, 0}, {0, 100, 0}, 0.7f, TweenMode::Accelerated);
  medal->SetLocalScale({});
}

void NewMedalPanel::PreClear() {
  for (IUIView* view : m_views.All()) StopAllTweenImmediately(view->GetTransform());
}

}  // namespace game
