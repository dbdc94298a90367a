/*
 * Walks one dialogue for the view and turns the node it stands on into bindable values.
 * InitVornDialog comes first, as Next and MultyNext use the id it stores; all three get a node
 * from VornDialogManager and pass it to UpdateDialog. That clears what the last node left, tells
 * NodeShown, and starts WriteText, which types the line into Content. The place in the graph is
 * kept by the canvas, not here.
 */
#include "story/dialogue/AVGDialogVM.h"

#include "core/GlobalInfos.h"
#include "engine/interface/Sprite.h"
#include "fx/sound/AudioManager.h"
#include "savedata/GameDataTool.h"
#include "story/cameras/CameraController.h"
#include "story/dialogue/AVGDialogView.h"
#include "story/dialogue/VornDialogManager.h"
#include "story/dialogue/VornDialogNodeCanvas.h"

namespace game {

REGISTER_CLASS(AVGDialogVM)

namespace {

constexpr const char* kVoiceChannel = "AVG";

int PlayersLanguage() { return GlobalInfos::Get(GameDataAttribute::Setting_Language); }

bool IsEndNode(const VornBaseDialogNode* node) { return dynamic_cast<const VornEndHandleNode*>(node); }

// How many characters appear together at the text's beginning: a coloured span, a sprite, or one.
size_t FirstRunOf(std::u32string_view text) {
  const std::u32string_view end = text.starts_with(U"<color=")    ? U"</color>"
                                  : text.starts_with(U"<sprite=") ? U">"
                                                                  : U"";
  const size_t place = end.empty() ? text.npos : text.find(end);
  // A sprite tag of ten characters has its closing bracket at place 9, so 9 + 1 takes in all of it
  // and no half tag is seen. A tag that is never closed is typed character by character.
  return place == text.npos ? 1 : place + end.size();
}

}  // namespace

bool AVGDialogVM::InitVornDialog(int dialogID, Transform* buttonParent) {
  auto& dialogs = VornDialogManager::Instance();
  DialogID = dialogID;
  ButtonParent = buttonParent;
  LanguageIndex = PlayersLanguage();
  useCamera = false;
  m_canvas = dialogs.CanvasOf(dialogID);
  if (IsEndNode(dialogs.ShowDialogWithId(dialogID, false))) dialogs.NextStep(dialogID);
  if (!m_canvas) return false;
  // The start node is there, since the manager knows only ids that it took from start nodes.
  MoveCamera(*m_canvas->getDialogStartNode(dialogID));
  return UpdateDialog(dialogs.GetNodeForId(dialogID));
}

void AVGDialogVM::MoveCamera(const VornDialogStartNode& start) {
  auto& cameras = CameraController::Instance();
  useCamera = start.UseCamera && cameras.MainCamera();
  if (!useCamera) return;
  cameras.Init<FocusCamera>(start.CameraPos, Quat::LookRotation(start.CameraRot),
                            start.CameraMoveTime + 1.3f);
  cameras.Use<FocusCamera>();
}

bool AVGDialogVM::Next() { return UpdateDialog(VornDialogManager::Instance().NextStep(DialogID)); }

bool AVGDialogVM::MultyNext(int select) {
  return UpdateDialog(VornDialogManager::Instance().OptionSelected(DialogID, select));
}

bool AVGDialogVM::UpdateDialog(const VornBaseDialogNode* node) {
  clear();
  if (IsEndNode(node)) {
    AudioManager::Instance().StopAudio(kVoiceChannel);
    node = VornDialogManager::Instance().NextStep(DialogID);
  }
  CurrentNode = node;
  if (!node) return false;

  if (std::string name = TextIn(node->CharacterName, LanguageIndex); !name.empty()) Name = std::move(name);
  if (node->CharacterPotrait) CharacterSprite = node->CharacterPotrait;
  NodeShown(*node);
  WriteTextCoroutine = StartRoutine(WriteText(TextIn(node->DialogLines, LanguageIndex)));
  if (node->SoundDialog)
    AudioManager::Instance().PlayAudio(AudioType::Touch1,
                                       {.name = kVoiceChannel, .preAudio = node->SoundDialog});
  if (const auto* choice = dynamic_cast<const VornDialogMultiOptionsNode*>(node)) {
    // The button sends this number back, and the node uses it as the place in _options, so both
    // must count in the same order.
    int index = 0;
    for (const auto& option : choice->_options)
      uIViews.Open(choiceViewName, ButtonParent,
                   AVGChoiceParams{static_cast<int>(option.AVGEvents),
                                   TextIn(option.OptionDisplay, LanguageIndex), index++});
  }
  return true;
}

// The line comes by value because the coroutine goes on after its caller has returned.
Routine AVGDialogVM::WriteText(std::string line) {
  const std::u32string characters = ToCodePoints(line);
  const std::u32string_view text = characters;
  HasText = !text.empty();
  for (size_t shown = 0; shown < text.size();) {
    shown = std::exchange(m_jumpWordPopFlag, false) ? text.size() : shown + FirstRunOf(text.substr(shown));
    Content = ToUtf8(text.substr(0, shown));
    // Pausing at odd counts only gives two characters per pause: 1 waits, 2 does not, 3 waits.
    if (shown % 2 == 1) co_await RealSeconds(0.02);
  }
}

void AVGDialogVM::UpdateProperties() {
  if (!CurrentNode || LanguageIndex == PlayersLanguage()) return;
  LanguageIndex = PlayersLanguage();
  UpdateDialog(CurrentNode);
}

void AVGDialogVM::ResumeBack() {
  ReleaseCamera();
  GameDataTool::ViewAVG(DialogID);
}

void AVGDialogVM::ReleaseCamera() {
  // ResumeBack and the view's Clear both come here; the flag lets only the first of them switch
  // the camera.
  if (std::exchange(useCamera, false) && CameraController::Exists())
    CameraController::Instance().Use<LevelCamera>();
}

void AVGDialogVM::clear() {
  // Stopped first, or the old line would go on typing over the next one.
  WriteTextCoroutine.Stop();
  m_jumpWordPopFlag = false;
  CurrentNode = nullptr;
  Content = "";
  uIViews.Close();
}

}  // namespace game
