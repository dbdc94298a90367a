/*
 * Flies an object along an arc, plants a vine where it ends and sinks the vine again. Throw starts
 * a single coroutine, Live, which goes through the whole life in order: flight, standing time, the
 * blow to the trap, sinking, and removal of the object.
 */
#include "enemies/skills/ArcFlight.h"
#include "enemies/skills/SkillTools.h"
#include "enemies/skills/items/IThrowable.h"
#include "engine/assets/ObjectTemplate.h"
#include "traps/TrapBase.h"

namespace game {

// A thrown coin that sprouts a vine where it lands, which pulls the ground trap there down with it.
class VineCoin : public Component, public IThrowable {
 public:
  float Speed = 1, Height = 1;  // of its flight
  float StandTime = 1;          // of the vine
  float Duration_VineDown = 0.1f;
  FIELDS(VineCoin, Speed, Height, StandTime, Duration_VineDown)

  void Throw(Vec3 startPos, Vec3 endPos) override {
    StartRoutine(Live(ArcFlight(startPos, endPos, Height, Speed)));
  }

 private:
  // The flight is taken by value, so it lives on in the coroutine after Throw has returned.
  Routine Live(ArcFlight flight) {
    do {
      co_await NextFrame();
      GetTransform().SetPosition(flight.Advance(Time::Delta()));
    } while (!flight.HasArrived());
    const Vec3 place = GetTransform().Position();
    const Quat turn = Quat::Euler(0, static_cast<float>(Random::Range(0, 360)), 0);
    const Ref<SceneObject> vine =
        &Assets::LoadBuiltIn<ObjectTemplate>("Prefabs/Effect/Vine")->Copy(place, turn, &GetTransform());
    co_await Seconds(StandTime);

    // Looked up only now, so the trap that counts is the one there when the standing time is over.
    if (TrapBase* trap = skill::GroundTrapOn(MapCellAt(place))) trap->LoseToThieves();
    for (float timer = 0; timer < Duration_VineDown;) {
      timer += Time::Delta();
      // The clamp cuts off what the last frame runs over. At 0.05 of 0.1 seconds the vine is down
      // by 0.75 times Size.
      const float depth = 1.5f * TerrainManager::Instance().Size * Clamp01(timer / Duration_VineDown);
      vine->GetTransform().SetPosition(place - Vec3(0, depth, 0));
      co_await NextFrame();
    }
    Destroy(&Owner());
  }
};
REGISTER_CLASS(VineCoin)

}  // namespace game
