/*
 * Drags three kinds of allies by the pointer in a running level, from the first end point to a
 * place above the first born point, and checks that they follow, land in that cell and leave the
 * camera where it was.
 */
#include <gtest/gtest.h>

#include "engine/picture/Camera.h"
#include "levelmap/TerrainManager.h"
#include "tests/level/RunStage.h"

namespace game {
namespace {

TEST(Allies, AreCarriedByThePointerWhileTheCameraStays) {
  RunStage stage;
  stage.Play("level 104\nanswer off\nwait 1");
  const Camera& camera = *Camera::Main();
  const Vec3 view = camera.GetTransform().Position();
  const TerrainManager& map = TerrainManager::Instance();
  // Pointer places count from the middle of a 1920 by 1080 picture, so half of each side is taken
  // off.
  const auto onScreen = [&](Vec3 place) {
    const Vec3 point = camera.WorldToScreen(place);
    return Vec2(point.x - 960, point.y - 540);
  };
  for (const int kind : {50, 52, 53}) {
    SCOPED_TRACE(kind);
    Ref<EnemyController> ally;
    const auto keep = [&](EnemyController& unit) { ally = &unit; };
    EnemyGenerator::Instance().Generate(kind, map.EndPoints[0], map.EndPoints[0], keep, 0);
    // The unit is handed over through the callback, so nothing may touch it before that has run.
    ASSERT_TRUE(stage.RunUntil([&] { return ally != nullptr; }));
    stage.Run(0.2);
    const Vec3 above = map.GridIndex2Position(map.BornPoints[0]) + Vec3(0, 2, 0);
    stage.Hand::Press(onScreen(ally->Center()));
    stage.MoveTo(onScreen(above));
    stage.Run(0.1);
    EXPECT_LT(Distance(ally->Center(), above), 0.2f);
    stage.Release();
    stage.Run(1.5);
    EXPECT_EQ(map.Position2GridIndex(ally->GetTransform().Position()), map.BornPoints[0]);
    EXPECT_LT(Distance(camera.GetTransform().Position(), view), 0.01f);
    Destroy(&ally->Owner());
  }
}

}  // namespace
}  // namespace game
