// Where every unit comes into the level, and the list of those that are in it.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "core/BuffProperty.h"
#include "core/GameTypes.h"
#include "core/TSingleton.h"
#include "engine/base/Math.h"
#include "engine/scene/Object.h"

namespace game {

class EnemyController;
struct EnemyInfo;

class EnemyGenerator : public TSingleton<EnemyGenerator> {
 public:
  // Gets the unit when its entrance show is over; never, if it doesn't come that far.
  using Callback = std::function<void(EnemyController&)>;

  // For each level and stage.
  void Init();

  // The unit comes when its template has loaded, with the show DisplayID (see EnemyShow). The level counts a
  // thief from this call on, unless dontAddRef. Without a mode it is the level's; without a direction the
  // unit faces as in its template.
  void Generate(int enemyID, Int2 bornPoint, Int2 targetPoint, Callback callback, int DisplayID,
                bool isGuineapig = false, bool dontAddRef = false);
  void Generate(int enemyID, Int2 bornPoint, Int2 targetPoint, LevelMode enemyMode, Callback callback,
                int DisplayID, bool isGuineapig = false, bool dontAddRef = false);
  void Generate(int enemyID, Vec3 bornPos, Int2 targetPoint, Callback callback, int DisplayID,
                bool dontAddRef = false);
  void Generate(int enemyID, Vec3 bornPos, Int2 targetPoint, Vec3 startDir, Callback callback, int DisplayID,
                bool isGuineapig = false, bool dontAddRef = false);
  void Generate(int enemyID, Vec3 bornPos, Int2 targetPoint, Vec3 startDir, LevelMode enemyMode,
                Callback callback, int DisplayID, bool isGuineapig = false, bool dontAddRef = false);
  // For one who is still on his way in another form, as a soul or a sweet: he comes to that place when the
  // result is called with his goal, but the level counts him from now on. Whoever drops the result uncalled
  // takes him off the count again.
  std::function<void(Int2 targetPoint)> Announce(int enemyID, Vec3 place, int DisplayID);
  // One that no table has, and that no level counts. Its row has to outlive it.
  void Generate(const EnemyInfo& row, Int2 bornPoint, Int2 targetPoint, Callback callback, int DisplayID);
  // An easy one at that transform: no show, no count, no events.
  void Generate(int enemyID, Int2 startPoint, Int2 targetPoint, Transform& startPointTrans);

  // In order of arrival. Copy it before hurting anybody: the dead leave it at once.
  const std::vector<Ref<EnemyController>>& EnemyList() const { return m_enemyList; }
  SceneObject* enemyRoot() const { return m_enemyRoot; }
  // Whether the level doesn't count it.
  bool IsNotReference(const EnemyController* enemy) const;
  void Remove(const EnemyController* enemy);

  // Skills that all units get from now on.
  void AddExtraSkill(int skillID) { m_extraSkills.push_back(skillID); }
  void RemoveExtraSkill(int skillID);
  std::vector<int> GetExtraSkills() const { return m_extraSkills; }

  // Both take those too that are still on their way.
  void ClearEnemyByCamp(bool isEnemyCamp);
  void Clear(bool clearRoot);

  // Cards set these, and take their keys back.
  BuffProperty GlobalMassBuff{BuffProperty::AddType::Mul, true};  // divides the mass of all but bosses
  BuffProperty GlobalCoinBuff{BuffProperty::AddType::Add, true};

 private:
  friend class TSingleton<EnemyGenerator>;
  EnemyGenerator() = default;

  struct Request {
    const EnemyInfo* row;
    Vec3 bornPos, startDir;
    Int2 bornPoint, targetPoint;
    LevelMode enemyMode = LevelMode::Easy;
    Callback callback;
    int DisplayID = 0;
    bool isGuineapig = false;
    bool isAddedRef = false;                // the level counts it
    std::optional<Ref<Transform>> placeAt;  // for those that come without any ado
    int round = 0;                          // another may have begun when it arrives
  };

  // Its number.
  int Expect(Request request);
  void Load(int number);
  void GiveUp(int number);
  void Arrive(int number, SceneObject* object);
  EnemyController& Enlist(SceneObject& object, const Request& request);
  static void Show(EnemyController& enemy, const Request& request);
  static void Uncount(const Request& request);
  void RemoveAll(std::optional<bool> isEnemyCamp);

  std::vector<Ref<EnemyController>> m_enemyList;
  Ref<SceneObject> m_enemyRoot;
  std::set<int> m_notReferenceIDs;
  std::vector<int> m_extraSkills;
  std::map<int, Request> m_expected;  // by their numbers
  int m_requestCount = 0;
};

}  // namespace game
