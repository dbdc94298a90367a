// Where the dialogue on the screen stands: its line as far as it has been typed, and the answers to choose
// from. It runs in real time.
#pragma once

#include <string>

#include "core/UIViewName.h"
#include "ui/ChildViews.h"
#include "ui/binding/ViewModelBase.h"

namespace game {

class VornBaseDialogNode;
class VornDialogNodeCanvas;
class VornDialogStartNode;

class AVGDialogVM : public ViewModelBase {
 public:
  TBindableValue<std::shared_ptr<Sprite>> CharacterSprite;  // these two stay while nodes name no other
  TBindableValue<std::string> Name{"Doctor"};
  TBindableValue<std::string> Content;
  TBindableValue<bool> HasText{true};
  Event<const VornBaseDialogNode&> NodeShown;

  std::string choiceViewName = UIViewName::AVGChoiceButton;
  FIELDS(AVGDialogVM, choiceViewName)

  // These three are false when there is nothing more to show. A dialogue that was left goes on where it was.
  bool InitVornDialog(int dialogID, Transform* buttonParent);
  bool Next();
  bool MultyNext(int select);
  // The dialogue is over: gives back the camera, and notes that it has been seen.
  void ResumeBack();
  // Also for one that is closed before its end.
  void ReleaseCamera();
  void clear();

  bool IsInWordPop() const { return WriteTextCoroutine.IsRunning(); }
  // Shows the rest of the line.
  void JumpWordPop() { m_jumpWordPopFlag = IsInWordPop(); }

  // Shows the line anew when the player has chosen another language.
  void UpdateProperties() override;

 private:
  bool UpdateDialog(const VornBaseDialogNode* node);
  void MoveCamera(const VornDialogStartNode& start);
  Routine WriteText(std::string line);

  int DialogID = 0;
  int LanguageIndex = 0;
  bool useCamera = false;
  std::shared_ptr<VornDialogNodeCanvas> m_canvas;  // keeps the node alive
  const VornBaseDialogNode* CurrentNode = nullptr;
  Ref<Transform> ButtonParent;
  ChildViews<> uIViews;
  RoutineHandle WriteTextCoroutine;
  bool m_jumpWordPopFlag = false;
};

}  // namespace game
