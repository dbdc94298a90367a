// The buffs of one unit.
//
//   unit.buffController().AddBuff(std::make_shared<WhipBuff>(0.5f));
//   for (ICoinRewardBuff& buff : buffs.ApplyBuff<ICoinRewardBuff>()) coins += buff.OnGetReward();
#pragma once

#include <memory>
#include <typeinfo>
#include <vector>

#include "enemies/buffs/IBuff.h"

namespace game {

class Blackboard;

class BuffController {
  using Buffs = std::vector<std::shared_ptr<IBuff>>;

 public:
  // The buffs that are being asked. The apply ends with it.
  template <class T>
  class Applying {
   public:
    struct Iterator {
      const std::shared_ptr<IBuff>* place;
      T& operator*() const { return dynamic_cast<T&>(**place); }
      void operator++() { ++place; }
      bool operator==(const Iterator&) const = default;
    };
    explicit Applying(BuffController& controller) : m_controller(controller) {}
    Applying(const Applying&) = delete;
    ~Applying() { m_controller.EndApplyBuff(); }
    Iterator begin() const { return {m_controller.m_applyingBuff.data()}; }
    Iterator end() const { return {begin().place + m_controller.m_applyingBuff.size()}; }

   private:
    BuffController& m_controller;
  };

  void Init(EnemyController& enemy, Blackboard& blackboard);

  // False for a unique buff when the unit has a T: handed over as an IBuff, any buff stands in its way.
  template <class T>
  bool AddBuff(std::shared_ptr<T> buff) {
    if (!buff || (buff->IsUnique() && GetBuff<T>())) return false;
    Add(std::move(buff));
    return true;
  }
  // The first that is a T, or none.
  template <class T>
  T* GetBuff() const {
    for (const auto& buff : m_Buffs)
      if (T* found = dynamic_cast<T*>(buff.get())) return found;
    return nullptr;
  }
  // All that are a T; disposable ones are used up. Throws while another apply lasts.
  template <class T>
  [[nodiscard]] Applying<T> ApplyBuff() {
    BeginApply([](IBuff& buff) { return dynamic_cast<T*>(&buff) != nullptr; });
    return Applying<T>(*this);
  }

  void RemoveBuff(const IBuff* buff);
  // All of exactly this class.
  template <class T>
  void RemoveBuff() {
    RemoveAll(typeid(T));
  }
  void Update();
  void Clear();

  EnemyController* enemyController = nullptr;
  Blackboard* BehaviourTreeData = nullptr;

 private:
  void Add(std::shared_ptr<IBuff> buff);
  void RemoveAll(const std::type_info& type);
  void BeginApply(bool (*isWanted)(IBuff&));
  void EndApplyBuff();

  Buffs m_Buffs;  // in the order they were added
  Buffs m_applyingBuff;
  bool m_isLock = false;
};

}  // namespace game
