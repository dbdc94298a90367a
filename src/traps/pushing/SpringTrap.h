// A trap that springs each thief only so often, so that nobody is bounced to and fro for ever.
#pragma once

#include <map>
#include "traps/TrapBase.h"

namespace game {

class SpringTrap : public TrapBase {
 public:
  bool OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) override;
  bool OnTrapDamage(SceneObject& other, SceneObject& damageObject, bool isEnter) override;

 protected:
  virtual float MostTimes() const = 0;
  virtual bool CanSpring(const SceneObject& target) const = 0;
  virtual void Spring(SceneObject& target) = 0;
  // By what it knows somebody again.
  virtual int KeyOf(const SceneObject& target) const { return target.InstanceId(); }

 private:
  void ExecuteObjectsInDamage() override;
  bool HasHadEnough(const SceneObject& target) const;

  std::map<int, int> m_record;  // how often it has sprung whom
};

}  // namespace game
