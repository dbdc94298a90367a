/*
 * Makes skills from table rows and plays their scripts. After GetSkillByID, Init has to load row
 * and configuration before the first Update. Each Update then either tests the gates or plays one
 * step: startWork enters stage 1, Work fires the events that are due, and NextClip goes on through
 * clips and stages until none follows and EndWork resets the timers. Passive skills play in the
 * same way, but onWork starts them, as their Condition is false.
 */
#include "enemies/skills/EnemySkillBase.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyController.h"
#include "enemies/UnitEffects.h"
#include "enemies/behaviour/InternalBlackboardData.h"
#include "enemies/skills/EnemySkillController.h"

namespace game {

REGISTER_ASSET(EnemySkillConfigBase)
REGISTER_ASSET(PassiveSkillConfigBase)

namespace {

// The map is built on first use, so classes can register during start-up in whatever order their
// files are initialized.
auto& SkillMakers() {
  static std::unordered_map<std::string, std::unique_ptr<EnemySkillBase> (*)()> makers;
  return makers;
}

}  // namespace

bool EnemySkillBase::Register(std::string className, std::unique_ptr<EnemySkillBase> (*make)()) {
  // The first maker of a name stays; a second one changes nothing and gives false.
  return SkillMakers().emplace(std::move(className), make).second;
}

std::unique_ptr<EnemySkillBase> EnemySkillBase::GetSkillByID(int ID) {
  const EnemySkillInfo* row = CfgManager::GetTable<EnemySkillInfoTable>().GetRecord(ID);
  // A missing row is treated like an unknown class, so both end in the error below and a null
  // result.
  const auto maker = row ? SkillMakers().find(row->ClassName) : SkillMakers().end();
  if (maker != SkillMakers().end()) return maker->second();
  Log::Error("[Skill] Skill {0} has no registered class '{1}'", ID, row ? row->ClassName : "");
  return nullptr;
}

void EnemySkillBase::Init(int ID, EnemyController* owner, EnemyAnimator* ownersAnimator,
                          EnemySkillController* runner) {
  m_skillInfo = CfgManager::GetTable<EnemySkillInfoTable>().GetRecord(ID);
  m_skillConfig = LoadConfig(ID);
  human = owner;
  animator = ownersAnimator;
  skillController = runner;
  // With a CoolTime of 10 the timer starts between 0 and 9, so the first cool-down lasts 1 to 10
  // seconds.
  if (m_skillConfig->IsRandomStartCoolTime) Timer_Cool = Random::Range(0.0f, 0.9f * m_skillConfig->CoolTime);
  // Comes last because the script may need the configuration, the unit and the controller.
  OnInit();
}

Transform& EnemySkillBase::Body() const { return human->GetTransform(); }

bool EnemySkillBase::IsClearedAway() const {
  return !skillController->IsEnabled() && !human->IsDead() &&
         human->InternalData().DeathStyle != EnemyDeathStyle::EnterGoal;
}

// When it begins and ends

void EnemySkillBase::Update(float stepTime) {
  deltaTime = stepTime;
  OnUpdate();
  // The count rises when a release ends, so the last permitted one is still played out.
  if (IsUsedUp()) return;
  if (m_isWorking)
    Work();
  else if (PassesGates())
    startWork();
}

bool EnemySkillBase::IsUsedUp() const {
  return m_skillConfig->Limit != -1 && m_times >= m_skillConfig->Limit;
}

bool EnemySkillBase::PassesGates() {
  // The interval starts to run when the cool-down is over: 5 and 1 seconds put the first chance at
  // about 6. While Condition is false both timers stay full, so the skill can begin as soon as it
  // holds.
  if ((Timer_Cool += deltaTime) <= m_skillConfig->CoolTime) return false;
  if ((Timer_IntervalTime += deltaTime) <= m_skillConfig->IntervalTime || !Condition()) return false;
  if (Random::Value() < m_skillConfig->Probability) return true;
  // A lost roll costs another interval, but no new cool-down.
  Timer_IntervalTime = 0;
  return false;
}

void EnemySkillBase::startWork() {
  m_isWorking = true;
  m_stage = FindStage(1);
  // Without a stage 1 this still counts as a release and restarts the cool-down.
  if (!m_stage) return EndWork(false);
  WalkFlag = false;
  CurrentClip = 0;
  EnterClip();
  ShowOmen();
  OnStartWork();
  // OnStartWork may have ended the skill already.
  if (m_isWorking) Work();
}

void EnemySkillBase::ShowOmen() {
  if (m_skillConfig->OmenEffectID == 0) return;
  const float height = std::max(human->Top().y - Body().Position().y, 1.0f);
  m_omen = UnitEffects::Attach(*human, m_skillConfig->OmenEffectID, Body().Position(), height);
}

void EnemySkillBase::EndWork(bool isInterrupt) {
  m_isWorking = m_loopBreakFlag = false;
  Timer_IntervalTime = 0;
  m_omen.Stop();
  // A skill broken off keeps its full cool-down timer and its count, so it may try again after one
  // interval.
  if (!isInterrupt) {
    Timer_Cool = 0;
    ++m_times;
  }
  OnEndWork(isInterrupt);
}

// The script

void EnemySkillBase::AddStage(int index, int next, std::vector<SkillClip> clips) {
  // m_stage points into this vector, and growth can move its elements. Stages should therefore be
  // added before the skill works.
  skillStages.push_back({index, next, std::move(clips)});
}

// The stage must exist, as the result of the search isn't checked.
void EnemySkillBase::SetNextStage(int index, int next) { FindStage(index)->NextStageIndex = next; }

SkillStage* EnemySkillBase::FindStage(int index) {
  const auto stage = std::ranges::find(skillStages, index, &SkillStage::StageIndex);
  return stage == skillStages.end() ? nullptr : &*stage;
}

void EnemySkillBase::Work() {
  const SkillClip& clip = m_stage->Clip[CurrentClip];
  const float before = clip.Time == 0 ? 0 : Timer / clip.Time;
  Timer += deltaTime;
  // An event fires when its time lies from before up to, but not including, progress. If a
  // 2-second clip goes from 0.9 to 1.0 seconds, the window is 0.45 to 0.5, and an event at 0.5
  // waits for the next step, so it fires once. A clip of time 0 gets 0 to 1.1 and fires everything
  // up to its end in one step.
  const float progress = clip.Time == 0 ? 1.1f : Timer / clip.Time;
  // Whatever is called may end the skill.
  for (const SkillEvent& event : clip.skillEvent)
    if (m_isWorking && before <= event.Time && event.Time < progress) event.Callback();
  if (m_isWorking && clip.Func) clip.Func(std::abs(progress));
  if (m_isWorking && (clip.Time == SkillClip::kLoop ? m_loopBreakFlag : progress > 1)) NextClip();
}

void EnemySkillBase::NextClip() {
  m_loopBreakFlag = false;
  if (++CurrentClip == m_stage->Clip.size()) {
    m_stage = FindStage(m_stage->NextStageIndex);
    CurrentClip = 0;
  }
  m_stage ? EnterClip() : EndWork(false);
}

void EnemySkillBase::EnterClip() {
  const SkillClip& clip = m_stage->Clip[CurrentClip];
  // Time by which the last clip overran isn't carried over.
  Timer = 0;
  if (!clip.AnimationName.empty()) PlayAnimation(clip.AnimationName, clip.AnimationTime);
}

void EnemySkillBase::breakSkillLoop() {
  // The flag is read at the end of the next Work, so the loop's function still gets its call.
  // Outside a loop the request is dropped rather than saved.
  if (m_isWorking && m_stage->Clip[CurrentClip].Time == SkillClip::kLoop) m_loopBreakFlag = true;
}

void EnemySkillBase::PlayAnimation(const std::string& animationName, float time) {
  const std::string speed = animationName + "Speed";
  if (time >= 0) return animator->SwitchTo(animationName, speed, time, true);
  // A negative time is a speed: -1.5 sets the parameter to 1.5.
  animator->SetFloatParam(speed, -time);
  animator->SwitchTo(animationName, true);
}

// Passive skills

void PassiveSkillBase::OnInit() {
  using enum PassiveSkillConfigBase::Condition;
  const Delegate<void()> start(this, &PassiveSkillBase::onWork);
  const auto when = static_cast<const PassiveSkillConfigBase&>(skillConfig()).SkillCondition;
  if (when == Born) human->OnBorn.Add(start);
  if (when == Drown) human->OnDrown.Add(start);
  if (when == StayAtWater) human->OnStayAtWater.Add(start);
  if (when == Death || when == DamageDeath)
    human->OnDead.Add([this, when](EnemyController*, EnemyDeathStyle style) {
      // DamageDeath starts the skill just for the style Explode, Death for whatever style is
      // reported.
      if (when == Death || style == EnemyDeathStyle::Explode) onWork();
    });
}

void PassiveSkillBase::setCondition(EventId<void()> event) {
  skillController->AddEventListener(event, {this, &PassiveSkillBase::onWork});
}

void PassiveSkillBase::onWork() {
  // Limit and mask count here, but cool-down, interval and probability don't. A signal that comes
  // while the skill works or is masked is lost, not kept for later.
  if (condition && !isWorking() && !IsUsedUp() && skillController->IsEnabled() &&
      !skillController->IsMasked(*this))
    startWork();
}

}  // namespace game
