// Shows dialogues, and walks their graphs for the view:
//
//   VornDialogManager::Instance().LoadAVGView("AVG/guidemenu.asset", 10001, UIViewName::AVGDialog, false);
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/TMonoSingleton.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Task.h"

namespace game {

class VornBaseDialogNode;
class VornDialogNodeCanvas;

class VornDialogManager : public TMonoSingleton<VornDialogManager> {
 public:
  // The dialogue of the running level, if it has one.
  void LoadAVGView(std::string pUIViewName, bool forceOpen, Delegate<void()> OnCompleted = nullptr);
  // Unless forced, a dialogue is shown once. OnCompleted runs in any case; UIEvent::EndAVG follows when it
  // was shown or forced. While another dialogue is open, all this waits for its end.
  void LoadAVGView(std::string assetName, int id, std::string pUIViewName, bool forceOpen,
                   Delegate<void()> OnCompleted = nullptr);

  // For the view: its dialogue is over, and what has waited for that is asked for again.
  void GoOn();
  // For the view: it was left before its end, and with it what has waited.
  void GiveUpWaiting();

  // Takes the graph in place of the one before.
  Task<> Init(std::string assetName);

  // These give the node that the dialogue stands on then: none past its end, or for an unknown id.
  const VornBaseDialogNode* ShowDialogWithId(int dialogIdToLoad, bool goBackToBeginning);
  const VornBaseDialogNode* GetNodeForId(int dialogIdToLoad);
  const VornBaseDialogNode* GiveInputToDialog(int dialogIdToLoad, int inputValue);
  const VornBaseDialogNode* NextStep(int dialogIdToLoad);
  const VornBaseDialogNode* OptionSelected(int dialogId, int optionSelected);
  void OkayPressed(int dialogId) { NextStep(dialogId); }

  // None for an unknown id.
  std::shared_ptr<VornDialogNodeCanvas> CanvasOf(int dialogId) const;

 private:
  struct Wish {
    std::string assetName;
    int id;
    std::string viewName;
    bool isForced;
    Delegate<void()> completed;
  };
  static Task<> Request(Wish wish);

  // Logs an unknown id, with the name of what was asked.
  VornDialogNodeCanvas* Find(int dialogId, const char* asked) const;

  std::map<int, std::shared_ptr<VornDialogNodeCanvas>> _dialogIdTracker;
  std::vector<Wish> m_waiting;
};

}  // namespace game
