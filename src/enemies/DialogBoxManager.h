// Lets units say the lines of the table MessageInfo in speech bubbles, now and then.
#pragma once

#include <map>
#include <unordered_map>
#include <vector>

#include "core/TSingleton.h"

namespace game {

class EnemyController;
struct MessageInfo;

class DialogBoxManager : public TSingleton<DialogBoxManager> {
 public:
  static constexpr int kNoSkill = -1;

  // Opens a bubble if a line for this skill is due.
  void Show(EnemyController& enemy, int releaseSkillID);
  // At the end of a level.
  void Clear() { m_speakers.clear(); }

 private:
  friend class TSingleton<DialogBoxManager>;
  DialogBoxManager();

  struct RecordInfo {
    int Times = 0;
    float LastTriggerTime = 0;
  };
  struct Speaker {
    float busyUntil = 0;              // its last bubble is still up
    std::map<int, RecordInfo> lines;  // by their ids
  };

  const MessageInfo* findConfig(const EnemyController& enemy, int skillID) const;

  std::unordered_map<int, std::vector<const MessageInfo*>> m_CfgInfos;  // by kind
  std::unordered_map<int, Speaker> m_speakers;                          // by instance id
};

}  // namespace game
