/*
 * Shows the player's health as a row of candies at the terminal. The ones up to m_curPlayedIndex
 * stand, and the rest have been taken. PutBack moves that index up and OnLoseCandy moves it down,
 * so either can be repeated without playing a candy twice. FollowHealth uses both to match the
 * current health.
 */
#include "level/scenery/AnimationTerminal.h"

#include "core/GlobalInfos.h"
#include "core/TransformExt.h"
#include "core/events/OperationEvent.h"
#include "level/EnvironmentManager.h"
#include "level/scenery/AnimatorEventReceiver.h"

namespace game {

REGISTER_CLASS(AnimationTerminal)

void CloneTerminalModel::Destroy() {
  // The qualifier is needed, since a plain Destroy would mean this method itself.
  engine::Destroy(Model.Get());
  for (const Ref<SceneObject>& candy : Candy) engine::Destroy(candy.Get());
  engine::Destroy(&Owner());
}

void AnimationTerminal::OnStart() {
  for (const Ref<Animator>& candy : Animators) GetOrAddComponent<CandyAnimatorEventReceiver>(candy->Owner());
  m_subscriptions.Add<LevelLogicEvent::LoseCandy>({this, &AnimationTerminal::OnLoseCandy});
  m_subscriptions.Add<OperationEvent::LoadLevel>({this, &AnimationTerminal::FollowHealth});
  EnvironmentManager::Instance().OnClear.Add({this, &AnimationTerminal::ResetCandies});
  EnvironmentManager::Instance().RegisterTerminal(*this, Stage);
  ResetCandies();
  FollowHealth();
}

void AnimationTerminal::OnDestroy() {
  // The manager may be gone before the terminal, and then there is nothing to take back.
  if (!EnvironmentManager::Exists()) return;
  EnvironmentManager::Instance().OnClear.Remove({this, &AnimationTerminal::ResetCandies});
  EnvironmentManager::Instance().UnRegisterTerminal(*this);
}

void AnimationTerminal::ResetCandies() {
  // With -1 none counts as standing, so PutBack resets every candy, even those that stood.
  m_curPlayedIndex = -1;
  PutBack(static_cast<int>(Animators.size()));
}

// Until that many stand.
void AnimationTerminal::PutBack(int count) {
  // With index 0 and a count of 3, candies 1 and 2 are put back and the index ends at 2. A count
  // above the number of candies is capped.
  while (m_curPlayedIndex + 1 < std::min(count, static_cast<int>(Animators.size()))) {
    Animator& candy = *Animators[static_cast<size_t>(++m_curPlayedIndex)];
    candy.Play(StopStateName);
    candy.Advance(0);
    candy.Owner().SetActive(true);
  }
}

// A level that is revived or taken up again has candies that the stand hasn't heard of.
void AnimationTerminal::FollowHealth() {
  const int health = GlobalInfos::Get(LevelLogicAttribute::CurrentHealth);
  if (health >= GlobalInfos::Get(LevelLogicAttribute::MaxHealth)) return PutBack(INT_MAX);
  PutBack(health);
  // Takes away those above the health: PutBack only adds, and does nothing when too many stand.
  OnLoseCandy({health});
}

void AnimationTerminal::OnLoseCandy(const LevelLogicEvent::LoseCandy& event) {
  if (event.candy < 0) return;
  // The event carries what is left: with five standing and 3 left, candies 4 and 3 play, and the
  // index ends at 2.
  for (; m_curPlayedIndex >= event.candy; --m_curPlayedIndex)
    Animators[static_cast<size_t>(m_curPlayedIndex)]->Play(PlayStateName);
}

CloneTerminalModel& AnimationTerminal::CloneModel() const {
  auto& clone = SceneObject::Create("Terminal").Add<CloneTerminalModel>();
  const Transform& model = Model->GetTransform();
  clone.GetTransform().SetPositionAndRotation(GetTransform().Position(), model.Rotation());
  const auto copy = [&](const Transform& part) {
    // Each part keeps its offset from the model: with the model at x = 10, a part at 11 and the
    // terminal at 2, the twin stands at 3.
    SceneObject& twin = Copy(part.Owner(), part.Position() + GetTransform().Position() - model.Position(),
                             part.Rotation(), &clone.GetTransform());
    // The twin lacks the parents that scaled the original, so their scale goes into its own.
    twin.GetTransform().SetLocalScale(part.WorldScale());
    return &twin;
  };
  clone.Model = copy(model);
  for (const Ref<Animator>& candy : Animators) clone.Candy.emplace_back(copy(candy->GetTransform()));
  return clone;
}

}  // namespace game
