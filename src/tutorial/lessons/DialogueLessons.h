// Lessons in dialogues (data/AVG/Lessons.list.yaml) in place of tips. They stand ready: no level has them.
#pragma once

#include "tutorial/lessons/Lessons.h"
#include "tutorial/nodes/ViewActions.h"

namespace game::TarnwickTutorial {

struct TutorialData_1 {
  AVGData chain1_avg7{"guide_opening", 10001}, chain1_avg1{"guide1", 10002}, chain1_avg2{"guide6", 10011},
      chain1_avg3{"guide2", 10003};
  AVGData chain3_avg1{"guide3", 10004};
  AVGData chain5_avg1{"guide11", 10017}, chain5_avg2{"guide12", 10018}, chain5_avg3{"guide13", 10019};
  AVGData chain6_avg1{"guide5", 10006};
  AVGData chain8_avg1{"guide10", 10016};
  AVGData chain7_avg1{"guide7", 10012}, chain7_avg2{"guide4", 10005};
  AVGData chain10_avg1{"guide14", 10020}, chain10_avg2{"guide8", 10014};
  AVGData chain11_avg1{"loss1", 10008}, chain11_avg2{"loss2", 10009}, chain11_avg3{"loss3", 10010};
  AVGData chain12_avg1{"guide9", 10015};
  // Seconds; -1: until the player acts.
  float chain1_maskTime1 = 3.5f, chain1_maskTime2 = -1, chain3_maskTime1 = -1, chain8_maskTime1 = -1;
  float chain7_maskTime1 = 4, chain7_maskTime2 = 3.5f;
  std::vector<std::string> round1Msg = Tutorial_ForLevel::round1Msg, round2Msg = Tutorial_ForLevel::round2Msg,
                           round3Msg = Tutorial_ForLevel::round3Msg;
};

struct TutorialData_2 {
  AVGData avg0{"update1", 20001}, avg1{"update4", 20004}, avg2{"update2", 20002}, avg3{"update2", 20002},
      avg4{"update3", 20003};
};

struct TutorialData_3 {
  AVGData chain1_avg1{"Fan", 20005};
};

// A first level with the pins and the spring board.
struct Tutorial_1 {
  static inline const TutorialData_1 data{};
  static void Create();
};

// Hints at upgrades for a player who loses candy.
struct Tutorial_2 {
  static inline const TutorialData_2 data{};
  static void Create();
};

// The fan, until its level has been won.
struct Tutorial_3 {
  static inline const TutorialData_3 data{};
  static void Create();
};

// How far such a lesson has come. Nothing stores it.
struct TutorialTrapData {
  Int2 location;
  int rotation = 0, level = 0;
  std::string addition;
};

struct TutorialSaveData {
  int wave = 0, coins = 0;
  std::vector<TutorialTrapData> trapDatas;
};

}  // namespace game::TarnwickTutorial
