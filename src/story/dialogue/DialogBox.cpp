/*
 * Keeps a speech bubble near its speaker while avoiding what must stay visible. Init sets the text
 * and puts the box in place at once; after that Refresh follows the speaker, looks for a better
 * place at intervals and glides towards it. LookForRoom gathers the obstacles through MustBeSeen
 * and stores the place relative to the head, so the box keeps up with the speaker between two
 * looks.
 */
#include "story/dialogue/DialogBox.h"

#include "engine/picture/Camera.h"
#include "levelmap/TerrainManager.h"
#include "ui/PlaceBeside.h"
#include "ui/UIUtilities.h"
#include "ui/binding/Bindings.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(DialogBoxVM)
REGISTER_CLASS(DialogBox)

void DialogBoxVM::UpdateText(const std::string& textID) { Dialog = I18NVM::GetPlainText(textID); }

void DialogBox::InitOnce() { BindValueFrom(m_text, dialogBoxVM->Dialog); }

void DialogBox::Init() {
  target = UIParameters().target;
  // The base wants it in the target's own space, where it also grows with the speaker.
  if (target) offset = target->InverseTransformVector(UIParameters().offset);
  dialogBoxVM->UpdateText(UIParameters().dialogID);
  CloseAfter(UIParameters().duration);
  UpdateViewPosition();
  // The layout must fit the new text before LookForRoom measures the box.
  m_box->RebuildLayout();
  m_nextLook = 0;
  LookForRoom();
  // A share of 1 jumps straight to the place, so a new bubble does not glide in from where the
  // last one was.
  MoveBox(1);
}

void DialogBox::Refresh() {
  // Comes first, as LookForRoom takes this view's position for the speaker's head.
  TrackingView::Refresh();
  LookForRoom();
  MoveBox(Clamp01(8 * Time::UnscaledDelta()));
}

// Now and then, since everybody walks.
void DialogBox::LookForRoom() {
  constexpr float kPause = 0.4f;
  const Camera* camera = Camera::Main();
  const auto* canvas = GetTransform().Parent()->As<UIRect>();
  if (!camera || !canvas || (m_nextLook -= Time::UnscaledDelta()) > 0) return;
  m_nextLook = kPause;
  const Vec2 head = GetTransform().As<UIRect>()->AnchoredPosition(), size = canvas->Size();
  const Rect hat{head.x - 30, head.y - 20, 60, 20};
  m_place = PlaceBeside(hat, m_box->Size(), {0, 0, size.x, size.y}, MustBeSeen(*canvas, head)) - head;
}

std::vector<Rect> DialogBox::MustBeSeen(const UIRect& canvas, Vec2 head) const {
  constexpr float kReach = 420;
  std::vector<Rect> things{{head.x - 60, head.y - 150, 120, 130}};  // the speaker: bubbles belong above
  for (const DialogBox* other : FindComponents<DialogBox>())
    if (other != this && !other->IsClosed()) things.push_back(RectWithin(canvas, *other->m_box));
  if (!TerrainManager::Exists()) return things;
  // Needs a main camera, which LookForRoom has checked before it calls.
  const auto onCanvas = [&](Vec3 place) {
    return UIUtilities::WorldPositionToScreenPosition(place, canvas.Size(), *Camera::Main());
  };
  const TileGrid& tiles = TerrainManager::Instance().Tiles;
  for (const Int2 cell : tiles.Cells()) {
    const Tile* tile = tiles[cell];
    if (!tile || !tile->IsWall() || (!tile->IsHoldOneWall() && tile->isHold != HoldType::Hold)) continue;
    const Vec2 middle = onCanvas(tile->WallPos());
    // How wide one world unit looks at this wall, so the square kept free shrinks with distance.
    const float width = (onCanvas(tile->WallPos() + Vec3::Right()) - middle).Length();
    if ((middle - head).Length() < kReach)
      things.push_back({middle.x - width / 2, middle.y - width / 2, width, width});
  }
  return things;
}

// The tail sits where the box is nearest to the speaker.
void DialogBox::MoveBox(float share) {
  // The box is positioned by the middle of its lower edge, while m_place is its centre, hence the
  // half height added here and taken off below.
  const Vec2 half = m_box->Size() / 2, before = m_box->AnchoredPosition() + Vec2{0, half.y};
  const Vec2 middle = Lerp(before, m_place, share);
  m_box->SetAnchoredPosition(middle - Vec2{0, half.y});
  constexpr float kCorner = 24;
  // The head is at 0. With a half width of 100 and the middle at 150, the tail may sit from 74 to
  // 226, so it stops at 74, clear of the rounded corner.
  m_tail->SetAnchoredPosition({Clamp(0, middle.x - half.x + kCorner, middle.x + half.x - kCorner),
                               Clamp(0, middle.y - half.y + 4, middle.y + half.y - 4)});
}

}  // namespace game
