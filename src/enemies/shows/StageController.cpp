/*
 * Borrows a living enemy for a show and returns it unchanged in place, scale and parent. StageShow
 * saves these in EnemyPacket, disables the enemy and moves the view to the stage; CameraDone then
 * raises the block and starts the turning. The end of the show or of the level leads to
 * StageResume, which gives the camera back and lets LetGo undo the rest. The tweens run on
 * unscaled time, so a paused game doesn't stop them.
 */
#include "core/Subscriptions.h"
#include "core/events/LevelLogicEvent.h"
#include "core/events/ui/EnemyShow.h"
#include "enemies/EnemyController.h"
#include "enemies/bosses/BossController.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "story/cameras/CameraController.h"

namespace game {

// The pedestal on which a new enemy turns before the camera while its card is shown. Its children say where:
// "BlockRoot", "BlockRoot/EnemyPosition" and "Camera".
class StageController : public Component {
 public:
  bool EnemyMoveFlag = true;  // the block rises when the camera has arrived
  float BossScale = 0.55f;    // at its own size a boss's head is out of the picture
  FIELDS(StageController, EnemyMoveFlag, BossScale)

  void OnStart() override {
    BlockRoot = GetTransform().Find("BlockRoot");
    m_enemySlot = GetTransform().Find("BlockRoot/EnemyPosition");
    m_viewPoint = GetTransform().Find("Camera");
    if (!BlockRoot || !m_enemySlot || !m_viewPoint)
      throw std::runtime_error("the stage lacks one of its parts");
    // Just its position and rotation are used, as the pose of the focus camera.
    m_viewPoint->Owner().SetActive(false);
    // Read before a tween has moved the block, as LetGo returns it to this place.
    BlockRootNormalPosition = BlockRoot->LocalPosition();
    m_subscriptions.Add<UIEvent::EnemyShowStart>({this, &StageController::StageShow});
    m_subscriptions.Add<UIEvent::EnemyShowCameraDone>({this, &StageController::CameraDone});
    m_subscriptions.Add<UIEvent::EnemyShowEnd>({this, &StageController::StageResume});
    m_subscriptions.Add<LevelLogicEvent::LevelClear>({this, &StageController::StageResume});
  }

  void OnDisable() override { m_subscriptions.Clear(); }

 private:
  struct PositionPacket {
    Vec3 pos, scale;
    Quat rotation;
    Ref<Transform> parent;
  };

  void StageShow(const UIEvent::EnemyShowStart& event) {
    if (!event.controller) return;
    // If another enemy is still on the stage, it must go home before EnemyPacket is overwritten.
    LetGo();
    m_isPresenting = true;
    PresentEnemyController = event.controller;
    PresentEnemyController->SetEnabled(false);
    Transform& enemy = PresentEnemyController->GetTransform();
    EnemyPacket = {enemy.Position(), enemy.LocalScale(), enemy.Rotation(), enemy.Parent()};
    // A boss of scale 2 is shown at 1.1, while the packet keeps the 2.
    if (PresentEnemyController->As<BossController>()) enemy.SetLocalScale(EnemyPacket.scale * BossScale);
    enemy.SetPositionAndRotation(m_enemySlot->Position(), m_enemySlot->Rotation());
    // As a child of the block the enemy rises with it.
    enemy.SetParent(BlockRoot);

    auto& cameras = CameraController::Instance();
    cameras.Init<FocusCamera>(m_viewPoint->Position(), m_viewPoint->Rotation(), 0.5f);
    m_hold = cameras.HoldCamera();
    cameras.Use<FocusCamera>();
  }

  void CameraDone() {
    // The camera may arrive when no enemy is presented any more.
    if (!PresentEnemyController) return;
    if (EnemyMoveFlag)
      DoTranslate(*BlockRoot, BlockRoot->TransformPoint({0, 0.7f, 0}), 0.1f)
          .SetIsUnscaleTime(true)
          .SetCustomCurve("EnemyImageAppear");
    EnemyTween = DoRotation(PresentEnemyController->GetTransform(), -360, Vec3::Up(), 20)
                     .SetLoopTimes(-1)
                     .SetIsUnscaleTime(true);
  }

  void StageResume() {
    // Level clear can come without a show, or after its end; the flag then keeps the camera from
    // being switched.
    if (!std::exchange(m_isPresenting, false)) return;
    CameraController::Instance().Use<LevelCamera>();
    m_hold.Release();
    LetGo();
  }

  void LetGo() {
    // The turning has to stop before the rotation is restored, or it would go on from there.
    EnemyTween.StopImmediately();
    if (const Ref<EnemyController> enemy = std::exchange(PresentEnemyController, nullptr)) {
      // The parent comes first, because the saved scale is local to it. Position and rotation are
      // in world space and are set after the change of parent, so that it can't shift them.
      enemy->GetTransform().SetParent(EnemyPacket.parent);
      enemy->GetTransform().SetPositionAndRotation(EnemyPacket.pos, EnemyPacket.rotation);
      enemy->GetTransform().SetLocalScale(EnemyPacket.scale);
      enemy->SetEnabled(true);
    }
    // A rise still under way would move the block off its resting place again.
    StopAllTweenImmediately(*BlockRoot);
    BlockRoot->SetLocalPosition(BlockRootNormalPosition);
  }

  Ref<Transform> BlockRoot, m_enemySlot, m_viewPoint;
  Vec3 BlockRootNormalPosition;
  bool m_isPresenting = false;
  Hold m_hold;  // on the camera
  Ref<EnemyController> PresentEnemyController;
  PositionPacket EnemyPacket;  // where it came from
  Tween EnemyTween;
  Subscriptions m_subscriptions{this};
};
REGISTER_CLASS(StageController)

}  // namespace game
