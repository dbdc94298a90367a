// The ring of buttons around the trap in the player's hand: the view "TrapControl". It keeps the trap on the
// grid, and tells why it can't stand there.
#pragma once

#include <functional>
#include <optional>

#include "fx/tweens/Tween.h"
#include "ui/PressBegin.h"
#include "ui/ingame/ScreenMargins.h"
#include "ui/widgets/Track3DObjectView.h"

namespace game {

class TrapBase;
class Tile;
enum class PlaceValidType;

struct TrapControlParams {
  Ref<TrapBase> OperatingTrap;
  bool IsDragCreate = false;                   // it follows the pointer until that is let go
  bool IsPlaceOpen = false;                    // it goes along with the pointer until a click says where
  std::function<void(bool)> OnPlaceCompleted;  // at the end: whether it was confirmed
};

class TrapControlView : public Track3DObjectView<TrapControlParams> {
 public:
  ScreenMargins margins;
  FIELDS_EXTENDING(TrapControlView, IUIView, margins)

  // Moves the camera so that all buttons can be reached, if the player's settings allow it.
  void AdjustBtnShow();
  void StopDrag();
  // It has been turned on purpose, by the player or a lesson: from now on it only turns where it has to.
  void KeepTurn();
  // The same for its place.
  void KeepPlace() { m_isPlaceChosen = true; }
  void Confirm();

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override { co_await NextFrame(); }
  void AfterAnimationInit() override;
  void Refresh() override;
  void PreClear() override;
  Routine HideAnimation() override { co_await NextFrame(); }
  void Clear() override;
  void Cancel() override;

 private:
  bool IsRightClicked();
  void ConfirmOnEnter();
  bool IsConfirmLifted() const;
  bool FollowOverBars();
  void FollowPointer();
  void FollowDrag();
  void BeginDrag();
  void EndDrag();
  void PutBelowPointer();
  Vec3 PointedPlace() const;
  bool IsPlaceOpen() const { return UIParameters().IsPlaceOpen && !m_isPlaceChosen; }
  void LockCamera(bool isLocked);
  void StepPosition();
  void TurnForCell();
  void Follow();
  void ShowValidity(PlaceValidType validity);
  void PlaceButtons();
  void PlaceReason();
  void ShowFootprint();
  void CoverWall(std::optional<Int2> cell);
  void LiftOver(const Tile& tile, PlaceValidType validity);
  void Turn(float degrees);
  void RefusePlace();
  void Bump();
  void Withdraw();

  Widget<Button> m_leftRotateBtn{this, "Button-RotateLeft"}, m_rightRotateBtn{this, "Button-RotateRight"};
  Widget<Button> m_confirmBtn{this, "Button-Confirm"}, m_cancelBtn{this, "Button-Cancel"};
  Widget<Button> m_mirrorRotate{this, "Button-MirrorRotate"};
  Widget<Image> m_confirmImg{this, "Button-Confirm"}, m_Bg{this, "Background"};
  Widget<SceneObject> m_pointer{this, "Background/Pointer"}, m_blocked{this, "Background/Blocked"};
  Widget<UIRect> m_validInfoRoot{this, "PlaceInfo"};
  Widget<Text> m_placeText{this, "PlaceInfo/Text (TMP)"};
  Widget<WidgetGroup> m_group{this, ""};

  Color m_confirmColor;
  std::vector<std::pair<Ref<UIRect>, Vec2>> m_buttonHomes;
  Vec2 m_reasonHome;
  float m_lift = 0;  // of the buttons, off the level's bars
  Tween m_shake;     // of the reason
  Ref<TrapBase> operatingTrap;
  std::optional<Int2> m_lastIndex, m_coveredWall;
  std::optional<Quat> m_turnElsewhere;  // while it faces where it pushes best
  bool isDrag = false, m_isDragCreate = false;
  bool m_isOverBars = false;  // with what is dragged
  bool m_isValid = false;     // on the map at all
  bool m_isTurned = false;
  bool m_isPlaceChosen = false;  // by the player or a lesson
  bool m_isLockedCamera = false;
  bool m_isTyping = false;
  std::optional<PressBegin> m_rightPress;
  bool m_isOperationCompleted = false, m_isWithdrawn = false;
};

}  // namespace game
