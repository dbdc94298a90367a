/*
 * Picks a line that suits a unit's kind, skill and health, and opens a speech bubble at the unit.
 * The constructor sorts the table's lines by kind; Show finds one and holds it against what this
 * unit has said before. Records go by instance id, so two units of a kind don't silence each
 * other.
 */
#include "enemies/DialogBoxManager.h"

#include "config/CfgManager.h"
#include "config/EnemyTables.h"
#include "core/UIViewName.h"
#include "enemies/EnemyController.h"
#include "engine/base/Random.h"
#include "engine/scene/Time.h"
#include "story/dialogue/DialogBox.h"
#include "ui/UIManager.h"

namespace game {

DialogBoxManager::DialogBoxManager() {
  // The map keeps pointers to the rows, so the table must stay in place as long as this manager
  // lives.
  for (const MessageInfo& line : CfgManager::GetTable<MessageInfoTable>())
    m_CfgInfos[line.EnemyID].push_back(&line);
}

const MessageInfo* DialogBoxManager::findConfig(const EnemyController& enemy, int skillID) const {
  const auto lines = m_CfgInfos.find(enemy.Info().ID);
  if (lines == m_CfgInfos.end()) return nullptr;
  const float percent = enemy.CurrHP() * 100 / enemy.MaxHP();
  // Both ends of a range count: 30 of 120 HP is 25 percent and fits 0 to 25 as well as 25 to 50.
  // The earlier line in the table wins.
  for (const MessageInfo* line : lines->second)
    if (line->SkillID == skillID && static_cast<float>(line->HealthRange.x) <= percent &&
        percent <= static_cast<float>(line->HealthRange.y))
      return line;
  return nullptr;
}

void DialogBoxManager::Show(EnemyController& enemy, int releaseSkillID) {
  const MessageInfo* line = findConfig(enemy, releaseSkillID);
  if (!line) return;
  const float now = Time::Now();
  Speaker& speaker = m_speakers[enemy.InstanceId()];
  if (speaker.busyUntil > now) return;
  RecordInfo& record = speaker.lines[line->ID];
  if ((record.Times > 0 && !line->IsRepeat) || now - record.LastTriggerTime < line->CD) return;
  // Set before the roll, so a failed roll costs the cooldown too, but doesn't use up a line that
  // may be said once.
  record.LastTriggerTime = now;
  if (Random::Value() > line->Probability) return;
  ++record.Times;
  speaker.busyUntil = now + line->Duration;
  // Without a UI the line still counts as said.
  if (!UIManager::Exists()) return;
  Transform& body = enemy.GetTransform();
  UIManager::OpenView(UIViewName::DialogBox,
                      DialogBoxParams{&body, line->DialogKey, line->Duration, enemy.Top() - body.Position()});
}

}  // namespace game
