/*
 * Holds the graph of a dialogue file and remembers which node each of its dialogues stands on. A
 * step asks the current node's Input for the id of the next one, and FindNode turns that into a
 * node; an empty or unknown id gives null, which is stored and means that the dialogue is past its
 * end. OnLoad reports broken links early, since at run time they would simply end the dialogue.
 */
#include "story/dialogue/VornDialogNodeCanvas.h"

#include "core/GameTypes.h"
#include "engine/interface/Sprite.h"

namespace game {

REGISTER_ASSET(VornDialogNodeCanvas)
REGISTER_VARIANT(VornBaseDialogNode, VornDialogSingleNode)
REGISTER_VARIANT(VornBaseDialogNode, VornDialogStartNode)
REGISTER_VARIANT(VornBaseDialogNode, VornDialogMultiOptionsNode)
REGISTER_VARIANT(VornBaseDialogNode, VornEndHandleNode)
REGISTER_VARIANT(VornBaseDialogNode, VornEventNode)

std::string TextIn(const DialogTexts& texts, int languageIndex) {
  // The chosen language comes first, then English, then whichever text is not empty. A negative
  // index turns into a huge one and fails the size check.
  for (const size_t index : {static_cast<size_t>(languageIndex), static_cast<size_t>(Language::English)})
    if (index < texts.size() && !texts[index].empty()) return texts[index];
  for (const std::string& text : texts)
    if (!text.empty()) return text;
  return {};
}

int VornBaseDialogNode::Side() const {
  int side = 0;
  // Text such as "1;x" gives 1, the right side. A 2 is logged and then clamped to 1.
  ParseInt(AdditionalText.substr(0, AdditionalText.find(';')), side);
  if (side != 0 && side != 1) Log::Error("[AVG] Node '{0}' has the side {1}, not 0 or 1", SGUID, side);
  return std::clamp(side, 0, 1);
}

std::string VornDialogMultiOptionsNode::Input(int inputValue) const {
  // Going on without an answer leads nowhere and would end the dialogue, which is why the view
  // turns its button off here.
  if (inputValue == kGoOn) return {};
  Log::Info("checking dynamic connection port {0}", inputValue);
  const auto option = static_cast<size_t>(inputValue);
  if (option < _options.size()) return _options[option].toNextOUT;
  Log::Error("[AVG] Node '{0}' has no option {1}", SGUID, inputValue);
  return {};
}

void VornDialogNodeCanvas::OnLoad() {
  // Comes first, as the loops here and in FindNode use the nodes without a null check.
  std::erase(nodes, nullptr);
  const auto check = [this](const std::string& way) {
    if (!way.empty() && !FindNode(way)) Log::Error("[AVG] {0} has no node '{1}'", Address(), way);
  };
  for (const auto& node : nodes) {
    check(node->Input(VornBaseDialogNode::kGoOn));
    // Input gives no way for a choice node when going on, so its options are checked one by one.
    if (const auto* choice = dynamic_cast<VornDialogMultiOptionsNode*>(node.get()))
      for (const auto& option : choice->_options) check(option.toNextOUT);
  }
}

const VornBaseDialogNode* VornDialogNodeCanvas::FindNode(const std::string& SGUID) const {
  for (const auto& node : nodes)
    if (!SGUID.empty() && node->SGUID == SGUID) return node.get();
  return nullptr;
}

const VornDialogStartNode* VornDialogNodeCanvas::getDialogStartNode(int dialogID) const {
  for (const auto& node : nodes)
    if (const auto* start = dynamic_cast<VornDialogStartNode*>(node.get());
        start && start->DialogID == dialogID)
      return start;
  return nullptr;
}

std::vector<int> VornDialogNodeCanvas::GetAllDialogId() const {
  std::vector<int> ids;
  for (const auto& node : nodes)
    if (const auto* start = dynamic_cast<VornDialogStartNode*>(node.get())) ids.push_back(start->DialogID);
  return ids;
}

void VornDialogNodeCanvas::ActivateDialog(int dialogIdToLoad, bool goBackToBeginning) {
  const auto [entry, isNew] = _lstActiveDialogs.try_emplace(dialogIdToLoad);
  // A new entry starts at its start node; a null one has ended and starts over only if asked to;
  // one in the middle stays where it is.
  if (isNew || (!entry->second && goBackToBeginning)) entry->second = getDialogStartNode(dialogIdToLoad);
}

const VornBaseDialogNode* VornDialogNodeCanvas::GetDialog(int dialogID) {
  ActivateDialog(dialogID, true);
  return _lstActiveDialogs[dialogID];
}

const VornBaseDialogNode* VornDialogNodeCanvas::InputToDialog(int dialogIdToLoad, int inputValue) {
  // Looked up with find, as the index operator would add a null entry that ActivateDialog takes
  // for an ended dialogue.
  const auto entry = _lstActiveDialogs.find(dialogIdToLoad);
  if (entry == _lstActiveDialogs.end() || !entry->second) return nullptr;
  return entry->second = FindNode(entry->second->Input(inputValue));
}

}  // namespace game
