/*
 * Puts developers' labels on canvases of their own, and registers the script commands that call
 * them up. The overlay command sets the info text or creates an object with the wanted component,
 * which then does its work in its own frame methods. The goldfinger command does its work at once
 * and needs no object.
 */
#include "editor/overlays/Overlays.h"

#include "editor/overlays/GoldFinger.h"
#include "editor/overlays/TestObjects.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/UIRect.h"
#include "engine/picture/Screen.h"
#include "engine/script/PlayScript.h"

namespace game {

REGISTER_CLASS(AdditionalInfoGUI)
REGISTER_CLASS(Gyroscope)

namespace {

// The label takes no hits, so what lies under it can still be clicked.
Text& MakeOverlayLabel(Transform& owner) {
  SceneObject& canvas = SceneObject::Create<UIRect>("Overlay", &owner);
  canvas.Add<Canvas>().SetSortingLayer("Overlay");
  Text& label = SceneObject::Create<UIRect>("Label", &canvas.GetTransform()).Add<Text>();
  label.SetAlignment(Alignment::UpperLeft);
  label.SetColor({1, 1, 1, 1});
  label.SetHitTarget(false);
  return label;
}

// In pixels, from the upper left corner of the screen.
void PlaceOverlayLabel(Text& label, Rect place, float fontSize) {
  // Layout is in canvas units, so pixels are divided by the scale: at scale 2, 100 pixels become
  // 50 units.
  const float scale = label.GetCanvas()->Scale();
  label.GetRect().PlaceAlong(0, place.x / scale, place.width / scale);
  label.GetRect().PlaceAlong(1, place.y / scale, place.height / scale);
  label.SetFontSize(fontSize / scale);
}

Task<> OverlayCommand(ScriptArguments arguments) {
  if (arguments.Text(0) == "info")
    AdditionalInfoGUI::Instance().info = arguments.Text(1);
  else if (arguments.Text(0) == "gyroscope")
    SceneObject::Create("Gyroscope").Add<Gyroscope>();
  else if (arguments.Text(0) == "bindables")
    SceneObject::Create("Bindables").Add<TestBindableObject>();
  else if (arguments.Text(0) == "test")
    SceneObject::Create("Test").Add<test>();
  else
    throw ScriptError("the overlays are 'info', 'gyroscope', 'bindables' and 'test'");
  co_await NextFrame();
  co_await NextFrame();
}

Task<> GoldFingerCommand(ScriptArguments) {
  GoldFinger::Unlock();
  co_return;
}

// The second command is added only if adding the first returns true.
AT_START(PlayScript::AddCommand("overlay", OverlayCommand) &&
         PlayScript::AddCommand("goldfinger", GoldFingerCommand));

}  // namespace

void AdditionalInfoGUI::OnLateFrame() {
  // Made in the first late frame and then kept. Place and text are set anew in each one, so they
  // follow the window's size and changes of info.
  if (!m_label) m_label = &MakeOverlayLabel(GetTransform());
  // At 1920 by 1080 a line is 21.6 pixels, the label starts at (38.4, 43.2) and the font size is
  // 21.
  const auto width = static_cast<float>(Screen::Size().x), line = static_cast<float>(Screen::Size().y) / 50;
  PlaceOverlayLabel(*m_label, {width / 50, 2 * line, width, line}, std::floor(line));
  m_label->SetText(info);
}

void Gyroscope::OnStart() {
  Text& label = MakeOverlayLabel(GetTransform());
  PlaceOverlayLabel(label, {100, 100, 100, 30}, 16);
  label.SetText("启动失败");
}

}  // namespace game
