// What a skill does, as a little script: stages of up to three clips, each with its time, its animation and
// what happens on the way.
//
//   SkillClip(0.7f, "Skill02").At(0.4f, [this] { Whip(); })
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/Game.h"

namespace game {

struct SkillEvent {
  float Time = 0;  // the clip's progress, 0 to 1
  std::function<void()> Callback;
};

struct SkillClip {
  // As a time: goes on until the skill breaks the loop. Such a clip has no events.
  static constexpr float kLoop = -1;

  // A time of 0 is one step. The animation is stretched to the clip's time, or to its own; a negative one is
  // the speed to play it at.
  explicit SkillClip(float time, std::string animationName = {}, std::optional<float> animationTime = {})
      : Time(time), AnimationName(std::move(animationName)), AnimationTime(animationTime.value_or(time)) {}

  SkillClip&& At(float progress, std::function<void()> callback) &&;
  // It gets the progress, which passes 1 in the last step; in a loop, the seconds so far.
  SkillClip&& EachStep(std::function<void(float)> func) &&;

  float Time;
  std::string AnimationName;
  float AnimationTime;
  std::function<void(float)> Func;
  std::vector<SkillEvent> skillEvent;  // by rising time
};

struct SkillStage {
  static constexpr int kEnd = -1;
  int StageIndex = 1;
  int NextStageIndex = kEnd;
  std::vector<SkillClip> Clip;
};

}  // namespace game
