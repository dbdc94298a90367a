// Dialogues as graphs, see data/AVG/. Each begins at a start node with its id; nodes lead to others by their
// SGUID.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/assets/Asset.h"
#include "engine/base/Math.h"

namespace game {

// One text for each language, in the order of the setting.
using DialogTexts = std::vector<std::string>;
// Where that language has none: English, or else the first that there is.
std::string TextIn(const DialogTexts& texts, int languageIndex);

// Graphs carry these, and the tasks and events below; nothing in the game acts on them.
enum class AVGEnum { TrainMode = 1, Stage1 = 4, Stage2 = 8, Stage3 = 16, LoadLevel = 32, BackIndex = 64 };
ENUM_NAMES(AVGEnum, TrainMode, Stage1, Stage2, Stage3, LoadLevel, BackIndex)

class VornBaseDialogNode {
 public:
  static constexpr int kGoOn = -2;  // as an input; those from 0 on choose an option

  virtual ~VornBaseDialogNode() = default;
  std::string SGUID;
  DialogTexts CharacterName;  // none: who spoke last
  std::shared_ptr<Sprite> CharacterPotrait;
  DialogTexts DialogLines;
  std::string AdditionalText;  // up to a ";" the speaker's side: 0 left, 1 right
  std::shared_ptr<AudioClip> SoundDialog;
  VARIANTS(VornBaseDialogNode)
  FIELDS(VornBaseDialogNode, SGUID, CharacterName, CharacterPotrait, DialogLines, AdditionalText, SoundDialog)

  // The SGUID of the node that follows; empty when none does.
  virtual std::string Input(int /*inputValue*/) const { return {}; }
  int Side() const;
};

// One line.
class VornDialogSingleNode : public VornBaseDialogNode {
 public:
  std::string toNextOUT;
  FIELDS_EXTENDING(VornDialogSingleNode, VornBaseDialogNode, toNextOUT)
  std::string Input(int inputValue) const override { return inputValue == kGoOn ? toNextOUT : ""; }
};

// The first line.
class VornDialogStartNode : public VornDialogSingleNode {
 public:
  int DialogID = 0;
  bool UseCamera = false;  // the camera flies to a place of the world for this dialogue
  Vec3 CameraPos;
  Vec3 CameraRot;  // the direction in which it looks
  float CameraMoveTime = 0;
  FIELDS_EXTENDING(VornDialogStartNode, VornDialogSingleNode, DialogID, UseCamera, CameraPos, CameraRot,
                   CameraMoveTime)
};

// A line that the player answers.
class VornDialogMultiOptionsNode : public VornBaseDialogNode {
 public:
  struct DataHolderForOption {
    DialogTexts OptionDisplay;
    AVGEnum AVGEvents{};
    std::string toNextOUT;
    FIELDS(DataHolderForOption, OptionDisplay, AVGEvents, toNextOUT)
  };
  std::vector<DataHolderForOption> _options;
  FIELDS_EXTENDING(VornDialogMultiOptionsNode, VornBaseDialogNode, _options)
  std::string Input(int inputValue) const override;
};

// Ends the dialogue without being shown.
class VornEndHandleNode : public VornBaseDialogNode {
 public:
  std::vector<int> _downOptions, _openOptions;  // ids of tasks
  AVGEnum options{};
  FIELDS_EXTENDING(VornEndHandleNode, VornBaseDialogNode, _downOptions, _openOptions, options)
};

class VornEventNode : public VornDialogSingleNode {
 public:
  struct DialogEvent {
    int parameter1 = 0, parameter2 = 0;
    int EventIndex = 0;
    FIELDS(DialogEvent, parameter1, parameter2, EventIndex)
  };
  std::vector<DialogEvent> _events;
  FIELDS_EXTENDING(VornEventNode, VornDialogSingleNode, _events)
};

// It knows where each of its dialogues stands, for as long as it is loaded.
class VornDialogNodeCanvas : public DataAsset {
 public:
  std::vector<std::shared_ptr<VornBaseDialogNode>> nodes;
  FIELDS(VornDialogNodeCanvas, nodes)

  // None when there is no such dialogue.
  const VornDialogStartNode* getDialogStartNode(int dialogID) const;
  bool HasDialogWithId(int dialogID) const { return getDialogStartNode(dialogID); }
  std::vector<int> GetAllDialogId() const;

  // One that is under way never goes back.
  void ActivateDialog(int dialogIdToLoad, bool goBackToBeginning);
  // Its present node; a new or a finished one begins.
  const VornBaseDialogNode* GetDialog(int dialogID);
  // Takes a step. None when the dialogue has ended, or has never begun.
  const VornBaseDialogNode* InputToDialog(int dialogIdToLoad, int inputValue);

  // Tells of ways that lead nowhere.
  void OnLoad() override;

 private:
  const VornBaseDialogNode* FindNode(const std::string& SGUID) const;

  std::map<int, const VornBaseDialogNode*> _lstActiveDialogs;  // none: past its end
};

}  // namespace game
